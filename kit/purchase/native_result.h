#pragma once

#include <string>
#include <vector>

#include "engine/base/fields.h"

// How the bridges to the phone's stores write their messages.
namespace BKPublic::Purchasing {

struct NativeResult {
    int code = 0;
    std::string msg;

    void Fields(auto& io) {
        io("code", code);
        io("msg", msg);
    }
    static NativeResult Read(const std::string& message) { return Engine::ReadJson<NativeResult>(message); }
};

template <class Item>
std::vector<Item> ReadList(const std::string& message) {
    std::vector<Item> items;
    Engine::ReadValue(Engine::ReadJson<Engine::Json>(message)["list"], items);
    return items;
}

}  // namespace BKPublic::Purchasing
