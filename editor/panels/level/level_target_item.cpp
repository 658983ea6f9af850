/*
 * Edits one goal of the level in its row and keeps the amount for a cleaning goal in step with the
 * board. SetConfig ties the row to a goal record shared with the level, and the handlers write
 * into that record. Each frame the board is counted anew, and the goal takes over a changed count
 * as long as its own was equal to the board's. Typing a different number ends this, and typing the
 * board's number starts it again.
 */
#include "editor/panels/level/level_target_item.h"

#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/level/level_base_setting_manager.h"
#include "engine/base/log.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

// Builds the pairs of id and name that the object dropdown offers, in the catalogue's order.
Manager::TypeList LevelTargetItem::Parts::Objects() {
    Manager::TypeList objects;
    for (const LevelTargetObjectConfig& object : Manager::targetObjectConfigs)
        objects.push_back({object.id, object.display_name});
    return objects;
}

void LevelTargetItem::OnCreated() {
    view->typeDropdown->onValueChanged.Add({this, &LevelTargetItem::OnTypeDropdownValueChanged});
    view->objectDropdown->onValueChanged.Add({this, &LevelTargetItem::OnObjectDropdownValueChanged});
    view->countInput->onValueChanged.Add({this, &LevelTargetItem::OnCountInputValueChanged});
    // Runs the stored count through SetCount once typing is over. This replaces unreadable text
    // and decides whether the goal goes on following the board.
    view->countInput->onEndEdit.Add([this](const std::string&) { SetCount(m_Config->count); });
    view->generateToggle->onValueChanged.Add({this, &LevelTargetItem::OnGenerateToogleValueChange});
}

// Takes what the goal says of its type and object anew from the catalogues, if they have them.
void LevelTargetItem::SetConfig(const std::shared_ptr<LevelTargetConfig>& config) {
    m_Config = config;
    view->typeDropdown.Show(config->type);
    if (view->typeDropdown->Value() > 0)
        config->type_name = Manager::GetTargetTypeConfigById(config->type)->displayName;
    view->objectDropdown.Show(config->id);
    if (view->objectDropdown->Value() > 0)
        SetObject(*config, *Manager::GetLevelTargetObjectConfigById(config->id));
    if (view->objectDropdown->Value() < 0 && config->display_name)
        view->objectDropdown->ShowOther(*config->display_name);
    view->generateToggle->SetIsOnSilently(config->arriveNoGenerate);
    // Has to come before SetCount, which compares the goal's count with this one. A goal of 7 with
    // 7 on the board follows it, a goal of 3 doesn't.
    m_CountOnBoard = CountOnBoard();
    SetCount(config->count);
}

void LevelTargetItem::OnTypeDropdownValueChanged(int) {
    m_Config->type = view->typeDropdown.Id();
    // The id comes from a dropdown built from targetTypeConfigs. The lookup has to find it, since
    // its result is used without a test.
    m_Config->type_name = Manager::GetTargetTypeConfigById(m_Config->type)->displayName;
    CheckAndCalcCleanTargetCount();
}

void LevelTargetItem::OnObjectDropdownValueChanged(int) {
    SetObject(*m_Config, *Manager::GetLevelTargetObjectConfigById(view->objectDropdown.Id()));
    CheckAndCalcCleanTargetCount();
}

// Copies all that a goal says of its object, so that id, tags, resource and name can't drift
// apart. Count and type stay.
void LevelTargetItem::SetObject(LevelTargetConfig& target, const LevelTargetObjectConfig& object) {
    target.id = object.id;
    target.tags = object.tags;
    target.resource = object.resource;
    target.display_name = object.display_name;
}

void LevelTargetItem::OnCountInputValueChanged(const std::string& text) {
    // Leaves the text and m_FollowsBoard alone, because typing "30" passes through "3" first.
    m_Config->count = Engine::ParseNumber<int>(text).value_or(m_Config->count);
}

// The row's own m_Config keeps the goal alive while the level's list drops it.
void LevelTargetItem::OnDeleteClick() { LevelBaseSettingManager::instance->RemoveLevelTarget(*this); }

// The board changes in many places.
void LevelTargetItem::OnFrame(float) {
    // The row needs its goal before its first frame, as m_Config isn't tested. Goals of other
    // types never follow the board.
    if (m_Config->type != static_cast<int>(TargetType::Clean)) return;
    const int count = CountOnBoard();
    // The exchange stands first so that the last count is renewed even when the goal doesn't
    // follow.
    if (std::exchange(m_CountOnBoard, count) != count && m_FollowsBoard) SetCount(count);
}

void LevelTargetItem::CheckAndCalcCleanTargetCount() {
    if (m_Config->type != static_cast<int>(TargetType::Clean)) return;
    Engine::Log::Info("Count what is to be cleaned");
    m_CountOnBoard = CountOnBoard();
    // A new type or object makes a typed count meaningless, so the board's count replaces it and
    // the goal follows again.
    SetCount(m_CountOnBoard);
}

void LevelTargetItem::SetCount(int count) {
    m_Config->count = count;
    m_FollowsBoard = count == m_CountOnBoard;
    view->countInput->SetTextSilently(std::to_string(count));
}

int LevelTargetItem::CountOnBoard() const {
    // Without a "type" tag nothing on the board can match, and the count is 0.
    const std::string* type = m_Config->tags ? m_Config->tags->Find("type") : nullptr;
    if (!type) return 0;
    std::ptrdiff_t count = 0;
    // Cells that are inactive or have no p are passed over. In the others each matching part
    // counts, so a cell with one below and one above adds 2.
    for (const auto& [coord, cell] : LevelEditorManager::instance->TerrainItems())
        if (cell->isActive() && cell->config()->p)
            for (const auto* parts : {&cell->config()->p->lowers, &cell->config()->p->uppers})
                count += std::ranges::count(*parts, *type, [](const auto& part) { return part->type; });
    return static_cast<int>(count);
}

}  // namespace LevelEditor
