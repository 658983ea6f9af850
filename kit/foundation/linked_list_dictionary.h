#pragma once

#include <ranges>

#include "engine/base/ordered_map.h"

namespace Collections::Hybrid::Generic {

// Values in the order in which their keys were added; adding a known key again moves it to the end.
template <class K, class V>
class LinkedListDictionary {
public:
    std::size_t Count() const { return entries_.Count(); }
    bool ContainsKey(const K& key) const { return entries_.Contains(key); }
    void Add(const K& key, V value) {
        entries_.Remove(key);
        entries_.Add(key, std::move(value));
    }
    bool Remove(const K& key) { return entries_.Remove(key); }
    V GetValue(const K& key) const {  // The empty value when there is none.
        const V* value = entries_.Find(key);
        return value ? *value : V();
    }
    auto Values() const { return std::views::values(entries_); }
    void Clear() { entries_.Clear(); }

private:
    Engine::OrderedMap<K, V> entries_;
};

}  // namespace Collections::Hybrid::Generic
