#pragma once

#include <string>

#include "engine/base/delegate.h"

// What the customer service asks of the game.
class CustomerServerAction {
public:
    // The server wants to see the log files, for the ticket of that number.
    static inline Engine::Event<const std::string&> UploadLogFile;
};
