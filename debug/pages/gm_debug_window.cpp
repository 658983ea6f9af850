/*
 * Opens the panel of the game masters, and runs typed Lua with a history to step through. The
 * first draw loads the saved history, which has to come before all else, as the other methods use
 * it without asking whether it is there. A button then runs the text or moves through the history.
 * A text that ran without throwing is saved if it is new.
 */
#include "debug/pages/gm_debug_window.h"

#include <algorithm>

#include "debug/gui/open_gm_panel.h"
#include "debug/pages/debuger_manager.h"
#include "debug/pages/setting_manager.h"
#include "engine/base/log.h"
#include "kit/purchase/hua_wei/store.h"
#include "script/lua/time_limit.h"
#include "script/lua_client.h"

namespace DAvevorizi {

namespace HuaWei = BKPublic::Purchasing::HuaWei;

void GMDebugWindow::InitCommands() {
    try {
        commands = SettingManager::GetObject<std::vector<std::string>>(saveKey);
    } catch (const std::exception&) {  // The next text that runs replaces what is there.
        commands.emplace();
    }
    if (!commands->empty()) Take(static_cast<int>(commands->size()) - 1);
}

void GMDebugWindow::Take(int place) {
    // Out of range nothing changes, so a step before the oldest text or past the newest one stays
    // where it is.
    if (place < 0 || place >= static_cast<int>(commands->size())) return;
    index = place;
    txt = (*commands)[static_cast<std::size_t>(place)];
}

void GMDebugWindow::AddCommand(const std::string& command) {
    // A repeated text keeps its old place and isn't saved again.
    if (std::ranges::count(*commands, command) > 0) return;
    commands->push_back(command);
    SettingManager::SetObject(saveKey, *commands);
}

void GMDebugWindow::ClearHistory() {
    SettingManager::RemoveSetting(saveKey);
    commands->clear();
    // The text in the text area stays and can still be run.
    index = -1;
}

void GMDebugWindow::Run() {
    Lua::State* scripts = LuaClient::GetMainState();
    if (txt.empty() || !scripts) return;
    try {
        Lua::TimeLimit limit(*scripts, mostSeconds);
        scripts->RunText(txt);
    } catch (const std::exception& error) {
        // Returns before AddCommand, so a text that failed isn't remembered.
        return Engine::Log::Exception(error);
    }
    AddCommand(txt);
}

void GMDebugWindow::OnDrawScrollableWindow() {
    if (!commands) InitCommands();
    if (Gui::Button("打开gm界面")) {
        if (Gui::openGmPanel) {
            Gui::openGmPanel();
            DebugerManager::Instance()->SetShowFullWindow(false);
        } else {
            Log::Error("There is no GM panel.");
        }
    }
    if (Gui::Button("强制消耗华为"))
        HuaWei::Store::ShareInstance().ToConsume(HuaWei::PriceType::Consumable, true);

    // In the order of the labels below, because ButtonRow tells the place of the pressed one.
    enum { run, next, previous, clear, clearHistory };
    switch (Gui::ButtonRow({"运行", "下一条", "上一条", "清屏", "清除记录"}, 0)) {
        case run:
            Run();
            break;
        case next:
            // Without a place in the history, Take(0) would jump to the oldest text.
            if (index >= 0) Take(index + 1);
            break;
        case previous:
            // With three texts and no place yet, repeated presses go to 2, 1 and 0; then Take
            // refuses -1.
            Take(index < 0 ? static_cast<int>(commands->size()) - 1 : index - 1);
            break;
        case clear:
            index = -1;
            txt.clear();
            break;
        case clearHistory:
            ClearHistory();
            break;
    }
    // Drawn after the buttons, so a text taken from the history shows in the same frame.
    Gui::TextArea("script", txt, {});
}

}  // namespace DAvevorizi
