#pragma once

#include <span>
#include <unordered_set>

#include "script/lua/callback.h"

namespace Lua {

// A callback type as scripts name it: `module.name(function)` makes a callback, `module.name(function, self)`
// one whose function gets the table first.
struct CallbackType {
    std::string_view module;
    const char* name;
    Type* type;
};

// Makes callbacks of a type that only the running program knows, and takes functions out of them.
class DelegateFactory {
public:
    using DelegateList = Engine::DelegateList;

    static void Init(
        std::span<const CallbackType> types);  // All that there are, once they were told to scripts.
    static std::size_t Count() { return types_.size(); }

    // Throws for a type that Init was not told of.
    static DelegateList CreateDelegate(const Type& type, const Function& func,
                                       std::optional<Table> self = {});
    // Take out one entry: one with that function, whatever table it was made with, or one that equals `dg`.
    static DelegateList RemoveDelegate(DelegateList obj, const Function& func);
    static DelegateList RemoveDelegate(DelegateList obj, const DelegateList& dg) { return obj -= dg; }

private:
    static inline std::unordered_set<const Type*> types_;
};

}  // namespace Lua
