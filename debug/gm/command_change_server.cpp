#include "debug/gm/command_change_server.h"

#include "debug/gm/command_manager.h"
#include "engine/base/ordered_map.h"
#include "engine/device/preferences.h"
#include "kit/account/ql_account_system.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"
#include "script/lua_client.h"

namespace {

constexpr auto chosenServer = "gameInfo";

// In the order in which the scripts have them.
std::vector<std::string> GetServerList() {
    std::vector<std::string> names;
    if (Lua::State* scripts = LuaClient::GetMainState())
        if (Lua::Table servers = scripts->FindTable("GameConfig"))
            for (const auto& [name, facts] : servers.As<Engine::OrderedMap<std::string, Lua::Any>>())
                names.push_back(name);
    return names;
}

}  // namespace

void CommandChangeServer::OnCreated() {
    for (const std::string& name : GetServerList()) {
        Engine::SceneObject& row = serverSample->Clone(&*serverContent);
        row.SetName(name);
        row.Need<Engine::Label>("Label").SetText(name);
        row.SetActive(true);
        Engine::Ref<Engine::Toggle> toggle = row.Get<Engine::Toggle>();
        toggle->onValueChanged.Add([this, name](bool on) {
            if (on) _curServer = name;
        });
        _serverToggles[name] = toggle;
    }
    confirmBtn->onClick.Add({this, &CommandChangeServer::Confirm});
    clearBtn->onClick.Add({this, &CommandChangeServer::Clear});
    closeBtn->onClick.Add({this, &CommandChangeServer::Close});
}

void CommandChangeServer::OnEnabled() {
    _curServer = Engine::Preferences::GetText(chosenServer);
    for (const auto& [name, toggle] : _serverToggles) toggle->SetIsOnSilently(name == _curServer);
}

void CommandChangeServer::Confirm() {
    bool scripts = LuaClient::GetMainState();
    if (scripts) LuaClient::CallHook("LuaFunctions.DeleteAccount");
    Engine::Preferences::SetText(chosenServer, _curServer);
    if (scripts) LuaClient::CallHook("GameManager.InitGameInfo");
    Leave();
    BKPublic::DaDed::QLAccountSystem::CloseAllDialog();
}

void CommandChangeServer::Clear() {
    if (LuaClient::GetMainState()) LuaClient::CallHook("LuaFunctions.DeleteAccount");
    Leave();
}

void CommandChangeServer::Leave() {
    if (auto relogin = CommandExecutor::Find("Relogin")) relogin({});
    Close();
    CommandManager::Instance()->Close();
}
