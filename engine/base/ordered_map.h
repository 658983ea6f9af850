/*
 * Holds the entries in a linked list, in order of arrival, and beside it a hash table from each
 * key to its place in the list. Lookups use the table and walks use the list, so adding and
 * removing must change both. List nodes never move, which keeps the stored places valid while
 * other entries come and go.
 */
#pragma once

#include <functional>
#include <list>
#include <unordered_map>
#include <utility>

namespace Engine {

// A map that is walked in the order in which its keys came in. A value keeps its address until it is removed.
template <class Key, class Value, class Hash = std::hash<Key>, class Equal = std::equal_to<Key>>
class OrderedMap {
public:
    using Entry = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        // Of two entries with the same key, the first wins.
        for (const Entry& entry : entries) Add(entry.first, entry.second);
    }
    OrderedMap(const OrderedMap& other) {
        // The table can't simply be copied, since its iterators would lead into the other map's
        // list.
        for (const Entry& entry : other) Add(entry.first, entry.second);
    }
    OrderedMap(OrderedMap&& other) noexcept
        : entries_(std::exchange(other.entries_, {})), places_(std::exchange(other.places_, {})) {}
    OrderedMap& operator=(OrderedMap other) noexcept {
        // Swapped lists keep their iterators valid, so each table still fits its list.
        entries_.swap(other.entries_);
        places_.swap(other.places_);
        return *this;
    }

    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    std::size_t Count() const { return entries_.size(); }

    Value* Find(const Key& key) {
        auto place = places_.find(key);
        return place == places_.end() ? nullptr : &place->second->second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return places_.contains(key); }

    // False when the key is there already; its value stays.
    bool Add(const Key& key, Value value) {
        if (Contains(key)) return false;
        entries_.emplace_back(key, std::move(value));
        places_.emplace(key, std::prev(entries_.end()));
        return true;
    }
    // A known key keeps its place.
    Value& Set(const Key& key, Value value) { return (*this)[key] = std::move(value); }
    Value& operator[](const Key& key) {
        // Does nothing for a known key, yet Value needs a default constructor either way.
        Add(key, Value());
        return *Find(key);
    }
    bool Remove(const Key& key) {
        auto place = places_.find(key);
        if (place == places_.end()) return false;
        // The list entry goes first, because its place is read from the table.
        entries_.erase(place->second);
        places_.erase(place);
        return true;
    }
    void Clear() {
        places_.clear();
        entries_.clear();
    }

    // Order counts: the same entries added in another order make an unequal map.
    bool operator==(const OrderedMap& other) const { return entries_ == other.entries_; }

private:
    std::list<Entry> entries_;
    std::unordered_map<Key, typename std::list<Entry>::iterator, Hash, Equal> places_;
};

}  // namespace Engine
