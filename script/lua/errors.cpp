#include "script/lua/errors.h"

#include "engine/base/text.h"
#include "script/lua/libraries.h"
#include "script/lua/object.h"

namespace Lua {

ScriptError ScriptError::FromTrace(std::string_view text) {
    auto end = text.rfind("\nstack traceback:\n");
    if (end == text.npos) return ScriptError(std::string(text));
    return ScriptError(std::string(text.substr(0, end)), std::string(text.substr(end + 1)));
}

void PushTrace(lua_State* L, lua_State* failed, int level) {
    if (!lua_isstring(failed, -1) && !luaL_callmeta(failed, -1, "__tostring"))
        lua_pushfstring(failed, "(error object is a %s value)", luaL_typename(failed, -1));
    luaL_traceback(L, failed, lua_tostring(failed, -1), level);
}

void ThrowWrongType(lua_State* L, int at, std::string_view expected) {
    Box* box = BoxAt(L, at);
    std::string found = box && box->type    ? box->type->ScriptName()
                        : lua_isnone(L, at) ? "no value"
                                            : luaL_typename(L, at);
    throw TypeError(at > 0 ? at : 0, Engine::Format(ErrorText::wrongType, expected, found));
}

}  // namespace Lua
