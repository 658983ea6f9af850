#pragma once

#include "engine/base/settings.h"
#include "kit/foundation/ciphers/des.h"

namespace BKPublic::Purchasing {

// Orders travel under one key, receipts under the other. The server has the same two.
struct PurchaseKeys {
    std::string orderKey, receiptKey;

    void Fields(auto& io) {
        io("orderKey", orderKey);
        io("receiptKey", receiptKey);
    }
};
extern const Engine::SettingsGroup<PurchaseKeys> purchaseKeys;

struct Define {
    static const std::string& DEC_STR() { return purchaseKeys->orderKey; }
    static const std::string& ENC_STR() { return purchaseKeys->receiptKey; }
};

}  // namespace BKPublic::Purchasing
