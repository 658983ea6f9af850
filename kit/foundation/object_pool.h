#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/base/log.h"

namespace BKPublic {

// Keeps items that nobody uses for the next one who needs one. Item is what refers to it: a shared pointer or
// a Ref. Every item goes back once for each time it was taken.
template <class Item>
class ObjectPool {
public:
    using ItemHandle = Engine::Delegate<void(Item)>;

    explicit ObjectPool(ItemHandle onGet = {}, ItemHandle onRelease = {})
        : OnGetHandle(std::move(onGet)), OnReleaseHandle(std::move(onRelease)) {}

    ItemHandle OnGetHandle, OnReleaseHandle;
    Engine::Delegate<Item()> OnCreateElementHandle;  // A shared pointer's object is made without it, too.

    Item Get() {
        Item item;
        if (m_Stack.empty()) {
            item = Create();
            ++countAll_;
        } else {
            item = std::move(m_Stack.back());
            m_Stack.pop_back();
        }
        if (OnGetHandle) OnGetHandle(item);
        return item;
    }

    void Release(const Item& element) {
        if (!m_Stack.empty() && m_Stack.back() == element)
            Engine::Log::Error("Internal error. Trying to destroy object that is already released to pool.");
        if (OnReleaseHandle) OnReleaseHandle(element);
        m_Stack.push_back(element);
    }

    // Lets go of at most so many idle items, the last released first.
    void Clean(int num, const ItemHandle& onCleanHandle = {}) {
        for (int left = std::min(num, CountInactive()); left > 0; --left) {
            Item item = std::move(m_Stack.back());
            m_Stack.pop_back();
            if (onCleanHandle) onCleanHandle(item);
        }
    }

    int CountAll() const { return countAll_; }  // Ever made.
    int CountInactive() const { return static_cast<int>(m_Stack.size()); }
    int CountActive() const { return CountAll() - CountInactive(); }

private:
    Item Create() const {
        if constexpr (requires { typename Item::element_type; })
            if (!OnCreateElementHandle) return std::make_shared<typename Item::element_type>();
        return OnCreateElementHandle();
    }

    std::vector<Item> m_Stack;
    int countAll_ = 0;
};

template <class T>
class ListPool {
public:
    using List = std::shared_ptr<std::vector<T>>;

    static List Get() { return s_ListPool.Get(); }
    static void Release(const List& list) { s_ListPool.Release(list); }

private:
    static inline ObjectPool<List> s_ListPool{{}, [](List list) { list->clear(); }};
};

}  // namespace BKPublic
