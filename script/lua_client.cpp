/*
 * Carries the script state through its life. Init creates it, opens the extensions and binds the
 * host's classes before scripts load, since they may use both at once. OnLoadFinished then
 * attaches the looper and runs the main script. Destroy can come from a quit, a destroyed object
 * or a script, and does nothing once mainState is empty.
 */
#include "script/lua_client.h"

#include <random>

#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "script/lua/extensions.h"
#include "script/lua_binder.h"

using Engine::World;

void LuaClient::Init() {
    mainState = std::make_shared<Lua::State>(InitLoader());
    mainState->routineOwner = this;
    mainState->FindFunction("math.randomseed")(std::random_device()());  // Or each start is the same game.
    OpenLibs();
    Bind();
    World::Current().sceneLoaded.Add({this, &LuaClient::OnLevelLoaded});
    LoadLuaFiles();
}

void LuaClient::OpenLibs() { Lua::OpenExtensions(*mainState); }

void LuaClient::Bind() { LuaBinder::Bind(*mainState); }

void LuaClient::OnLoadFinished() {
    loop = Owner().Add<LuaLooper>();
    // The looper gets a bare pointer, so Destroy has to stop it before letting the state go.
    loop->state = mainState.get();
    StartMain();
}

void LuaClient::StartMain() {
    mainState->RunFile("Main.lua");
    // Looked up after the file has run, for running it is what defines these functions.
    levelLoaded = mainState->FindFunction("OnLevelWasLoaded");
    appPause = mainState->FindFunction("OnApplicationPause");
    CallMain();
}

void LuaClient::CallMain() {
    if (auto main = mainState->FindFunction("Main")) main();
}

void LuaClient::Destroy() {
    if (!mainState) return;
    if (World::Exists()) World::Current().sceneLoaded.Remove({this, &LuaClient::OnLevelLoaded});
    // An error in the quit function is logged, so the cleanup below still happens.
    try {
        if (auto quit = mainState->FindFunction("OnApplicationQuit", Lua::Miss::Ignore)) quit();
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
    }
    levelLoaded = appPause = {};
    if (loop) loop->Stop();
    loop = nullptr;
    // A script that asked for this must be able to return.
    auto state = std::exchange(mainState, nullptr);
    // The lambda's copy holds the state until the main thread drops it, after the running script
    // has returned.
    if (state->Busy()) Engine::MainThread::Post([state] {});
}

Lua::State* LuaClient::GetMainState() {
    auto client = Instance();
    return client ? client->mainState.get() : nullptr;
}

void LuaClient::OnLevelLoaded(const Engine::Scene& scene, Engine::LoadMode /*mode*/) {
    // The handler is registered before the scripts load, so the function may still be empty.
    if (levelLoaded) levelLoaded(scene.buildIndex);
}

void LuaClient::OnPause(bool paused) {
    if (appPause) appPause(paused);
}

void LuaClient::OnQuit() {
    Destroy();
    MonoSingleton::OnQuit();
}

void LuaClient::OnDestroyed() {
    Destroy();
    MonoSingleton::OnDestroyed();
}
