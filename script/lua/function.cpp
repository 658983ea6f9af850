/*
 * Keeps script values alive for the host and runs calls into them. A held value lies in the Lua
 * registry under a number, and equal references share one anchor to it. When the last reference
 * goes, the anchor's destructor merely queues the number, on whatever thread that happens, and
 * FreeReleased takes it out of the registry later. Calls into scripts turn a script's error into a
 * ScriptError with its call stack.
 */
#include "script/lua/function.h"

#include <algorithm>

#include "engine/base/text.h"
#include "script/lua/state.h"

namespace Lua {

Reference::Reference(lua_State* L, int at) : anchor_(State::Of(L).Hold(L, at)) {}

Reference::Anchor::~Anchor() {
    std::lock_guard guard(released->lock);
    released->numbers.push_back(number);
}

void Reference::Push(lua_State* L) const {
    if (*this)
        lua_rawgeti(L, LUA_REGISTRYINDEX, anchor_->number);
    else
        lua_pushnil(L);
}

Call::Call(State& state) : Call(state.stack_) {}

void Call::ThrowReleased() { throw ScriptError(std::string(ErrorText::released)); }

void Call::Nest() {
    // Each level needs room on the machine's own stack, which scripts know nothing of.
    if (stack_.depth == 150 || !lua_checkstack(L, LUA_MINSTACK))
        throw ScriptError(std::string(ErrorText::tooDeep));
    lua_rawgeti(L, LUA_REGISTRYINDEX, stack_.tracer);
    // bottom_ is the height before this push, so with 7 values below, the tracer sits at 8, and
    // Run hands that place to lua_pcall.
    tracer_ = bottom_ + 1;
}

// The lookup runs inside a protected call, so an error raised by an __index function comes out
// through Run as a ScriptError.
void Call::ReadField() {
    lua_pushcfunction(L, [](lua_State* L) {
        lua_gettable(L, 1);
        return 1;
    });
    // From table, key, function to function, table, key, as lua_pcall wants it.
    lua_insert(L, -3);
    Run(2, 1);
}

void Call::Throw() { throw ScriptError::FromTrace(Value<std::string_view>::Read(L, -1)); }

// The function has returned, so no call stack would tell which one it was.
void Function::ThrowWrongResult(lua_State* L, const TypeError& error) const {
    if (!*this) throw error;  // It was released while it ran.
    Push(L);
    lua_Debug place;
    lua_getinfo(L, ">S", &place);
    throw TypeError(0, Engine::Format(ErrorText::wrongResult, place.short_src, place.linedefined,
                                      std::string(error.what())));
}

std::shared_ptr<Reference::Anchor> State::Hold(lua_State* L, int at) {
    lua_pushvalue(L, at);
    lua_getfield(L, LUA_REGISTRYINDEX, "held");  // The number of each value that is held.
    lua_pushvalue(L, -2);
    lua_rawget(L, -2);
    int number = static_cast<int>(lua_tointeger(L, -1));
    lua_pop(L, 1);
    if (!number) {
        lua_pushvalue(L, -2);
        number = luaL_ref(L, LUA_REGISTRYINDEX);
        lua_pushvalue(L, -2);
        lua_pushinteger(L, number);
        lua_rawset(L, -3);
    }
    lua_pop(L, 2);

    if (held_.size() <= static_cast<std::size_t>(number)) held_.resize(number + 1);
    auto anchor = held_[number].lock();
    if (!anchor) held_[number] = anchor = std::make_shared<Reference::Anchor>(&stack_, number, released_);
    return anchor;
}

void State::FreeReleased() {
    std::exchange(releasedObjects_, {}).clear();
    std::vector<int> numbers;
    {
        std::lock_guard guard(released_->lock);
        numbers.swap(released_->numbers);
    }
    if (numbers.empty()) return;
    std::ranges::sort(numbers);
    // A value released, held again and released once more before this pass has its number queued
    // twice. Freeing a slot twice could let luaL_ref give it to two values.
    numbers.erase(std::ranges::unique(numbers).begin(), numbers.end());
    lua_getfield(stack_.L, LUA_REGISTRYINDEX, "held");
    for (int number : numbers) {
        if (!held_[number].expired()) continue;  // Somebody took hold of it again.
        lua_rawgeti(stack_.L, LUA_REGISTRYINDEX, number);
        lua_pushnil(stack_.L);
        lua_rawset(stack_.L, -3);
        luaL_unref(stack_.L, LUA_REGISTRYINDEX, number);
    }
    lua_pop(stack_.L, 1);
}

}  // namespace Lua
