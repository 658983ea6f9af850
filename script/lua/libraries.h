#pragma once

#include <lua.hpp>

// What a new state opens, and what these parts share.
namespace Lua {

void OpenClasses(lua_State* L);
void OpenObjects(lua_State* L);
void OpenCallbacks(lua_State* L);
void OpenLists(lua_State* L);
void OpenEvents(lua_State* L);
void OpenIntegers(lua_State* L);
void OpenValues(lua_State* L);
void OpenRoutines(lua_State* L);

// The error on top of the failed thread's stack as a text, with the call stack behind it.
void PushTrace(lua_State* L, lua_State* failed, int level);

int Collect(lua_State* L);   // __gc
int Describe(lua_State* L);  // __tostring

// Leaves the script's result on the stack; the script gets a table of these functions.
void RunBaseScript(lua_State* L, const char* name, const luaL_Reg* functions);

}  // namespace Lua
