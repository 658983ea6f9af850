/*
 * Groups the ready commands of a resource and makes a button for each group and for each command
 * of the chosen one. Choosing a command opens a panel or only puts its line into the input field;
 * Execute then takes the line apart, finds the command by name and calls it. OnStart has to fill
 * the map first, as both the buttons and the test for restricted lines read it. Messages and
 * errors are added to one text, which is then scrolled to its end.
 */
#include "debug/gm/command_manager.h"

#include "debug/gm/command_email.h"
#include "engine/assets/resources.h"
#include "engine/assets/text_asset.h"
#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "script/lua_client.h"

namespace {

constexpr const char* onlyForTests = "仅限测试服使用，请切换测试服";

CommandConfig ReadConfig() {
    auto text = Engine::Resources::Load<Engine::TextAsset>("Command/CommandConfig");
    if (!text) throw Engine::Error("the panel of game masters has no Command/CommandConfig");
    return Engine::ReadJson<CommandConfig>(text->Text());
}

// Nobody who answers counts as no.
bool IsTestServer() {
    return LuaClient::GetMainState() &&
           LuaClient::CallHook<bool>("LoginManager.IsTestServer").value_or(false);
}

}  // namespace

void CommandManager::OnStart() {
    for (const CommandInfo& info : ReadConfig().commandInfos)
        m_CommandTipsInfoDict[info.moduleName].push_back(info);
    for (const auto& [module, commands] : m_CommandTipsInfoDict) {
        Engine::SceneObject& item = moduleItemGo->Clone(&*moduleItemContainer);
        item.Need<Engine::Label>("Text").SetText(module);
        // The handler gets its own copy of the name, as it lives longer than this loop.
        item.Get<Engine::Button>()->onClick.Add([this, name = module] { ChangeOrderListByModuleName(name); });
        item.SetActive(true);
    }
    // The first group is open from the start. Without any commands there is nothing to show.
    if (m_CommandTipsInfoDict.begin() != m_CommandTipsInfoDict.end())
        ChangeOrderListByModuleName(m_CommandTipsInfoDict.begin()->first);
}

void CommandManager::ShowEmail(int iType, const std::string& sJson) {
    // CommandEmail::Close brings this panel back.
    Close();
    CommandEmail::Instance()->Open(iType, sJson);
}

void CommandManager::ChangeOrderListByModuleName(const std::string& module) {
    const auto* commands = m_CommandTipsInfoDict.Find(module);
    if (!commands) throw Engine::ArgumentError("there are no commands for " + module);
    auto buttons = orderItemContainer->Children();
    // Buttons are used again: with five of them and three commands, three are filled and two
    // hidden; with two and four, two are filled and two cloned.
    for (std::size_t i = 0; i < std::max(buttons.size(), commands->size()); ++i) {
        Engine::SceneObject& item =
            i < buttons.size() ? *buttons[i] : orderItemGo->Clone(&*orderItemContainer);
        item.SetActive(i < commands->size());
        if (i >= commands->size()) continue;
        item.Need<Engine::Label>("Text").SetText((*commands)[i].orderDes);
        auto& onClick = item.Get<Engine::Button>()->onClick;
        // A button used before still has the handler of its former command, and without this a
        // click would run both.
        onClick.Clear();
        onClick.Add([this, info = (*commands)[i]] { Choose(info); });
    }
}

// Three words stand for panels. Other text is put into the input field, where it can be changed
// before Execute runs it.
void CommandManager::Choose(const CommandInfo& info) {
    if (info.testServerOnly && !IsTestServer()) {
        Engine::Log::Error(onlyForTests);
        return Write(onlyForTests);
    }
    if (info.defaultCommand == "SendMail")
        ShowEmail();
    else if (info.defaultCommand == "ChangeServer")
        OpenServerList();
    else if (info.defaultCommand == "ChangeStorage")
        OpenChangestorage();
    else
        SetCommand(info.defaultCommand);
}

void CommandManager::Execute() {
    Engine::Log::Warning("Execute Command : " + inputField->Text());
    try {
        // Commands throw when their arguments don't fit, and the message then ends up in the
        // panel's text.
        Run(std::string(Engine::Trim(inputField->Text())));
    } catch (const std::exception& error) {
        Write(error.what());
    }
}

// As the longest ready command says with which the line begins.
bool CommandManager::IsOnlyForTests(const std::string& line) const {
    // Pairs compare by length first, then by the flag. If "Add" is for all and "AddGold" for tests
    // only, "AddGold:5" begins with both and {7, true} wins over {3, false}. At equal length the
    // restricted one wins.
    std::pair<std::size_t, bool> closest;
    for (const auto& [module, commands] : m_CommandTipsInfoDict)
        for (const CommandInfo& info : commands)
            if (line.starts_with(info.defaultCommand))
                closest = std::max(closest, {info.defaultCommand.size(), info.testServerOnly});
    // An empty ready command fits every line, but with length 0 it decides nothing.
    return closest.first > 0 && closest.second;
}

// "Name:first,second". The arguments are taken as they stand.
void CommandManager::Run(const std::string& line) {
    if (line.empty()) return Write("请输入正确的指令！");
    auto colon = line.find(':');
    // Without a colon this is the whole line.
    std::string name = line.substr(0, colon);
    auto command = GetMethodByMethodName(name);
    if (!command) return Write("Command not found : " + name);
    // Asked again after Choose, because the line may have been typed by hand.
    if (IsOnlyForTests(line) && !IsTestServer()) return Write(onlyForTests);
    Write("Execute Command : " + line);
    // Only the first colon divides, so "SendToServer:a:b" passes on the one text "a:b".
    command(colon == line.npos ? std::vector<std::string>() : Engine::Split(line.substr(colon + 1), ","));
}

void CommandManager::Write(const std::string& line) {
    std::string text = executeSituationText->Text();
    executeSituationText->SetText(text.empty() ? line : text + '\n' + line);
    StartRoutine(ShowLogEnd());
}

// The log's height follows its text a moment later.
Engine::Routine CommandManager::ShowLogEnd() {
    // The fitter goes off and on again around the first wait. The second gives the height time to
    // settle, since the bar would otherwise go to the end of the old one.
    contentSizeFitter->SetEnabled(false);
    co_await Engine::RealSeconds(0.05f);
    contentSizeFitter->SetEnabled(true);
    co_await Engine::RealSeconds(0.05f);
    contentScrollbar->SetValue(0);
}
