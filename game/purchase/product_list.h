#pragma once

#include "engine/base/enum_names.h"
#include "engine/base/text.h"
#include "kit/purchase/product.h"

namespace DAvevorizi {

// What the game sells in one store: a text of the bundle "IAP", with a line for each product.
class ProductList {
public:
    explicit ProductList(const std::string& store);

    // Buy id, product id and kind, "3,gem_pack_3,Consumable". The kind may be a number. A line that can't be
    // read throws an error.
    template <class Type>
    std::vector<BKPublic::Purchasing::InitProduct<Type>> Read() const {
        std::vector<BKPublic::Purchasing::InitProduct<Type>> products;
        for (const Line& line : lines) {
            auto type = Engine::EnumFromName<Type>(line.Field(2));
            products.push_back(
                {line.Number<int>(0), line.Field(1), type ? *type : Type(line.Number<int>(2))});
        }
        return products;
    }
    // Buy id and price, "7,150".
    BKPublic::Purchasing::Products ReadPrices() const;

private:
    struct Line {
        std::string text;

        std::string Field(std::size_t index) const;
        template <class T>
        T Number(std::size_t index) const {
            if (auto number = Engine::ParseNumber<T>(Field(index))) return *number;
            Refuse();
        }
        [[noreturn]] void Refuse() const;
    };

    std::vector<Line> lines;
};

}  // namespace DAvevorizi
