#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "script/lua/value.h"

namespace Lua {

class State;

// What a call into scripts needs to know of their state.
struct Stack {
    lua_State* L;
    int tracer = 0;  // The number of the function that puts the call stack behind an error.
    int depth = 0;   // How many calls lie in one another right now.
};

// A script's function or table that the host keeps. The same one always gives an equal reference. It is
// absent when nothing was assigned, after Release, and once the scripts have ended.
class Reference {
public:
    explicit operator bool() const { return anchor_ && anchor_->stack; }
    void Release() { anchor_.reset(); }
    void Push(lua_State* L) const;  // Nil when it is absent.
    bool operator==(const Reference& other) const { return *this ? anchor_ == other.anchor_ : !other; }

protected:
    Reference() = default;
    Reference(lua_State* L, int at);

private:
    friend class Call;
    friend class State;

    // Any thread may let go of a value; the state frees it later.
    struct Released {
        std::mutex lock;
        std::vector<int> numbers;
    };
    struct Anchor {
        Stack* stack;  // None once the scripts have ended.
        int number;    // Where the value lies in the Lua registry.
        std::shared_ptr<Released> released;
        ~Anchor();
    };
    std::shared_ptr<Anchor> anchor_;
};

// One call from the host into a script. It leaves the stack as it found it, also after an error.
//
// The main thread's stack serves, also while a coroutine runs: what lies on it stays as it is. Its first
// place always holds the function that traces errors, but only the outermost call sees it there.
class Call {
public:
    explicit Call(State& state);
    explicit Call(const Reference& function) : Call(StackOf(function)) {
        lua_rawgeti(L, LUA_REGISTRYINDEX, function.anchor_->number);
    }
    Call(const Call&) = delete;
    ~Call() {
        lua_settop(L, bottom_);
        --stack_.depth;
    }

    lua_State* const L;

    // A script's error becomes a ScriptError with its call stack.
    void Run(int arguments, int results) {
        if (lua_pcall(L, arguments, results, tracer_)) [[unlikely]]
            Throw();
    }
    void ReadField();  // Of the table and by the key on top of the stack, as a script would.

private:
    explicit Call(Stack& stack) : L(stack.L), stack_(stack), bottom_(lua_gettop(L)) {
        if (stack.depth > 0) Nest();
        ++stack.depth;
    }
    static Stack& StackOf(const Reference& function) {
        if (!function) ThrowReleased();
        return *function.anchor_->stack;
    }
    [[noreturn]] static void ThrowReleased();
    [[noreturn]] void Throw();
    void Nest();

    Stack& stack_;
    int bottom_, tracer_ = 1;
};

class Function : public Reference {
public:
    Function() = default;
    Function(lua_State* L, int at) : Reference(L, at) {}

    // Calls the script; its first result is read as R.
    template <class R = void, class... Args>
    R operator()(const Args&... arguments) const {
        Call call(*this);
        (Lua::Push(call.L, arguments), ...);
        call.Run(sizeof...(Args), std::is_void_v<R> ? 0 : 1);
        if constexpr (!std::is_void_v<R>) return Result<R>(call.L);
    }

    // What a call of it has left on top of the stack.
    template <class R>
    R Result(lua_State* L) const {
        try {
            return Value<R>::Read(L, -1);
        } catch (const TypeError& error) {
            ThrowWrongResult(L, error);
        }
    }

private:
    [[noreturn]] void ThrowWrongResult(lua_State* L, const TypeError& error) const;
};

class Table : public Reference {
public:
    Table() = default;
    Table(lua_State* L, int at) : Reference(L, at) {}

    // The whole table as a list or a map.
    template <class T>
    T As() const {
        Call call(*this);
        return Value<T>::Read(call.L, -1);
    }

    // As a script would read it, so what the table inherits counts.
    template <class T, class Key>
    T Get(const Key& key) const {
        Call call(*this);
        Lua::Push(call.L, key);
        call.ReadField();
        return Value<T>::Read(call.L, -1);
    }
};

template <class T>
    requires(std::same_as<T, Function> || std::same_as<T, Table>)
struct Value<T> {
    static constexpr bool isFunction = std::same_as<T, Function>;
    static constexpr ValueType type{isFunction ? "function" : "table"};

    static bool Matches(lua_State* L, int at) {
        return isFunction ? lua_isfunction(L, at) : lua_istable(L, at);
    }
    static T Read(lua_State* L, int at) {
        if (lua_isnil(L, at)) return {};
        if (!Matches(L, at)) ThrowWrongType(L, at, type.name);
        return T(L, at);
    }
    static void Push(lua_State* L, const T& value) { value.Push(L); }
};

}  // namespace Lua
