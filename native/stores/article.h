#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace Stores {

// Something that the stores sell.
struct Article {
    std::string id, title, description, currency, symbol, country;
    double price = 0;
    int cardPrice = 0;        // In Taiwan dollars, for prepaid cards.
    int buyId = 0, fish = 0;  // What the game calls it, and what its server brings for it.

    std::int64_t Micros() const;    // The price in millionths of the currency's unit.
    std::string PriceText() const;  // "$0.99"

    static std::optional<Article> Find(const std::string& id);

    void Fields(auto& io) {
        io("id", id);
        io("title", title);
        io("description", description);
        io("currency", currency);
        io("symbol", symbol);
        io("country", country);
        io("price", price);
        io("cardPrice", cardPrice);
        io("buyId", buyId);
        io("fish", fish);
    }
};

struct StoreSettings {
    std::vector<Article> products;
    std::optional<std::string> ledger;  // The file that the stores share with the servers that ask them.
    bool testPayments = false;  // The game's server announces payments to the services' test environments.

    void Fields(auto& io) {
        io("products", products);
        io("ledger", ledger);
        io("testPayments", testPayments);
    }
};
extern const Engine::SettingsGroup<StoreSettings> storeSettings;

}  // namespace Stores
