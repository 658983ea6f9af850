/*
 * Reads the product lists of the stores. The constructor loads the text and cuts it into lines,
 * and the fields are parsed only when somebody reads them. So a missing list throws at once, a bad
 * line later.
 */
#include "game/purchase/product_list.h"

#include "frame/packs/resource_mgr.h"

using BKPublic::Purchasing::Money;
using BKPublic::Purchasing::Product;

namespace DAvevorizi {

ProductList::ProductList(const std::string& store) {
    auto asset = ResourceMgr::Instance()->LoadTextAsset("IAP", store);
    if (!asset) throw Engine::ArgumentError("there is no product list \"" + store + '"');
    std::string text = Engine::ReplaceAll(asset->Text(), "\r\n", "\n");
    ResourceMgr::Instance()->FreeObj(asset, false);
    // Otherwise a newline at the end could leave an empty last line, which reading would refuse.
    if (text.ends_with('\n')) text.pop_back();
    // An empty text is a list without products, not an error.
    if (text.empty()) return;
    for (std::string& line : Engine::Split(text, "\n")) lines.push_back({std::move(line)});
}

std::string ProductList::Line::Field(std::size_t index) const {
    auto fields = Engine::Split(text, ",");
    // "7,150" has the fields 0 and 1; asking for 2 throws.
    if (index >= fields.size()) Refuse();
    return fields[index];
}

void ProductList::Line::Refuse() const {
    throw Engine::ArgumentError("the product list has a line that can't be read: \"" + text + '"');
}

BKPublic::Purchasing::Products ProductList::ReadPrices() const {
    BKPublic::Purchasing::Products products;
    for (const Line& line : lines) {
        auto product = std::make_shared<Product>(line.Number<int>(0));
        product->Price = Money::Of(line.Number<double>(1));
        products.push_back(product);
    }
    return products;
}

}  // namespace DAvevorizi
