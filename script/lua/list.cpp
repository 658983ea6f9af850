/*
 * Lets scripts read the host's lists through one metatable, which it puts into the registry. The
 * metamethods written here check that their first argument is a boxed list, then use the size and
 * push functions of its type, so this code needs no knowledge of the elements.
 */
#include "script/lua/list.h"

#include "engine/base/text.h"
#include "script/lua/libraries.h"

namespace Lua {
namespace {

Box& BoxedList(lua_State* L) {
    Box* box = BoxAt(L, 1);
    if (!box || box->type->kind != Kind::List) ThrowWrongType(L, 1, "list");
    return *box;
}

int Length(lua_State* L) {
    Box& list = BoxedList(L);
    lua_pushinteger(L, static_cast<lua_Integer>(list.type->list->size(list.object)));
    return 1;
}

int Text(lua_State* L) {
    Box& list = BoxedList(L);
    if (IsBytes(L, 1))
        Push(L, ReadBytes(L, 1));
    else
        Push(L, Engine::Format("a list of {0}", list.type->list->size(list.object)));
    return 1;
}

int Index(lua_State* L) {
    Box& list = BoxedList(L);
    if (lua_type(L, 2) != LUA_TNUMBER) return Value<std::string_view>::Read(L, 2) == "Length" ? Length(L) : 0;
    double index = lua_tonumber(L, 2);
    // Places count from 0, and a fraction is cut off: with three elements, 2.9 reads the last one,
    // while 3 and -1 return no value, which a script sees as nil.
    if (index < 0 || index >= static_cast<double>(list.type->list->size(list.object))) return 0;
    list.type->list->push(L, list.object, static_cast<std::size_t>(index));
    return 1;
}

}  // namespace

int ReadLength(lua_State* L, int at) {
    if (!lua_istable(L, at) && !lua_isnil(L, at)) ThrowWrongType(L, at, "table");
    return static_cast<int>(lua_objlen(L, at));
}

void OpenLists(lua_State* L) {
    static constexpr luaL_Reg functions[] = {{"__index", Guarded<Index>},
                                             {"__len", Guarded<Length>},
                                             {"__tostring", Guarded<Text>},
                                             {"__gc", Collect},
                                             {nullptr, nullptr}};
    lua_newtable(L);
    luaL_register(L, nullptr, functions);
    lua_setfield(L, LUA_REGISTRYINDEX, "list");
}

}  // namespace Lua
