#pragma once

#include <map>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::QLPush {

// Values that take the place of what the kit would tell the log service, by field name.
using CustomInfo = std::map<std::string, std::string>;

// Tells the log service of one error.
class QLPush : public Singleton<QLPush> {
public:
    // With the service's answer, or with what went wrong.
    using PushCallback =
        Engine::Delegate<void(bool success, const std::string& text), struct PushCallbackName>;
    static constexpr int LOG_TYPE_DEFAULT = 0, LOG_TYPE_NORMAL = 0, LOG_TYPE_WARN = 1, LOG_TYPE_ERROR = 2;

    // -1 stands for the normal level and for no push id. Before the game has told the kit of itself nothing
    // is sent and nobody called.
    void Send2QL(const std::string& passport, const std::string& error, const std::string& desc, int type,
                 int statisticType, int level = -1, int pushID = -1, PushCallback pushCallback = nullptr,
                 const CustomInfo& customInfo = {});
};

}  // namespace BKPublic::QLPush
