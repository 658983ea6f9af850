/*
 * Declares the row that edits one boss skill. Its widgets fall into two halves, the entity with
 * its properties and the location with its random part, and the private Show and Refresh methods
 * redraw one half or both from m_Config. Handlers write into that same config, so the level's
 * skillLib sees each change at once and there is no separate step to apply them.
 */
#pragma once

#include "editor/level/boss_info_config.h"
#include "editor/panels/shared/property_list.h"
#include "editor/panels/shared/type_choice.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// One of the skills of the level's bosses.
class BossSkillObjectItem : public Engine::Component {
public:
    void Init(const std::shared_ptr<BossSkillConfig>& skill);  // Changes nothing of it.
    // BossSkillEditManager uses this pointer to find the skill that has to be erased from
    // skillLib.
    const std::shared_ptr<BossSkillConfig>& skillConfig() const { return m_Config; }

    static void Operations(auto& list) {
        using This = BossSkillObjectItem;
        list("OnBttnSelectEntityClick", &This::OnBttnSelectEntityClick);
        list("OnBttnSelectLocationClick", &This::OnBttnSelectLocationClick);
        // Works as a pair with the pointer-up entry below: one lights the skill's cells and the
        // other puts them out.
        list("OnBttnShowLocationPointerDown", &This::OnBttnShowLocationPointerDown);
        list("OnBttnShowLocationPointerUp", &This::OnBttnShowLocationPointerUp);
        list("OnBttnRemoveClick", &This::OnBttnRemoveClick);
    }

private:
    void Refresh();
    void ShowEntity();
    void RefreshLocationTypeContainer();
    // Null if the current entity type has no catalogue; ShowEntity copes with that.
    const UIInfoConfig* GetUIInfoConfig(const std::string& name) const;

    // Nothing is redrawn, as the field already shows the text. Typing and then clearing a name
    // leaves an empty one, which differs from never having had any.
    void OnInputFieldNameValueChanged(const std::string& text) { m_Config->displayName = text; }
    void OnDropdownEntityTypeValueChanged(int);
    void OnBttnSelectEntityClick();
    void OnEntitySelectedHandle(const std::string& name);
    void OnEntityPropertyUpdate(PropertyItem& item);
    void OnDropdownLocationTypeValueChanged(int);
    void OnInputFieldRandomCountValueChanged(const std::string& text);
    void OnToggleAvoidPropValueChanged(bool isOn) { m_Config->locationConfig->avoidProp = isOn; }
    void OnBttnSelectLocationClick();
    void OnBttnShowLocationPointerDown();
    void OnBttnShowLocationPointerUp();
    void OnBttnRemoveClick();

    struct Parts {
        // Must come before the other members, whose initialisers search below it.
        Engine::SceneObject& row;
        Engine::Ref<Engine::InputField> inputFieldName = row.Need("Name");
        TypeChoice dropdownEntityType{row.Need("EntityType"), LevelEditorDataManager::bossSkillEntityType};
        Engine::Ref<Engine::Label> entityName = row.Need("Entity/Text");
        PropertyList m_EntityPropertyItems{row.Need<Engine::LayoutRect>("Properties/Viewport/Content"),
                                           PropertyKinds::ChoicesAndNumbers};
        TypeChoice dropdownLocationType{row.Need("LocationType"),
                                        LevelEditorDataManager::bossSkillLocationType};
        // Holds the count field, so hiding this object hides the count as well. The AvoidProp
        // toggle lies outside it and stays visible for every location type.
        Engine::Ref<Engine::SceneObject> randomLocationContainer = row.Child("Random");
        Engine::Ref<Engine::InputField> inputFieldRandomCount = row.Need("Random/Count");
        Engine::Ref<Engine::Toggle> toggleAvoidProp = row.Need("AvoidProp");
    };
    Engine::View<Parts> view{*this};
    // Shared with the level's skillLib and set by Init, which has to run before the handlers can
    // work.
    std::shared_ptr<BossSkillConfig> m_Config;
};

}  // namespace LevelEditor
