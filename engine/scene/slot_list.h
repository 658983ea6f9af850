#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

namespace Engine {

// A row of pointers in order of arrival from which taking one out costs the same however long the row is: its
// slot is emptied, and the empty slots are closed when they are many. So walk it only where nothing can be
// taken out meanwhile.
// `Slot` is the member of T that remembers its place.
template <class T, std::size_t T::* Slot>
class SlotList {
public:
    void Add(T& item) {
        item.*Slot = slots_.size();
        slots_.push_back(&item);
    }
    void Remove(T& item) {
        slots_[item.*Slot] = nullptr;
        if (++empty_ * 2 > slots_.size()) Close();
    }
    std::size_t Count() const { return slots_.size() - empty_; }

    // What a visit adds is not visited by the same walk.
    std::size_t Slots() const { return slots_.size(); }
    T* operator[](std::size_t slot) const { return slots_[slot]; }

    void Close() {
        if (!empty_) return;
        std::size_t kept = 0;
        for (T* item : slots_) {
            if (!item) continue;
            item->*Slot = kept;
            slots_[kept++] = item;
        }
        slots_.resize(kept);
        empty_ = 0;
    }

    // Moves an item to another place; the row has no empty slots afterwards.
    void Move(T& item, std::size_t to) {
        Close();
        to = std::min(to, slots_.size() - 1);
        slots_.erase(slots_.begin() + static_cast<std::ptrdiff_t>(item.*Slot));
        slots_.insert(slots_.begin() + static_cast<std::ptrdiff_t>(to), &item);
        for (std::size_t slot = 0; slot < slots_.size(); ++slot) slots_[slot]->*Slot = slot;
    }

private:
    std::vector<T*> slots_;
    std::size_t empty_ = 0;
};

}  // namespace Engine
