#include "bindings/modules.h"
#include "kit/purchase/product.h"

namespace Bindings::Classes {

using namespace BKPublic::Purchasing;

namespace {

double Price(const Product& product) { return product.Price.Units(); }
void SetPrice(Product& product, double price) { product.Price = Money::Of(price); }

}  // namespace

void bk_public_purchasing(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.Purchasing.Public");
    module.Class<Product>("Product")
        .New<void(int)>()
        .Variable<&Product::BuyID>("BuyID")
        .Variable<&Product::ProductID>("ProductID")
        .Variable<&Product::PriceString>("PriceString")
        .Variable<&Product::Title>("Title")
        .Variable<&Product::Description>("Description")
        .Variable<&Product::ISOCurrencyCode>("ISOCurrencyCode")
        .Variable<&Price, &SetPrice>("Price")
        .Variable<&Product::LocalizedCurrencyCode>("LocalizedCurrencyCode")
        .Variable<&Product::CurrencySymbol>("CurrencySymbol")
        .Variable<&Product::CountryCode>("CountryCode")
        .Variable<&Product::GameLaguage>("GameLaguage")
        .Variable<&Product::Type>("Type");
    module.Enum<ProductType>("ProductType");
}

}  // namespace Bindings::Classes
