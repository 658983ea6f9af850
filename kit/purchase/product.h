#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "kit/purchase/money.h"

namespace BKPublic::Purchasing {

enum class ProductType { Consumable, NonConsumable, Subscription };

// Something that the player can buy, as its store describes it. Each store fills what it knows.
struct Product {
    explicit Product(int buyID) : BuyID(buyID) {}

    int BuyID;  // What the game calls it.
    std::string ProductID, PriceString, Title, Description, ISOCurrencyCode;
    Money Price;
    std::string LocalizedCurrencyCode, CurrencySymbol, CountryCode, GameLaguage;
    ProductType Type = ProductType::Consumable;
};

using Products = std::vector<std::shared_ptr<Product>>;

// What a game wants to sell: a line of its product list. Each store has its own kinds of products.
template <class Type>
struct InitProduct {
    int BuyID;
    std::string ProductID;
    Type ProductType;

    bool operator==(const InitProduct&) const = default;
};

}  // namespace BKPublic::Purchasing
