/*
 * Keeps the newest log lines and draws them as a list with filters and a search, above the whole
 * text of the selected line. The listener puts lines into m_Arrived, and RefreshCount moves them
 * on to m_Logs, so the list does not change while it is being drawn by lines that come in
 * meanwhile. OnDraw goes from the controls to the list to the details, and each step relies on the
 * one before: the controls drop outdated search answers, the list settles the selection, and the
 * details show it.
 */
#include "debug/pages/console_window.h"

#include "debug/gui/controls.h"
#include "debug/pages/setting_manager.h"
#include "engine/base/text.h"
#include "engine/device/clipboard.h"

namespace DAvevorizi {
namespace {

using Engine::LogKind;

// DrawLines takes this height, and 10 more, off the list, and DrawSelected fills it, so both must
// use the same value.
constexpr float selectedHeight = 100, copyWidth = 68;

std::string TimeText(Engine::Clock::Time time) {
    auto milliseconds =
        std::chrono::duration_cast<std::chrono::milliseconds>(time.time_since_epoch()).count();
    // std::tm ends at whole seconds, so the last three digits come from the count since the epoch:
    // 1234567 ms leave 567.
    std::tm parts = Engine::Clock::Local(time);
    return Engine::Format("[{0:D2}:{1:D2}:{2:D2}.{3:D3}] ", parts.tm_hour, parts.tm_min, parts.tm_sec,
                          milliseconds % 1000);
}

}  // namespace

void AvoidStringTooLongErrorShowText(std::string_view text,
                                     const std::function<void(std::string piece)>& action) {
    constexpr std::size_t most = ConsoleWindow::MAX_LENGTH;
    // UTF-8 needs at least one byte for each UTF-16 unit, so a byte count within the limit proves
    // that the text fits, and the conversion is spared.
    if (text.size() <= most) return action(std::string(text));
    const std::u16string all = Engine::ToUtf16(text);
    // With 40000 units the pieces start at 0, 16282 and 32564, and the last one holds 7436. The
    // test for 0 makes sure that action is called at least once.
    for (std::size_t start = 0; start == 0 || start < all.size(); start += most)
        action(Engine::ToUtf8(std::u16string_view(all).substr(start, most)));
}

// A switch without a stored value is on. Both fields get the same value, so the next Save has
// nothing to write.
void ConsoleWindow::Switch::Load() { on = saved = SettingManager::GetBool(key, true); }

void ConsoleWindow::Switch::Save() {
    // exchange hands back the old saved value while it stores the new one, so a change is written
    // once, though this runs in each update.
    if (on != std::exchange(saved, on)) SettingManager::SetBool(key, on);
}

void ConsoleWindow::Initialize() {
    // The listener is the shared ArrivedLines and not the window, so a line logged by another
    // thread does not touch m_Logs.
    Engine::Log::AddListener({m_Arrived, &ArrivedLines::Add});
    for (Switch* one : {&m_LockScroll, &m_Info.filter, &m_Warning.filter, &m_Error.filter, &m_Fatal.filter})
        one->Load();
}

// The destructor calls this again after a group has shut the page down, so what is added here must
// bear a second call. The listener goes first, or lines could still come in after Clear.
void ConsoleWindow::Shutdown() {
    Engine::Log::RemoveListener({m_Arrived, &ArrivedLines::Add});
    Clear();
}

void ConsoleWindow::OnUpdate(float /*elapseSeconds*/, float /*realElapseSeconds*/) {
    // The toggles in DrawControls change only the field on; the settings hear of it here.
    for (Switch* one : {&m_LockScroll, &m_Info.filter, &m_Warning.filter, &m_Error.filter, &m_Fatal.filter})
        one->Save();
}

void ConsoleWindow::Clear() {
    // Lines still waiting must go too, or they would turn up at the next refresh. A selected line
    // lives on through its own pointer until DrawLines no longer meets it.
    m_Arrived->Take();
    m_Logs.clear();
}

void ConsoleWindow::TakeArrived() {
    // Lines are shared, so the selected one survives being dropped. With 300 lines held and 5
    // arriving, the 5 oldest go.
    for (LogNode& node : m_Arrived->Take()) m_Logs.push_back(std::make_shared<Line>(std::move(node)));
    while (m_Logs.size() > MaxLine) m_Logs.pop_front();
}

const ConsoleWindow::Kind* ConsoleWindow::KindOf(LogKind logType) const {
    switch (logType) {
        case LogKind::Info:
            return &m_Info;
        case LogKind::Warning:
            return &m_Warning;
        case LogKind::Error:
            return &m_Error;
        case LogKind::Exception:
            return &m_Fatal;
        // These lines belong to no kind: no counter includes them and no filter hides them, though
        // the keyword still can.
        case LogKind::Assert:
            break;
    }
    return nullptr;
}

Engine::Color ConsoleWindow::GetLogStringColor(LogKind logType) const {
    const Kind* kind = KindOf(logType);
    return kind ? kind->color : Engine::Color{};
}

void ConsoleWindow::RefreshCount() {
    TakeArrived();
    // Counted afresh each time, since Clear and the limit remove lines as well as arrivals adding
    // them.
    for (Kind* kind : {&m_Info, &m_Warning, &m_Error, &m_Fatal})
        kind->count = static_cast<int>(std::ranges::count_if(
            m_Logs, [&](const auto& line) { return KindOf(line->node.LogType) == kind; }));
}

void ConsoleWindow::OnDraw() {
    RefreshCount();
    Gui::Space(5);
    DrawControls();
    DrawLines();
    DrawSelected();
}

void ConsoleWindow::DrawControls() {
    if (Gui::Button("Clear All", {116, 35})) Clear();
    Gui::SameRow();
    Gui::Toggle("Lock Scroll", m_LockScroll.on);
    Gui::SameRow();
    Gui::FieldTitle("Search:", 70);
    Gui::TextField("keyword", m_KeyWord, 0);
    for (Kind* kind : {&m_Info, &m_Warning, &m_Error, &m_Fatal}) {
        if (kind != &m_Info) Gui::SameRow();
        // The part after ### stays the same while the count changes, as in "Info (3)###Info", so
        // the toggle keeps its identity from frame to frame.
        Gui::Toggle(Engine::Format("{0} ({1})###{0}", kind->caption, kind->count).c_str(), kind->filter.on);
    }
    // An answer in found holds for one keyword only, so a changed keyword empties them all and
    // IsShown searches again.
    if (m_KeyWord == m_LastKeyWord) return;
    m_LastKeyWord = m_KeyWord;
    for (const auto& line : m_Logs) line->found = std::nullopt;
}

void ConsoleWindow::DrawLines() {
    Gui::ScrollView lines(&m_Logs, {0, -selectedHeight - 10}, Gui::Rows::RunOn);
    bool selectedIsShown = false;
    for (const auto& line : m_Logs)
        if (IsShown(*line) && DrawLine(line)) selectedIsShown = true;
    // The selection ends when its line was clicked off, filtered out, not found by the keyword,
    // cleared or dropped as too old.
    if (!selectedIsShown && m_SelectedNode) Select(nullptr);
    if (m_LockScroll.on) lines.ToEnd();
}

bool ConsoleWindow::IsShown(Line& line) const {
    const Kind* kind = KindOf(line.node.LogType);
    if (kind && !kind->filter.on) return false;
    if (m_KeyWord.empty()) return true;
    if (!line.found) {
        // The time is searched as well, and the markup is left out, so the keyword is compared
        // with what the player reads. Both sides are lowered, so case does not matter.
        std::string text = TimeText(line.node.LogTime) + Gui::RichText(line.node.LogMessage, {}).Plain();
        line.found = Engine::ToLower(text).contains(Engine::ToLower(m_KeyWord));
    }
    return *line.found;
}

// Tells whether it is selected now. The line stays so as long as one of its pieces does.
bool ConsoleWindow::DrawLine(const std::shared_ptr<Line>& line) {
    // Cut once, at the first drawing. Choice uses the address of a piece as its identity, so the
    // vector must not grow afterwards. The rows are counted now, "a\nb" giving 2, because
    // IsInSight needs them before any rich text exists.
    if (line->pieces.empty())
        AvoidStringTooLongErrorShowText(line->node.LogMessage, [&](std::string piece) {
            auto rows = 1 + std::ranges::count(piece, '\n');
            line->pieces.push_back({std::move(piece), static_cast<float>(rows)});
        });
    const bool wasSelected = line == m_SelectedNode;
    bool isSelected = false;
    for (Piece& piece : line->pieces) {
        // A piece out of sight keeps the state of its line, so scrolling away does not end the
        // selection.
        bool on = wasSelected;
        if (Gui::IsInSight(piece.rows)) {
            if (!piece.shown)
                piece.shown.emplace(TimeText(line->node.LogTime) + piece.text,
                                    GetLogStringColor(line->node.LogType));
            if (Gui::Choice(&piece, *piece.shown, wasSelected)) on = !on;
        }
        isSelected = isSelected || on;
    }
    if (isSelected && !wasSelected) Select(line);
    return isSelected;
}

// Prepares the rich text once, so that DrawSelected need not build it in each frame. A null line
// just empties the details.
void ConsoleWindow::Select(const std::shared_ptr<Line>& line) {
    m_SelectedNode = line;
    m_SelectedMessage.clear();
    m_SelectedStack.clear();
    m_StackFromTop = true;
    if (!line) return;
    const LogNode& node = line->node;
    AvoidStringTooLongErrorShowText(node.LogMessage, [&](const std::string& piece) {
        m_SelectedMessage.emplace_back(piece, GetLogStringColor(node.LogType), Engine::FontStyle::Bold);
    });
    AvoidStringTooLongErrorShowText(node.StackTrack, [&](const std::string& piece) {
        m_SelectedStack.emplace_back(piece, Engine::Color{});
    });
}

void ConsoleWindow::DrawSelected() {
    Gui::ScrollView all(&m_SelectedNode, {0, selectedHeight});
    // The view has the same identity for each selection, so a new one is sent to the top; this
    // happens once, and the player can scroll freely after it.
    if (std::exchange(m_StackFromTop, false)) all.ToTop();
    if (!m_SelectedNode) return;
    const LogNode& node = m_SelectedNode->node;
    // Taken before the message is drawn, to keep room for the button: of 400 units the button
    // starts at 332 and the message gets 322.
    const float copyPlace = Gui::RoomLeft() - copyWidth;
    {
        Gui::Group message;
        for (auto& piece : m_SelectedMessage) piece.Draw(copyPlace - 10);
    }
    Gui::SameRow(copyPlace);
    if (Gui::Button("COPY", {copyWidth, 38}))
        Engine::Clipboard::SetText(node.LogMessage + "\n\n" + node.StackTrack);
    for (auto& piece : m_SelectedStack) piece.Draw();
}

}  // namespace DAvevorizi
