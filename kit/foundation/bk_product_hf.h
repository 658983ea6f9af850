#pragma once

#include <string>

namespace BKPublic {

// One product of a store.
struct BKProductHF {
    explicit BKProductHF(int buyId) : BuyID(buyId) {}

    int BuyID;
    std::string SpecificID, PriceString, Title, Description, ISOCurrencyCode;
    std::string Price;  // Digits and a point, for no amount may be rounded.
    bool AvailableToPurchase = false;
};

}  // namespace BKPublic
