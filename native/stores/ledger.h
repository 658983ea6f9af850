#pragma once

#include <string>
#include <vector>

#include "engine/base/files.h"

namespace Stores {

// One payment of a player, as the store that took it keeps it.
struct Payment {
    enum class State { Pending, Owned, Consumed, Refunded };

    std::string token;    // What the store calls it. Nobody can guess it.
    std::string store;    // "GooglePlay"
    std::string product;  // What was bought, where the store knows it,
    int kind = 0;         // and what kind of goods that is.
    std::string order;    // What the game gave along.
    State state = State::Owned;

    void Fields(auto& io) {
        io("token", token);
        io("store", store);
        io("product", product);
        io("kind", kind);
        io("order", order);
        io("state", state);
    }
};

// The payments of all stores. Their file only grows, by a line for each payment and each change of one, so
// the phone and the servers that ask the stores can use it at the same time, and a kill leaves it whole.
class Ledger {
public:
    // The file of the setting "purchase.ledger", or one in the device's storage.
    Ledger();
    explicit Ledger(Engine::Path file) : file_(std::move(file)) {}

    Payment Add(Payment payment) const;  // Gives it its token.
    void Change(Payment payment, Payment::State state) const;

    std::vector<Payment> All() const;  // In the order in which they were paid.

private:
    void Write(const Payment& payment) const;

    Engine::Path file_;
};

}  // namespace Stores
