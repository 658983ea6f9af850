#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "debug/gm/command_manager.h"
#include "script/lua/list.h"

namespace Bindings::Classes {

void game_masters(const Lua::Module& global) {
    BindMonoSingleton<CommandManager>({global, "DAvevorizi"}, "MonoSingleton_CommandManager");
    global.Class<CommandChangeServer, Engine::Component>("CommandChangeServer");
    global.Class<CommandChangeStorage, Engine::Component>("CommandChangeStorage");
    global.Class<CommandManager, DAvevorizi::MonoSingleton<CommandManager>>("CommandManager")
        .Method<&CommandManager::ShowEmail>("ShowEmail", 0, "")
        .Method<&CommandManager::OpenServerList>("OpenServerList")
        .Method<&CommandManager::OpenChangestorage>("OpenChangestorage")
        .Method<&CommandManager::Open>("Open")
        .Method<&CommandManager::Close>("Close")
        .Method<&CommandManager::ChangeOrderListByModuleName>("ChangeOrderListByModuleName")
        .Method<&CommandManager::SetCommand>("SetCommand")
        .Method<&CommandManager::Execute>("Execute")
        .Method<&CommandManager::GetMethodByMethodName>("GetMethodByMethodName")
        .Variable<&CommandManager::inputGO>("inputGO")
        .Variable<&CommandManager::inputField>("inputField")
        .Variable<&CommandManager::moduleItemGo>("moduleItemGo")
        .Variable<&CommandManager::moduleItemContainer>("moduleItemContainer")
        .Variable<&CommandManager::orderItemGo>("orderItemGo")
        .Variable<&CommandManager::orderItemContainer>("orderItemContainer")
        .Variable<&CommandManager::executeSituationText>("executeSituationText")
        .Variable<&CommandManager::contentScrollbar>("contentScrollbar")
        .Variable<&CommandManager::contentSizeFitter>("contentSizeFitter")
        .Variable<&CommandManager::serverList>("serverList")
        .Variable<&CommandManager::changestorage>("changestorage");
}

}  // namespace Bindings::Classes
