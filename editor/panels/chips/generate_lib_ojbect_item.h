/*
 * Declares the row for one chip of a generate library. Init sets both the config that the handlers
 * write to and the parent that the delete button calls, so it must run before either is used.
 */
#pragma once

#include "editor/panels/shared/type_choice.h"
#include "engine/scene/view.h"
#include "engine/ui/input_field.h"

namespace LevelEditor {

// Declared only, since the header of that class includes this one and the two would otherwise
// include each other.
class GenerateLibItem;

// One of the chips in a generate library: when it comes, and how many of it.
class GenerateLibOjbectItem : public Engine::Component {
public:
    void Init(const std::shared_ptr<GenerateObjectConfig>& config, GenerateLibItem& parent);

    static void Operations(auto& list) {
        list("OnDeleteButtonClickHandle", &GenerateLibOjbectItem::OnDeleteButtonClickHandle);
    }
    void OnCreated() override;

private:
    void OnTypeDropdownHandle(int);
    // Both conditions are stored just as typed, without parsing, whereas the count takes only text
    // that is a number.
    void OnConditionHandle(const std::string& text) { m_ObjectConfig->cond = text; }
    void OnCondition2Handle(const std::string& text) { m_ObjectConfig->cond2 = text; }
    void OnCountEndEditHandle(const std::string& text);
    void OnDeleteButtonClickHandle();
    void FitCondition();

    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<Engine::Label> titleText = row.Need("Title");
        TypeChoice typeDropdown{row.Need("Type"), LevelEditorDataManager::generateTypeConfigs};
        Engine::Ref<Engine::InputField> conditionInput = row.Need("Condition");
        Engine::Ref<Engine::InputField> conditionInput2 = row.Need("Condition2");
        Engine::Ref<Engine::InputField> maxCountInput = row.Need("Count");
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<GenerateObjectConfig> m_ObjectConfig;
    Engine::Ref<GenerateLibItem> m_Parent;
};

}  // namespace LevelEditor
