#pragma once

#include <optional>
#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic::QLPush {

// Where the log service is: the setting "logService", by the network that the game is in.
class Logic : public Singleton<Logic> {
public:
    int col = 0;  // Which of the upload addresses comes next, for all uploads.

    std::string GetQLPushUrl() const;
    std::optional<std::string> GetQLUploadUrl();  // Nothing after the last one, and then the first again.
    std::string GetQLToken() const;
    std::string GetNetName() const;
};

}  // namespace BKPublic::QLPush
