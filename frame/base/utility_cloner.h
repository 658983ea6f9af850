#pragma once

#include <memory>

#include "frame/base/utility.h"

namespace DAvevorizi {

// Copies an object and all that it holds by shared pointers, as far as its field list tells of them.
class Utility::Cloner {
public:
    template <class T>
    static std::shared_ptr<T> DeepCopy(const std::shared_ptr<T>& object) {
        if (!object) throw Engine::ArgumentError("Object cannot be null");
        auto copy = std::make_shared<T>(*object);
        Separate(*copy);
        return copy;
    }

private:
    struct Separator {
        void operator()(std::string_view, auto& field) { Separate(field); }
    };
    template <class T>
    static void Separate(std::shared_ptr<T>& held) {
        if (held) held = DeepCopy(held);
    }
    template <class T>
    static void Separate(std::vector<T>& items) {
        for (auto& item : items) Separate(item);
    }
    template <class T>
    static void Separate(T& value) {
        if constexpr (Engine::HasFields<T, Separator>) {
            Separator separator;
            value.Fields(separator);
        }
    }
};

}  // namespace DAvevorizi
