#pragma once

#include "debug/gm/command_change_server.h"
#include "debug/gm/command_change_storage.h"
#include "debug/gm/command_config.h"
#include "debug/gm/command_executor.h"
#include "engine/base/ordered_map.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_bar.h"
#include "engine/ui/size_fitter.h"
#include "frame/base/mono_singleton.h"

// The panel of game masters: groups of ready commands, a line to run, and what came of it.
class CommandManager : public DAvevorizi::MonoSingleton<CommandManager> {
public:
    using Object = Engine::Ref<Engine::SceneObject>;

    Object inputGO;  // All of it.
    Engine::Ref<Engine::InputField> inputField;
    Object moduleItemGo, moduleItemContainer;  // The button that is copied for each group, and where to.
    Object orderItemGo, orderItemContainer;    // The same for the commands of the chosen one.
    Engine::Ref<Engine::Label> executeSituationText;
    Engine::Ref<Engine::ScrollBar> contentScrollbar;
    Engine::Ref<Engine::SizeFitter> contentSizeFitter;
    Engine::Ref<CommandChangeServer> serverList;
    Engine::Ref<CommandChangeStorage> changestorage;

    void Open() { inputGO->SetActive(true); }
    void Close() { inputGO->SetActive(false); }
    void OpenServerList() { serverList->Open(); }
    void OpenChangestorage() { changestorage->Open(); }
    // 0 to write a mail, 1 for the waiting ones, which come as JSON.
    void ShowEmail(int iType = 0, const std::string& sJson = "");

    void ChangeOrderListByModuleName(const std::string& module);
    void SetCommand(const std::string& cmd) { inputField->SetText(cmd); }
    void Execute();
    CommandExecutor::Command GetMethodByMethodName(const std::string& methodName) {
        return CommandExecutor::Find(methodName);
    }

    void OnStart() override;
    void Fields(auto& io) {
        io("inputGO", inputGO);
        io("inputField", inputField);
        io("moduleItemGo", moduleItemGo);
        io("moduleItemContainer", moduleItemContainer);
        io("orderItemGo", orderItemGo);
        io("orderItemContainer", orderItemContainer);
        io("executeSituationText", executeSituationText);
        io("contentScrollbar", contentScrollbar);
        io("contentSizeFitter", contentSizeFitter);
        io("serverList", serverList);
        io("changestorage", changestorage);
    }
    static void Operations(auto& list) {
        list("Execute", &CommandManager::Execute);
        list("Close", &CommandManager::Close);
    }

private:
    void Choose(const CommandInfo& info);
    bool IsOnlyForTests(const std::string& line) const;
    void Run(const std::string& line);
    void Write(const std::string& line);
    Engine::Routine ShowLogEnd();

    Engine::OrderedMap<std::string, std::vector<CommandInfo>> m_CommandTipsInfoDict;  // By group.
};
