#pragma once

#include <string>

#include "engine/base/fields.h"

// What the bridge's messages hold.
namespace BKPublic::Purchasing::HuaWei {

struct EnvFailedItem {
    int code = 0;
    bool has_resolution = false;
    std::string msg;

    void Fields(auto& io) {
        io("code", code);
        io("has_resolution", has_resolution);
        io("msg", msg);
    }
};

struct DetailItem {
    std::string product_id, price, currency, name, desc;
    int price_type = 0;
    Engine::Json micro_price;

    void Fields(auto& io) {
        io("product_id", product_id);
        io("price_type", price_type);
        io("price", price);
        io("micro_price", micro_price);
        io("currency", currency);
        io("name", name);
        io("desc", desc);
    }
};

// A purchase: just now, still owned, or long ago. Not every message tells all of it.
struct PurchaseItem {
    std::string product_id;
    int price_type = 0;
    std::string payload, data, receipt;  // The order; what consuming it needs; what the server is told.

    void Fields(auto& io) {
        io("product_id", product_id);
        io("price_type", price_type);
        io("payload", payload);
        io("data", data);
        io("receipt", receipt);
    }
};

}  // namespace BKPublic::Purchasing::HuaWei
