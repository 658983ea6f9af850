#include "script/lua/errors.h"

#include "engine/base/text.h"
#include "script/lua/libraries.h"
#include "script/lua/state.h"

namespace Lua {

ScriptError ScriptError::FromTrace(std::string_view text) {
    auto end = text.rfind("\nstack traceback:\n");
    if (end == text.npos) return ScriptError(std::string(text));
    return ScriptError(std::string(text.substr(0, end)), std::string(text.substr(end + 1)));
}

void PushTrace(lua_State* L, lua_State* failed, int level) {
    if (!lua_isstring(failed, -1) && !luaL_callmeta(failed, -1, "__tostring"))
        lua_pushfstring(failed, "(error object is a %s value)", luaL_typename(failed, -1));
    State& state = State::Of(failed);
    std::string text = lua_tostring(failed, -1);
    if (auto passing = std::exchange(state.passing, {}); passing && passing->what() == text) {
        // Its own stack goes down to the first call from the host. Only a coroutine's lies apart.
        text += '\n' + passing->Stack();
        if (failed != state.L()) {
            luaL_traceback(L, failed, nullptr, level);
            text += Value<std::string_view>::Read(L, -1).substr(std::string_view("stack traceback:").size());
        }
        return Push(L, text);
    }
    luaL_traceback(L, failed, text.c_str(), level);
}

void ThrowWrongType(lua_State* L, int at, std::string_view expected) {
    Box* box = BoxAt(L, at);
    std::string found = box && box->type    ? box->type->ScriptName()
                        : lua_isnone(L, at) ? "no value"
                                            : luaL_typename(L, at);
    throw TypeError(at > 0 ? at : 0, Engine::Format(ErrorText::wrongType, expected, found));
}

}  // namespace Lua
