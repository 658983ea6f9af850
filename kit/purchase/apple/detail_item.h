#pragma once

#include <string>

#include "engine/base/fields.h"

namespace BKPublic::Purchasing::Apple {

// A product as the store's library describes it.
struct DetailItem {
    std::string productID, title, currencyCode, description, localizedCurrencyCode, countryCode,
        currencySymbol, language;
    Engine::Json price;  // A number, as a rule.

    void Fields(auto& io) {
        io("productID", productID);
        io("title", title);
        io("price", price);
        io("currencyCode", currencyCode);
        io("description", description);
        io("localizedCurrencyCode", localizedCurrencyCode);
        io("countryCode", countryCode);
        io("currencySymbol", currencySymbol);
        io("language", language);
    }
};

}  // namespace BKPublic::Purchasing::Apple
