#pragma once

#include "engine/base/delegate.h"
#include "script/lua/function.h"

namespace Lua {

// The script function behind one entry of a callback, and the table that it gets as its first argument when
// it was made with one. Without a function it does nothing.
class ScriptTarget {
public:
    ScriptTarget(Function function, std::optional<Table> self)
        : function(std::move(function)), self(std::move(self)) {}
    virtual ~ScriptTarget() = default;
    const Function function;
    const std::optional<Table> self;
    bool fitsAnySelf = false;  // One that only finds others, by their function.

protected:
    bool SameAs(const Engine::DelegateList::Entry& other) const;
    void PushSelf(lua_State* L) const {
        if (self) self->Push(L);
    }
};

template <class Signature, class Name>
class ScriptEntry;

template <class R, class... Args, class Name>
class ScriptEntry<R(Args...), Name> final : public Engine::Delegate<R(Args...), Name>::Entry,
                                            public ScriptTarget {
public:
    using ScriptTarget::ScriptTarget;

    R Call(Args... arguments) const override {
        Lua::Call call(function);
        PushSelf(call.L);
        (Value<std::decay_t<Args>>::Push(call.L, arguments), ...);
        call.Run(sizeof...(Args) + self.has_value(), std::is_void_v<R> ? 0 : 1);
        if constexpr (!std::is_void_v<R>) return function.template Result<R>(call.L);
    }
    bool Equals(const Engine::DelegateList::Entry& other) const override { return SameAs(other); }
    bool Alive() const override {
        return static_cast<bool>(function);  // Silent once the scripts have ended.
    }
};

// What depends on a callback's type; the rest is the same for all. There are many types, so this takes few
// templates to compile.
struct CallbackOperations {
    Signature signature;
    Engine::DelegateList::Entry* (*make)(const Function& function, std::optional<Table>&& self);
    int (*call)(const Engine::DelegateList& callback, lua_State* L);  // The arguments begin at 2.
};

template <class Signature, class Name>
struct Callback;

template <class R, class... Args, class Name>
struct Callback<R(Args...), Name> {
    template <std::size_t... I>
    static int Call(const Engine::DelegateList& list, lua_State* L, std::index_sequence<I...>) {
        const Engine::Delegate<R(Args...), Name> callback(list);
        if constexpr (std::is_void_v<R>) {
            callback(Value<std::decay_t<Args>>::Read(L, I + 2)...);
            return 0;
        } else {
            Push(L, callback(Value<std::decay_t<Args>>::Read(L, I + 2)...));
            return 1;
        }
    }

    static constexpr ValueType takes[] = {Value<std::decay_t<Args>>::type..., {}};
    static constexpr CallbackOperations operations = {
        {typeOfResult<R>, {takes, sizeof...(Args)}},
        [](const Function& function, std::optional<Table>&& self) -> Engine::DelegateList::Entry* {
            return new ScriptEntry<R(Args...), Name>(function, std::move(self));
        },
        [](const Engine::DelegateList& callback, lua_State* L) {
            return Call(callback, L, std::index_sequence_for<Args...>());
        },
    };
};

template <class Signature, class Name>
inline Type typeOf<Engine::Delegate<Signature, Name>> = {
    .name = Engine::FullTypeName<Engine::Delegate<Signature, Name>>(),
    .kind = Kind::Callback,
    .callback = &Callback<Signature, Name>::operations};

Engine::DelegateList MakeCallback(const Type& type, const Function& function, std::optional<Table> self = {});
// Equals each one with that function, whatever table it was made with.
Engine::DelegateList AnyCallbackWith(const Type& type, const Function& function);

// Nil gives an empty one, and a function becomes one of that type.
Engine::DelegateList ReadCallback(lua_State* L, int at, const Type& type);
void PushCallback(lua_State* L, Type& type, const Engine::DelegateList& callback);
bool IsCallback(lua_State* L, int at, const Type& type);  // Nil counts, and so does a bare function.

int NewCallback(lua_State* L);  // What scripts call to make one; the type is an upvalue.

template <class Signature, class Name>
struct Value<Engine::Delegate<Signature, Name>> {
    using Delegate = Engine::Delegate<Signature, Name>;
    static constexpr ValueType type{.type = &typeOf<Delegate>};

    static bool Matches(lua_State* L, int at) { return IsCallback(L, at, typeOf<Delegate>); }
    static Delegate Read(lua_State* L, int at) { return Delegate(ReadCallback(L, at, typeOf<Delegate>)); }
    static void Push(lua_State* L, const Delegate& callback) { PushCallback(L, typeOf<Delegate>, callback); }
};

}  // namespace Lua
