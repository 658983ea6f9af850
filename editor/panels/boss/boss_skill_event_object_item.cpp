/*
 * Ties one row to one skill event of a boss. Init stores the config and fills the widgets from it;
 * from then on the handlers write each change straight into that shared config. The skill is kept
 * as an id, and its name is looked up in the current level's skillLib whenever the button has to
 * show it.
 */
#include "editor/panels/boss/boss_skill_event_object_item.h"

#include "editor/panels/shared/type_select_manager.h"
#include "engine/base/log.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

void BossSkillEventObjectItem::OnCreated() {
    view->dropdownType->onValueChanged.Add({this, &BossSkillEventObjectItem::OnDropdownTypeValueChange});
    view->inputFieldCondition->onValueChanged.Add(
        {this, &BossSkillEventObjectItem::OnInputFieldConditionValueChanged});
}

void BossSkillEventObjectItem::Init(const std::shared_ptr<BossSkillEventConfig>& config,
                                    const Callback& onRemoveCallBack) {
    m_Config = config;
    m_OnRemoveCallBack = onRemoveCallBack;
    // Written back because an unknown type is replaced by one from the catalogue, and the config
    // must agree with what the row shows.
    config->eventTypeId = view->dropdownType.ShowKnown(config->eventTypeId);
    view->inputFieldCondition->SetTextSilently(std::to_string(config->eventCondition));
    SetSelectSkillButtonText2SkillName();
}

void BossSkillEventObjectItem::SetSelectSkillButtonText2SkillName() {
    const auto& skills = Manager::currentLevel->bossInfoConfig->skillLib;
    // Searches from the end, so if two skills shared an id the later one would give the name.
    auto skill = std::ranges::find(skills.rbegin(), skills.rend(), m_Config->skillId,
                                   [](const auto& known) { return known->id; });
    // No skill has this id, for instance in a new event; the button keeps the text it had.
    if (skill == skills.rend()) return Engine::Log::Warning("No Set Skill");
    view->skillName->SetText((*skill)->displayName.value_or(""));
}

void BossSkillEventObjectItem::OnInputFieldConditionValueChanged(const std::string& text) {
    m_Config->eventCondition = Engine::ParseNumber<int>(text).value_or(m_Config->eventCondition);
}

void BossSkillEventObjectItem::OnBttnSelectSkillClick() {
    TypeDic skills;
    for (const auto& skill : Manager::currentLevel->bossInfoConfig->skillLib)
        skills.Add(std::to_string(skill->id), skill->displayName.value_or(""));
    TypeSelectManager::instance->Show(skills, {this, &BossSkillEventObjectItem::OnSkillSelectedHandle});
}

void BossSkillEventObjectItem::OnSkillSelectedHandle(const std::string& key) {
    m_Config->skillId = Engine::ParseNumber<int>(key).value();
    SetSelectSkillButtonText2SkillName();
}

}  // namespace LevelEditor
