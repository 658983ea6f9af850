#pragma once

#include "kit/foundation/log/log.h"

namespace BKPublic::Purchasing {

// The log of one store. It never holds receipts, signatures or what a payment service is given.
class LogUtil {
public:
    explicit LogUtil(std::string key) : Key(std::move(key)) {}

    static inline bool Enabled = true;

    void Log(std::string_view text, const auto&... arguments) const {
        if (Enabled) Engine::Log::Info(" [IAP" + Key + ']' + LogText(text, arguments...));
    }

private:
    std::string Key;
};

}  // namespace BKPublic::Purchasing
