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

namespace {

// Scripts may raise any value, and its own way to a text may fail in turn.
std::string TextOfError(lua_State* L, lua_State* failed) {
    if (const char* text = lua_tostring(failed, -1)) return text;
    std::string text = Engine::Format("(error object is a {0} value)", luaL_typename(failed, -1));
    if (!luaL_getmetafield(failed, -1, "__tostring")) return text;
    lua_pushvalue(failed, -2);
    lua_xmove(failed, L, 2);
    lua_pcall(L, 1, 1, 0);
    if (const char* own = lua_tostring(L, -1)) text = own;
    lua_pop(L, 1);
    return text;
}

}  // namespace

void PushTrace(lua_State* L, lua_State* failed, int level) {
    State& state = State::Of(failed);
    std::string text = TextOfError(L, failed);
    if (auto passing = std::exchange(state.passing, {});
        passing && passing->what() == text && !passing->Stack().empty()) {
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
