/*
 * Gives scripts a text that grows in place: a std::string built inside a Lua userdata. The
 * functions reach it through TextAt, which compares metatables before it uses the pointer. Methods
 * and metamethods share one table, since its __index is the table itself.
 */
#include "script/lua/growing_text.h"

#include "script/lua/value.h"

namespace Lua {
namespace {

constexpr char className[] = "growing text";

std::string& TextAt(lua_State* L) {
    void* text = lua_touserdata(L, 1);
    lua_getfield(L, LUA_REGISTRYINDEX, className);
    // lua_getmetatable pushes nothing when there is no metatable, so the comparison and the pop of
    // two values rely on its success.
    bool ours = text && lua_getmetatable(L, 1) && lua_rawequal(L, -1, -2);
    if (!ours) ThrowWrongType(L, 1, className);
    lua_pop(L, 2);
    return *static_cast<std::string*>(text);
}

int Write(lua_State* L) {
    TextAt(L) += Value<std::string_view>::Read(L, 2);
    return 0;
}

int Clear(lua_State* L) {
    TextAt(L).clear();
    return 0;
}

int Length(lua_State* L) {
    Push(L, static_cast<double>(TextAt(L).size()));
    return 1;
}

int ToText(lua_State* L) {
    Push(L, TextAt(L));
    return 1;
}

int Sub(lua_State* L) {
    std::string_view text = TextAt(L);
    double first = ReadAnyNumber(L, 2), last = ReadAnyNumber(L, 3);
    // Places count from 1 and include both ends: 2 and 4 of "abcde" give begin 1 and length 3,
    // "bcd". Written as a negation, the test also turns away NaN.
    if (!(first >= 1 && first <= last && last <= static_cast<double>(text.size())))
        throw Engine::ArgumentError("this part is not inside the text");
    auto begin = static_cast<std::size_t>(first) - 1;
    Push(L, text.substr(begin, static_cast<std::size_t>(last) - begin));
    return 1;
}

// A script may call this, too, so what stays is an empty text, which holds no memory.
int End(lua_State* L) {
    std::string().swap(TextAt(L));
    return 0;
}

}  // namespace

int NewGrowingText(lua_State* L) {
    static constexpr luaL_Reg functions[] = {{"write", Guarded<Write>},  {"clear", Guarded<Clear>},
                                             {"__len", Guarded<Length>}, {"__tostring", Guarded<ToText>},
                                             {"sub", Guarded<Sub>},      {"__gc", Guarded<End>},
                                             {nullptr, nullptr}};
    new (lua_newuserdata(L, sizeof(std::string))) std::string();
    // True just for the first text of a state; later ones find the filled metatable in the
    // registry.
    if (luaL_newmetatable(L, className)) {
        luaL_register(L, nullptr, functions);
        lua_pushvalue(L, -1);
        lua_setfield(L, -2, "__index");
    }
    lua_setmetatable(L, -2);
    return 1;
}

}  // namespace Lua
