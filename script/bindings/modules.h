#pragma once

#include "script/lua/class.h"
#include "script/lua/vector_value.h"

// What scripts can use, one function for each of their modules, except that the engine's many classes come in
// groups. They hold nothing but lists; contents.cpp tells their order.
namespace Bindings {

void BindGlobal(const Lua::Module& module);

void BindScene(const Lua::Module& engine);
void BindWidgets(const Lua::Module& engine);
void BindMedia(const Lua::Module& engine);
void BindMovement(const Lua::Module& engine);
void BindDevice(const Lua::Module& engine);
void BindEngineCallbacks(const Lua::Module& engine);
void BindTweenCallbacks(const Lua::Module& engine);

void BindBKPublic(const Lua::Module& module);
void BindUniqueIdentifier(const Lua::Module& module);
void BindXB(const Lua::Module& module);
void BindXBLogin(const Lua::Module& module);
void BindKTX(const Lua::Module& module);
void BindDomain(const Lua::Module& module);
void BindKeychain(const Lua::Module& module);
void BindPermission(const Lua::Module& module);
void BindLogin(const Lua::Module& module);

void BindDAvevorizi(const Lua::Module& module);
void BindGame(const Lua::Module& global);  // Its root, content and language, and what leads to the scripts.

void BindOwnCallbacks(const Lua::Module& global);

}  // namespace Bindings
