/*
 * Keeps the popup's list of bosses and the settings of the chosen one in step with the level's
 * bossLib. Show takes the current level and draws both halves; edits go straight into the shared
 * config objects, after which the parts that show them are redrawn where needed. The rows pass
 * their clicks on to this manager, which remembers the chosen row, and the input handlers write to
 * that row's config. Hide refreshes the board and the cells' boss setting before it closes,
 * because both show bosses from this library.
 */
#include "editor/panels/boss/boss_lib_manager.h"

#include "editor/panels/cells/terrain_setting_manager.h"
#include "editor/panels/shared/new_id.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

void BossLibObjectItem::OnEditButtonClickHandle() { BossLibManager::instance->OnEidtBossObject(*this); }
void BossLibObjectItem::OnRemoveButtonClickHandle() {
    BossLibManager::instance->OnRemoveBossObjectItem(*this);
}

void BossLibManager::OnCreated() {
    view->inputFieldDisplayName->onValueChanged.Add(
        {this, &BossLibManager::OnInputFieldDisplayNameValueChanged});
    view->inputFieldLife->onValueChanged.Add({this, &BossLibManager::OnInputFieldLifeValueChanged});
    Popup::OnCreated();
}

void BossLibManager::Show() {
    Open();
    m_LevelConfig = Manager::currentLevel;
    RefreshBossObjectList();
    RefreshSetting();
}

void BossLibManager::Hide() {
    LevelEditorManager::instance->RefreshBoss();
    TerrainSettingManager::instance->RefreshBossSetting();
    Close();
}

// --- The bosses ---

void BossLibManager::RefreshBossObjectList() {
    view->m_bossObjectList.Show(m_LevelConfig->bossInfoConfig->bossLib,
                                [](BossLibObjectItem& row, const auto& boss) { row.Init(boss); });
}

void BossLibManager::OnBttnAddBossClick() {
    TypeDic types;
    for (const BossTypeObjectConfig& type : Manager::bossTypeObjectConfigs)
        types.Add(std::to_string(type.id), type.display_name);
    TypeSelectManager::instance->Show(types, {this, &BossLibManager::OnAddBossTypeSelectedHandle});
}

void BossLibManager::OnAddBossTypeSelectedHandle(const std::string& key) {
    // The keys were made from catalogue ids by std::to_string in OnBttnAddBossClick, so they parse
    // back into numbers.
    const auto* type = Manager::GetBossTypeObjectConfigById(Engine::ParseNumber<int>(key).value());
    auto& bosses = m_LevelConfig->bossInfoConfig->bossLib;
    auto boss = std::make_shared<BossLibObjectConfig>();
    // The id is worked out from the bosses already listed, so this comes before the push.
    boss->id = NewIdFor(bosses);
    boss->name = type->display_name;
    boss->type = type->type;
    boss->bossTypeId = type->id;
    bosses.push_back(boss);
    RefreshBossObjectList();
    // The boss was pushed last, so its row is the last one; this chooses it and opens its
    // settings.
    OnEidtBossObject(*view->m_bossObjectList.rows.back());
}

void BossLibManager::OnRemoveBossObjectItem(const BossLibObjectItem& row) {
    // A copy of the pointer, not a reference: the boss must outlive its place in bossLib, as its
    // id is needed after the erase.
    const auto boss = row.config;
    std::erase(m_LevelConfig->bossInfoConfig->bossLib, boss);
    // Bosses placed on the board refer to the library by id, so those places have to go along with
    // the entry.
    m_LevelConfig->ForgetBoss(boss->id);
    RefreshBossObjectList();
    // The redraw may have taken the chosen row with it; the setting panel is then hidden.
    RefreshSetting();
}

// --- The one that was chosen ---

void BossLibManager::OnEidtBossObject(BossLibObjectItem& row) {
    // Cancelled before the new row lights up, so choosing the same row again leaves it lit.
    if (m_SelectedBossObjectItem) m_SelectedBossObjectItem->CancelHighLight();
    m_SelectedBossObjectItem = row;
    row.HighLight();
    RefreshSetting();
}

void BossLibManager::RefreshSetting() {
    view->settingPanel->SetActive(static_cast<bool>(m_SelectedBossObjectItem));
    if (!m_SelectedBossObjectItem) return;
    const BossLibObjectConfig& boss = *m_SelectedBossObjectItem->config;
    // Set silently so that showing a boss isn't taken for typing: the handler would turn a missing
    // name into an empty one.
    view->inputFieldDisplayName->SetTextSilently(boss.name.value_or(""));
    view->inputFieldLife->SetTextSilently(std::to_string(boss.life));
    RefreshSkillTriggerEventList();
}

// Needs a chosen row. The field lies inside the setting panel, which RefreshSetting hides while
// there is none.
void BossLibManager::OnInputFieldDisplayNameValueChanged(const std::string& text) {
    m_SelectedBossObjectItem->config->name = text;
    m_SelectedBossObjectItem->Refresh();
}

void BossLibManager::OnInputFieldLifeValueChanged(const std::string& text) {
    int& life = m_SelectedBossObjectItem->config->life;
    // Text that is no number keeps the last good value: "90" and then "many" leaves 90.
    life = Engine::ParseNumber<int>(text).value_or(life);
}

void BossLibManager::RefreshSkillTriggerEventList() {
    view->m_bossSkillTriggerObjectList.Show(m_SelectedBossObjectItem->config->skillEventList,
                                            [this](BossSkillEventObjectItem& row, const auto& event) {
                                                row.Init(event,
                                                         {this, &BossLibManager::OnSkillTriggerEventRemove});
                                            });
}

void BossLibManager::OnBttnAddTriggerEventClick() {
    // The blank event gets its type when its row is drawn, because the row's Init stores the type
    // that the dropdown settles on.
    m_SelectedBossObjectItem->config->skillEventList.push_back(std::make_shared<BossSkillEventConfig>());
    RefreshSkillTriggerEventList();
}

void BossLibManager::OnSkillTriggerEventRemove(const BossSkillEventObjectItem& row) {
    // Matches the pointer and not the contents, so another event with equal values stays.
    std::erase(m_SelectedBossObjectItem->config->skillEventList, row.config());
    RefreshSkillTriggerEventList();
}

}  // namespace LevelEditor
