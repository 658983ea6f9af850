#pragma once

#include <optional>
#include <string>

#include "native/stores/ledger.h"

namespace Stores {

// What a store gives a game as the proof of a payment.
std::string ReceiptOf(const Payment& payment);

// The payment that a receipt proves, as a game's server learns it from the store; nothing for a forged one.
std::optional<Payment> PaymentOf(const Ledger& ledger, const std::string& store, const std::string& receipt);

}  // namespace Stores
