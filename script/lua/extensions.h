#pragma once

#include <lua.hpp>

// Libraries written in C that scripts expect beside the standard ones.
extern "C" {
int luaopen_lpeg(lua_State* L);
int luaopen_cjson(lua_State* L);
int luaopen_cjson_safe(lua_State* L);
int luaopen_socket_core(lua_State* L);
int luaopen_mime_core(lua_State* L);
}

namespace Lua {

class State;
void OpenExtensions(State& state);  // All of them.

int OpenStruct(lua_State* L);  // "struct": pack, unpack and size of binary records
namespace Pb {
int Open(lua_State* L);  // "pb": load, encode and decode of protocol buffers
}

}  // namespace Lua
