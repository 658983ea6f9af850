#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"

namespace Engine {

// Every callback that a floor above has to fill before the game runs.
class Slots {
public:
    static void Add(const char* name, const DelegateList& slot) { All().push_back({name, &slot}); }
    static std::string Empty();  // The names of those that nobody has filled.

private:
    struct Named {
        const char* name;
        const DelegateList* slot;
    };
    static std::vector<Named>& All();
};

// One of them, a class's static member: `static inline Slot<void()> saveFailed{"LuaUtility::saveFailed"};`
template <class Signature>
class Slot : public Delegate<Signature> {
public:
    explicit Slot(const char* name) { Slots::Add(name, *this); }
    Slot(const Slot&) = delete;
    Slot& operator=(Delegate<Signature> function) {
        static_cast<Delegate<Signature>&>(*this) = std::move(function);
        return *this;
    }
};

}  // namespace Engine
