#pragma once

#include "script/lua/class.h"
#include "script/lua/vector_value.h"

// What scripts can use, one function for each of their modules, except that the engine's and the framework's many
// classes come in groups. They hold nothing but lists; contents.cpp tells their order.
namespace Bindings {

// For a parameter that takes nil, but no object that is gone.
template <class T>
T* Existing(std::optional<T*> object) {
    if (object && !*object) throw Engine::NullReferenceError();
    return object.value_or(nullptr);
}

void BindGlobal(const Lua::Module& module);
void BindPresentation(const Lua::Module& global);
void BindEffects(const Lua::Module& global);

void BindEngine(const Lua::Module& engine);
void BindScene(const Lua::Module& engine);
void BindWidgets(const Lua::Module& engine);
void BindDrawing(const Lua::Module& engine);
void BindMedia(const Lua::Module& engine);
void BindMovement(const Lua::Module& engine);
void BindShows(const Lua::Module& engine);
void BindDevice(const Lua::Module& engine);
void BindHelp(const Lua::Module& engine);
void BindPreloads(Lua::State& state);  // The classes that scripts get by `require 'Engine.ClipPlayer'`.

void BindBKPublic(const Lua::Module& module);
void BindUniqueIdentifier(const Lua::Module& module);
void BindXB(const Lua::Module& module);
void BindXBLogin(const Lua::Module& module);
void BindXBPushService(const Lua::Module& module);
void BindKTX(const Lua::Module& module);
void BindDomain(const Lua::Module& module);
void BindUI(const Lua::Module& module);
void BindKeychain(const Lua::Module& module);
void BindPermission(const Lua::Module& module);
void BindPurchasing(const Lua::Module& module);
void BindLogin(const Lua::Module& module);
void BindWordsCheck(const Lua::Module& module);
void BindDaDed(const Lua::Module& module);
void BindDaDedVessel(const Lua::Module& module);
void BindDaDedGameServer(const Lua::Module& module);
void BindAccountStorage(const Lua::Module& module);
void BindQlAuthSdk(const Lua::Module& module);

void BindDAvevorizi(const Lua::Module& module);
void BindResources(const Lua::Module& module);
void BindLanguage(const Lua::Module& module);
void BindLuaUtility(const Lua::Module& module);
void BindGameManagers(const Lua::Module& module);
void BindIPLocator(const Lua::Module& module);

}  // namespace Bindings
