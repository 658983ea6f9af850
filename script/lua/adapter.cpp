#include "script/lua/adapter.h"

#include <algorithm>

#include "engine/base/text.h"
#include "script/lua/state.h"

// An adapter's closure holds its class's name, its own name, and the values of the arguments that may be left
// out.
namespace Lua {
namespace {

using Engine::Format;

std::string NameOf(lua_State* L, int upvalue) {
    const char* name = lua_tostring(L, lua_upvalueindex(upvalue));
    return name ? name : "?";
}

std::string WithStack(lua_State* L, const std::string& text) {
    luaL_traceback(L, L, text.c_str(), 0);
    std::string result = lua_tostring(L, -1);
    lua_pop(L, 1);
    return result;
}

[[noreturn]] void ThrowNoOverload(lua_State* L) {
    std::string entry = NameOf(L, 2);
    auto text = entry == "New" ? ErrorText::noConstructor : ErrorText::noOverload;
    throw Engine::ArgumentError(WithStack(L, Format(text, NameOf(L, 1), entry)));
}

// The runtime's own wording for an argument of the wrong type.
std::string BadArgument(lua_State* L, const TypeError& error) {
    int at = error.At();
    lua_Debug call{};
    lua_getstack(L, 0, &call);
    lua_getinfo(L, "n", &call);
    std::string name = NameOf(L, 2);
    if (name == "?" && call.name) name = call.name;
    luaL_where(L, 1);
    std::string text = lua_tostring(L, -1);
    lua_pop(L, 1);
    if (std::string_view(call.namewhat) == "method" && --at == 0)
        return text + "calling '" + name + "' on bad self (" + error.what() + ')';
    return text + "bad argument #" + std::to_string(at) + " to '" + name + "' (" + error.what() + ')';
}

bool TakeExtraObject(lua_State* L, Type* type) {
    if (!type || !BoxAt(L, 1) || !HoldsObject(L, 1, *type)) return false;
    lua_remove(L, 1);
    return true;
}

}  // namespace

void PushError(lua_State* L, const std::exception& error) {
    // Calls from the host run on the main stack. After them the runtime has to be led back to this one: it
    // does so itself when a function returns, but not when it ends with an error.
    lua_pushcfunction(L, [](lua_State*) { return 0; });
    lua_call(L, 0, 0);
    State& state = State::Of(L);
    state.lastError = std::current_exception();
    state.passing.reset();
    if (auto* passing = dynamic_cast<const ScriptError*>(&error)) state.passing = *passing;
    auto* wrongType = dynamic_cast<const TypeError*>(&error);
    Push(L, wrongType && wrongType->At() ? BadArgument(L, *wrongType) : error.what());
}

void ThrowMissingObject(lua_State* L) {
    throw Engine::NullReferenceError(Format(ErrorText::missingObject, NameOf(L, 2)));
}

void CompleteArguments(lua_State* L, int wanted, Type* extraObject) {
    int passed = lua_gettop(L), optional = 0;
    if (passed == wanted + 1 && TakeExtraObject(L, extraObject)) return;
    while (!lua_isnone(L, lua_upvalueindex(3 + optional))) ++optional;
    if (passed < wanted - optional || passed > wanted) {
        if (optional || NameOf(L, 2) == "New") ThrowNoOverload(L);
        throw Engine::ArgumentError(Format(ErrorText::wrongCount, passed));
    }
    for (int i = optional - (wanted - passed); i < optional; ++i) lua_pushvalue(L, lua_upvalueindex(3 + i));
}

bool IsOutMarker(lua_State* L, int at) {
    Box* box = BoxAt(L, at);
    return box && box->type == &typeOf<OutMarker>;
}

const Overload& ChooseOverload(lua_State* L, std::span<const Overload> overloads) {
    int count = lua_gettop(L);
    const Overload* only = nullptr;
    int differs = count;  // Where the candidates' parameters begin to differ.
    for (const Overload& overload : overloads) {
        if (overload.count != count) continue;
        if (!only) only = &overload;
        for (int i = 0; i < differs; ++i)
            if (overload.kinds[i] != only->kinds[i]) differs = i;
    }
    for (const Overload& overload : overloads) {
        if (overload.count != count) continue;
        int position = differs;
        while (position < count && overload.matches(L, position)) ++position;
        if (position == count) return overload;
    }
    if (std::ranges::all_of(overloads, &Overload::extraObject) &&
        TakeExtraObject(L, overloads.front().extraObject))
        return ChooseOverload(L, overloads);
    ThrowNoOverload(L);
}

}  // namespace Lua
