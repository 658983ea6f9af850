/*
 * Declares the row for one event that triggers a boss's skill. The row edits its config itself but
 * doesn't own the list it stands in, so removal goes out through the callback given to Init, and
 * the receiver finds the event again through config().
 */
#pragma once

#include "editor/level/boss_info_config.h"
#include "editor/panels/shared/type_choice.h"
#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"

namespace LevelEditor {

// One of the events that make a boss use a skill.
class BossSkillEventObjectItem : public Engine::Component {
public:
    using Callback = Engine::Delegate<void(BossSkillEventObjectItem&)>;

    // A type that the catalogue hasn't becomes its first one.
    void Init(const std::shared_ptr<BossSkillEventConfig>& config, const Callback& onRemoveCallBack);
    // The very pointer that the boss's list holds, so that the list can be searched by identity.
    const std::shared_ptr<BossSkillEventConfig>& config() const { return m_Config; }

    static void Operations(auto& list) {
        list("OnBttnSelectSkillClick", &BossSkillEventObjectItem::OnBttnSelectSkillClick);
        list("OnBttnRemoveClick", &BossSkillEventObjectItem::OnBttnRemoveClick);
    }
    void OnCreated() override;

private:
    // The argument isn't used: what gets stored is the catalogue's id, which the dropdown wrapper
    // supplies.
    void OnDropdownTypeValueChange(int) { m_Config->eventTypeId = view->dropdownType.Id(); }
    void OnInputFieldConditionValueChanged(const std::string& text);
    void OnBttnSelectSkillClick();
    void OnSkillSelectedHandle(const std::string& key);
    // The receiver redraws the list and this row may go with it, so nothing should follow the
    // call.
    void OnBttnRemoveClick() { m_OnRemoveCallBack(*this); }
    void SetSelectSkillButtonText2SkillName();

    struct Parts {
        // Declared first because the members below look up their parts through it.
        Engine::SceneObject& row;
        TypeChoice dropdownType{row.Need("Type"), LevelEditorDataManager::bossSkillTriggerEventType};
        Engine::Ref<Engine::InputField> inputFieldCondition = row.Need("Condition");
        Engine::Ref<Engine::Label> skillName = row.Need("Skill/Text");
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<BossSkillEventConfig> m_Config;
    Callback m_OnRemoveCallBack;
};

}  // namespace LevelEditor
