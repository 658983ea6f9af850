#pragma once

#include "engine/base/settings.h"
#include "kit/foundation/ciphers/des.h"

// Orders travel under one key and receipts under another. Both are settings, and the server has the same.
namespace BKPublic::Purchasing {

struct Define {
    static const std::string& DEC_STR() { return Engine::Settings::Text("purchase.orderKey"); }
    static const std::string& ENC_STR() { return Engine::Settings::Text("purchase.receiptKey"); }
};

}  // namespace BKPublic::Purchasing
