#pragma once

#include <optional>
#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic::QLPush {

// Where the log service is: the setting "logService", by the network that the game is in.
class Logic : public Singleton<Logic> {
public:
    std::string GetQLPushUrl() const;
    std::optional<std::string> GetQLUploadUrl(std::size_t attempt) const;  // Nothing after the last one.
    std::string GetQLToken() const;
    std::string GetNetName() const;
};

}  // namespace BKPublic::QLPush
