#pragma once

#include <optional>
#include <string>
#include <vector>

#include "debug/pages/scrollable_debugger_window_base.h"

namespace DAvevorizi {

// Tools for those who change a running game: the panel of the game masters, and a console in which scripts
// are typed and tried. It remembers each text that ran.
class GMDebugWindow final : public ScrollableDebuggerWindowBase {
public:
    static constexpr float mostSeconds = 5;  // That a script may run; the game stands still meanwhile.

protected:
    void OnDrawScrollableWindow() override;

private:
    void InitCommands();
    void Run();
    void AddCommand(const std::string& command);
    void Take(int place);  // A text of the history.
    void ClearHistory();

    std::optional<std::vector<std::string>> commands;  // The oldest first. Read when the page is first seen.
    std::string txt;
    int index = -1;  // Of the text that was taken from the history last.
    const char* const saveKey = "__LuaCommands";
};

}  // namespace DAvevorizi
