#pragma once

#include "engine/base/delegate.h"
#include "script/lua/function.h"

namespace Lua {

// The script function behind one entry of a delegate, and the table that it gets as its first argument when
// it was made with one.
class ScriptTarget {
public:
    ScriptTarget(Function function, std::optional<Table> self)
        : function(std::move(function)), self(std::move(self)) {}
    virtual ~ScriptTarget() = default;
    const Function function;
    const std::optional<Table> self;
    bool operator==(const ScriptTarget& other) const {
        return function == other.function && self.value_or(Table()) == other.self.value_or(Table());
    }
};

template <class Signature, class Name>
class ScriptEntry;

template <class R, class... Args, class Name>
class ScriptEntry<R(Args...), Name> final : public Engine::Delegate<R(Args...), Name>::Entry,
                                            public ScriptTarget {
public:
    using ScriptTarget::ScriptTarget;
    using Entry = Engine::Delegate<R(Args...), Name>::Entry;

    R Call(Args... arguments) const override {
        Lua::Call call(function);
        if (self) self->Push(call.L);
        (Value<std::decay_t<Args>>::Push(call.L, arguments), ...);
        call.Run(sizeof...(Args) + self.has_value(), std::is_void_v<R> ? 0 : 1);
        if constexpr (!std::is_void_v<R>) return Value<R>::Read(call.L, -1);
    }
    bool Equals(const Entry& other) const override {
        auto* same = dynamic_cast<const ScriptEntry*>(&other);
        return same && static_cast<const ScriptTarget&>(*this) == *same;
    }
    bool Alive() const override {
        return static_cast<bool>(function);
    }  // Silent once the scripts have ended.
};

// What scripts can do with callbacks of one type. Each gives a new one, or nothing when it would be empty.
struct CallbackOperations {
    std::shared_ptr<void> (*make)(const Function& function, std::optional<Table> self);
    std::shared_ptr<void> (*join)(const void* callback, const void* other);
    std::shared_ptr<void> (*part)(const void* callback, const void* other);
    std::shared_ptr<void> (*partFunction)(const void* callback, const Function& function);
    bool (*equal)(const void* callback, const void* other);
    int (*call)(const void* callback, lua_State* L);  // The arguments begin at 2.
};

template <class Signature, class Name>
struct Callback;

template <class R, class... Args, class Name>
struct Callback<R(Args...), Name> {
    using Delegate = Engine::Delegate<R(Args...), Name>;
    using Entry = ScriptEntry<R(Args...), Name>;

    // Without a function it is the type's one callback that does nothing.
    static Delegate Make(const Function& function, std::optional<Table> self = {}) {
        static const Delegate nothing = [](const auto&...) { return R(); };
        if (!function) return nothing;
        return Delegate(std::make_shared<const Entry>(function, std::move(self)));
    }

    // Takes out one entry with that function, whatever table it was made with.
    static Delegate Without(Delegate callback, const Function& function) {
        for (const auto& entry : callback.List()) {
            auto* target = dynamic_cast<const ScriptTarget*>(entry.get());
            if (target && target->function == function) return callback -= Delegate(entry);
        }
        return callback;
    }

    template <std::size_t... I>
    static int Call(const Delegate& callback, lua_State* L, std::index_sequence<I...>) {
        if constexpr (std::is_void_v<R>) {
            callback(Value<std::decay_t<Args>>::Read(L, I + 2)...);
            return 0;
        } else {
            Push(L, callback(Value<std::decay_t<Args>>::Read(L, I + 2)...));
            return 1;
        }
    }

private:
    static const Delegate& As(const void* callback) { return *static_cast<const Delegate*>(callback); }
    static std::shared_ptr<void> Keep(const Delegate& callback) {
        return callback ? std::make_shared<Delegate>(callback) : nullptr;
    }

public:
    static constexpr CallbackOperations operations = {
        [](const Function& function, std::optional<Table> self) { return Keep(Make(function, self)); },
        [](const void* callback, const void* other) { return Keep(Delegate(As(callback)) += As(other)); },
        [](const void* callback, const void* other) { return Keep(Delegate(As(callback)) -= As(other)); },
        [](const void* callback, const Function& function) { return Keep(Without(As(callback), function)); },
        [](const void* callback, const void* other) { return As(callback) == As(other); },
        [](const void* callback, lua_State* L) {
            return Call(As(callback), L, std::index_sequence_for<Args...>());
        },
    };
};

template <class Signature, class Name>
inline Type typeOf<Engine::Delegate<Signature, Name>> = {
    .name = Engine::FullTypeName<Engine::Delegate<Signature, Name>>(),
    .kind = Kind::Callback,
    .callback = &Callback<Signature, Name>::operations};

const void* ReadCallback(lua_State* L, int at, Type& type);
int NewCallback(lua_State* L);  // What scripts call to make one; the type is an upvalue.

template <class Signature, class Name>
struct Value<Engine::Delegate<Signature, Name>> {
    using Delegate = Engine::Delegate<Signature, Name>;

    // A bare function doesn't choose an overload: it fits every callback type.
    static bool Matches(lua_State* L, int at) {
        Box* box = BoxAt(L, at);
        return lua_isnil(L, at) || (box && box->type == &typeOf<Delegate>);
    }
    static Delegate Read(lua_State* L, int at) {
        if (lua_isnil(L, at)) return nullptr;
        if (lua_isfunction(L, at)) return Callback<Signature, Name>::Make(Function(L, at));
        return *static_cast<const Delegate*>(ReadCallback(L, at, typeOf<Delegate>));
    }
    static void Push(lua_State* L, const Delegate& callback) {
        if (callback)
            PushValue(L, typeOf<Delegate>, std::make_shared<Delegate>(callback));
        else
            lua_pushnil(L);
    }
};

}  // namespace Lua
