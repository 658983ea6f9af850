#pragma once

#include <functional>
#include <optional>

#include "debug/gui/rich_text.h"
#include "debug/pages/debugger_window.h"
#include "debug/pages/log_node.h"

namespace DAvevorizi {

// The last lines of the log, of all threads, from the moment at which it has its place. The player chooses
// which kinds are shown and what they must contain; a click on a line shows all of it.
class ConsoleWindow final : public IDebuggerWindow {
public:
    static constexpr std::size_t MaxLine = 300;
    static constexpr std::size_t MAX_LENGTH = 16282;  // Of what is drawn as one, in UTF-16 units.

    ~ConsoleWindow() override { Shutdown(); }
    void Initialize() override;
    void Shutdown() override;
    void OnUpdate(float elapseSeconds, float realElapseSeconds) override;
    void OnDraw() override;

    // As they were at the last RefreshCount, whatever is shown.
    int InfoCount() const { return m_Info.count; }
    int WarningCount() const { return m_Warning.count; }
    int ErrorCount() const { return m_Error.count; }
    int FatalCount() const { return m_Fatal.count; }
    void RefreshCount();
    Engine::Color GetLogStringColor(Engine::LogKind logType) const;

    void Clear();

private:
    // What can be switched off, and is remembered for the next run.
    struct Switch {
        const char* key;
        bool on = true, saved = true;

        void Load();
        void Save();
    };
    struct Kind {
        const char* caption;
        Switch filter;
        Engine::Color color;
        int count = 0;
    };
    // A line is drawn in pieces, since it may be of any length. None of them is read before it is seen.
    struct Piece {
        std::string text;
        float rows;
        std::optional<Gui::RichText> shown;
    };
    struct Line {
        LogNode node;
        std::vector<Piece> pieces;
        std::optional<bool> found;  // By the keyword.
    };

    const Kind* KindOf(Engine::LogKind logType) const;
    void TakeArrived();
    void DrawControls();
    void DrawLines();
    void DrawSelected();
    bool IsShown(Line& line) const;
    bool DrawLine(const std::shared_ptr<Line>& line);
    void Select(const std::shared_ptr<Line>& line);

    std::shared_ptr<ArrivedLines> m_Arrived = std::make_shared<ArrivedLines>(MaxLine);
    std::deque<std::shared_ptr<Line>> m_Logs;
    Switch m_LockScroll{"Debugger.Console.LockScroll"};
    Kind m_Info{"Info", {"Debugger.Console.InfoFilter"}, {1, 1, 1, 1}};
    Kind m_Warning{"Warning", {"Debugger.Console.WarningFilter"}, {1, 235 / 255.0f, 4 / 255.0f, 1}};
    Kind m_Error{"Error", {"Debugger.Console.ErrorFilter"}, {1, 0, 0, 1}};
    Kind m_Fatal{"Fatal", {"Debugger.Console.FatalFilter"}, {178 / 255.0f, 51 / 255.0f, 51 / 255.0f, 1}};
    std::string m_KeyWord, m_LastKeyWord;

    std::shared_ptr<Line> m_SelectedNode;
    std::vector<Gui::RichText> m_SelectedMessage, m_SelectedStack;
    bool m_StackFromTop = false;
};

// The text in pieces of at most ConsoleWindow::MAX_LENGTH; an empty one is one piece.
void AvoidStringTooLongErrorShowText(std::string_view text,
                                     const std::function<void(std::string piece)>& action);

}  // namespace DAvevorizi
