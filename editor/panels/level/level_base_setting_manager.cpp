/*
 * Shows the settings of the current level and writes each edit straight back into it. Refresh
 * fills the controls from the level, and the handlers bound in OnCreated carry changes the other
 * way. Size is the exception: the sliders just raise a flag, and OnFrame resizes the level and
 * redraws the board once both are released. Goals and bosses are changed in the level first, then
 * their part of the panel is shown anew.
 */
#include "editor/panels/level/level_base_setting_manager.h"

#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/boss/boss_lib_manager.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

// Looks up the current level at each call, so a handler writes to the level that is open now. One
// has to be open, since the pointer isn't tested.
LevelConfig& Level() { return *Manager::currentLevel; }

void SetWeight(int& weight, const std::string& text) {
    // Numbers are held to 0 to 100, so "-5" gives 0 and "250" gives 100. Text that is no number
    // changes nothing.
    if (auto number = Engine::ParseNumber<int>(text)) weight = std::clamp(*number, 0, 100);
}

// No level shrinks because it is shown.
void ShowSize(Engine::Slider& slider, int size, Engine::Vector2 usualLimits) {
    const auto value = static_cast<float>(size);
    // The limits widen before the value is set. With usual limits of 1 to 12, a size of 15 raises
    // the upper one to 15, and a later level of size 7 brings it back to 12.
    slider.SetLeast(std::min(usualLimits.x, value));
    slider.SetMost(std::max(usualLimits.y, value));
    slider.SetValue(value);
}

}  // namespace

void LevelBaseSettingManager::OnCreated() {
    using This = LevelBaseSettingManager;
    Panel::OnCreated();
    m_levelBgs = Manager::GetUIInfoConfigNameList(Manager::LEVEL_BG_CONFIG);
    view->levelBgDropdown->SetOptions(Manager::GetUIInfoConfigDisplayNameList(Manager::LEVEL_BG_CONFIG));

    // Read before the first ShowSize, which moves the sliders' limits. Later on they may already
    // be widened for one large level.
    m_UsualSizes = {view->rowSlider->Least(), view->rowSlider->Most()};
    view->rowSlider->onValueChanged.Add({this, &This::OnRowValueChanged});
    view->colSlider->onValueChanged.Add({this, &This::OnColValueChanged});
    view->chargeCoeInput->onValueChanged.Add({this, &This::OnChargeCoeValueChanged});
    view->limitationDropdown->onValueChanged.Add({this, &This::OnLimitationDropdownValueChanged});
    view->limitationInput->onValueChanged.Add({this, &This::OnLimitationInputValueChanged});
    view->levelBgDropdown->onValueChanged.Add({this, &This::OnLevelBgChanged});
    // The weights wait for the end of the edit, while the charge and limit fields above write with
    // each change of the text.
    view->levelWeightMLInput->onEndEdit.Add({this, &This::OnLevelWeightMLInputValueChanged});
    view->levelWeightTWInput->onEndEdit.Add({this, &This::OnLevelWeightTWInputValueChanged});
    view->bossActiveToggle->onValueChanged.Add({this, &This::OnBossActiveToggleValueChange});
    // Added after the weight handlers, so that ShowNumbers finds the clamped weight already stored
    // when it rewrites the field.
    for (const auto& field :
         {view->chargeCoeInput, view->limitationInput, view->levelWeightMLInput, view->levelWeightTWInput})
        field->onEndEdit.Add([this](const std::string&) { ShowNumbers(); });
}

void LevelBaseSettingManager::Refresh() {
    LevelConfig& level = Level();
    ShowDifficulty();
    ShowNumbers();
    ShowSize(*view->rowSlider, level.h, m_UsualSizes);
    ShowSize(*view->colSlider, level.w, m_UsualSizes);
    // Whatever the sliders reported while they were being filled is no wish of the designer, so
    // the flag is cleared after both are set.
    m_SizeChanged = false;
    view->limitationDropdown.Show(level.limit);
    // Showing a level without a background does change it: it gets the first one of the catalogue,
    // if there is one.
    if (level.bg.empty() && !m_levelBgs.empty()) level.bg = m_levelBgs.front();
    ShowValue(*view->levelBgDropdown, m_levelBgs, level.bg);
    RefreshLevelTarget();
    RefreshBoss();
}

// Also in place of what somebody typed and the level can't take.
void LevelBaseSettingManager::ShowNumbers() {
    const LevelConfig& level = Level();
    // The four fields are set silently, so that showing a number doesn't run the handlers that
    // write it.
    view->chargeCoeInput->SetTextSilently(Engine::Format("{0}", level.chargeCoe));
    view->limitationInput->SetTextSilently(std::to_string(level.limitCount));
    view->levelWeightMLInput->SetTextSilently(std::to_string(level.wtML));
    view->levelWeightTWInput->SetTextSilently(std::to_string(level.wtTW));
}

// The board follows once the mouse lets go of the sliders.
void LevelBaseSettingManager::OnFrame(float) {
    // Shrinking a level at each step of a drag would pass through sizes that the designer doesn't
    // want, so the flag stays up until neither slider is held.
    if (!m_SizeChanged || view->rowSlider->IsPressed() || view->colSlider->IsPressed()) return;
    m_SizeChanged = false;
    const int h = static_cast<int>(view->rowSlider->Value()), w = static_cast<int>(view->colSlider->Value());
    // A drag that ends where it began leaves level and board alone.
    if (h == Level().h && w == Level().w) return;
    // Resize takes the width first. It has to come before the board's refreshes, which draw from
    // the resized level.
    Level().Resize(w, h);
    LevelEditorManager& board = *LevelEditorManager::instance;
    board.RefreshTerrain();
    board.RefreshBigBlock();
    board.RefreshCover();
    board.RefreshSeparator();
    board.RefreshBoss();
}

void LevelBaseSettingManager::OnChargeCoeValueChanged(const std::string& text) {
    auto number = Engine::ParseNumber<float>(text);
    // Infinity and NaN can be read as a float, yet are no usable factor, so they are dropped like
    // text that is no number.
    if (number && std::isfinite(*number)) Level().chargeCoe = *number;
}

void LevelBaseSettingManager::OnLimitationDropdownValueChanged(int) {
    Level().limit = view->limitationDropdown.Id();
}

void LevelBaseSettingManager::OnLimitationInputValueChanged(const std::string& text) {
    // There is no range here, so "-7" is stored as it is.
    Level().limitCount = Engine::ParseNumber<int>(text).value_or(Level().limitCount);
}

void LevelBaseSettingManager::OnSelectDifficultyClick() {
    TypeSelectManager::instance->Show(Manager::difficultyTypeDic,
                                      {this, &LevelBaseSettingManager::OnSelectedDifficultyHandle});
}

void LevelBaseSettingManager::OnSelectedDifficultyHandle(const std::string& key) {
    // The keys of difficultyTypeDic have to be numbers, since value() has no fallback for other
    // text.
    Level().difficulty = Engine::ParseNumber<int>(key).value();
    ShowDifficulty();
}

void LevelBaseSettingManager::ShowDifficulty() {
    const int id = Level().difficulty;
    const UITypeConfig* type = Manager::GetDifficultyTypeConfigById(id);
    // A difficulty that the catalogue lacks is shown by its bare number.
    view->difficultyText->SetText(type ? type->displayName : std::to_string(id));
}

void LevelBaseSettingManager::OnLevelBgChanged(int place) {
    // The place counts in m_levelBgs, so the names and the display names given to the dropdown
    // must have the same order.
    Level().bg = m_levelBgs.at(static_cast<std::size_t>(place));
}

void LevelBaseSettingManager::OnLevelWeightMLInputValueChanged(const std::string& text) {
    SetWeight(Level().wtML, text);
}

void LevelBaseSettingManager::OnLevelWeightTWInputValueChanged(const std::string& text) {
    SetWeight(Level().wtTW, text);
}

// --- Goals ---

void LevelBaseSettingManager::RefreshLevelTarget() {
    // Hands each goal to a row. SetConfig may also renew a goal's texts from the catalogues and
    // recounts the board for it.
    view->m_LevelTargets.Show(Level().targets,
                              [](LevelTargetItem& row, const auto& target) { row.SetConfig(target); });
}

// Starts a goal as collecting one of the object with id 1. If a catalogue lacks the type or the
// object, the fields it would fill keep their defaults.
void LevelBaseSettingManager::AddLevelTarget() {
    auto target = std::make_shared<LevelTargetConfig>();
    target->type = static_cast<int>(TargetType::Collect);
    if (auto type = Manager::GetTargetTypeConfigById(target->type)) target->type_name = type->displayName;
    if (auto object = Manager::GetLevelTargetObjectConfigById(1))
        LevelTargetItem::SetObject(*target, *object);
    target->count = 1;
    Level().targets.push_back(target);
    RefreshLevelTarget();
}

void LevelBaseSettingManager::RemoveLevelTarget(const LevelTargetItem& row) {
    // Compares pointers, so of two goals with equal contents just the one belonging to this row
    // goes.
    std::erase(Level().targets, row.config());
    RefreshLevelTarget();
}

// --- Bosses ---

void LevelBaseSettingManager::RefreshBoss() {
    view->bossActiveToggle->SetIsOnSilently(Level().bossInfoConfig->hasBoss);
    // The buttons for editing bosses and skills show only while the level has a boss.
    view->bossButtons->SetActive(Level().bossInfoConfig->hasBoss);
}

void LevelBaseSettingManager::OnBossActiveToggleValueChange(bool isOn) {
    // The level switches first, because the board and this panel both read the outcome from it.
    Level().SwitchBosses(isOn);
    LevelEditorManager::instance->RefreshBoss();
    RefreshBoss();
}

void LevelBaseSettingManager::OnBttnEditBossClick() { BossLibManager::instance->Show(); }
void LevelBaseSettingManager::OnBttnEditSkillClick() {
    LevelEditorManager::instance->ShowBossSkillEditPanel();
}

}  // namespace LevelEditor
