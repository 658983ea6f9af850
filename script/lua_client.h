#pragma once

#include <memory>
#include <optional>
#include <string>

#include "frame/base/mono_singleton.h"
#include "script/lua/state.h"
#include "script/lua_looper.h"

// Runs the game's scripts, from Init to Destroy.
//
// The rest of the host calls them by name:
//
//     LuaClient::CallHook("SceneMgr.ChangeScene", "match");
//     bool overseas = LuaClient::CallHook<bool>("GameManager.IsOverseas").value_or(false);
class LuaClient : public DAvevorizi::MonoSingleton<LuaClient> {
public:
    // Finds, reads and starts the scripts: "Main.lua" first, then its function Main. An error of theirs is
    // thrown.
    void Init();
    void Destroy();

    // Nothing unless the scripts run.
    static Lua::State* GetMainState();

    // Tells whether there was such a function, or gives its result. A missing one is logged, and an error in
    // the script is thrown.
    template <class R = void, class... Args>
    static auto CallHook(const std::string& name, const Args&... arguments) {
        Lua::State* state = GetMainState();
        auto function = state ? state->FindFunction(name) : Lua::Function();
        if constexpr (std::is_void_v<R>) {
            if (function) function(arguments...);
            return static_cast<bool>(function);
        } else {
            return function ? std::optional<R>(function.template operator()<R>(arguments...)) : std::nullopt;
        }
    }

    void OnPause(bool paused) override;
    void OnQuit() override;
    void OnDestroyed() override;

protected:
    virtual std::unique_ptr<Lua::Loader> InitLoader() { return nullptr; }
    virtual void LoadLuaFiles() { OnLoadFinished(); }
    virtual void OpenLibs();
    virtual void Bind();
    virtual void OnLoadFinished();
    virtual void StartMain();
    virtual void CallMain();

    std::shared_ptr<Lua::State> mainState;

private:
    void OnLevelLoaded(const Engine::Scene& scene, Engine::LoadMode mode);

    Engine::Ref<LuaLooper> loop;
    Lua::Function levelLoaded, appPause;
};
