#pragma once

#include "editor/level/level_config.h"
#include "editor/panels/shared/type_choice.h"
#include "engine/scene/view.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// One of the level's goals: what to collect or to clean, and how much of it.
class LevelTargetItem : public Engine::Component {
public:
    const std::shared_ptr<LevelTargetConfig>& config() const { return m_Config; }
    void SetConfig(const std::shared_ptr<LevelTargetConfig>& config);

    static void SetObject(LevelTargetConfig& target, const LevelTargetObjectConfig& object);

    static void Operations(auto& list) { list("OnDeleteClick", &LevelTargetItem::OnDeleteClick); }
    void OnCreated() override;
    void OnFrame(float step) override;

private:
    void OnTypeDropdownValueChanged(int);
    void OnObjectDropdownValueChanged(int);
    void OnCountInputValueChanged(const std::string& text);
    void OnGenerateToogleValueChange(bool on) { m_Config->arriveNoGenerate = on; }
    void OnDeleteClick();

    void CheckAndCalcCleanTargetCount();
    void SetCount(int count);
    int CountOnBoard() const;

    struct Parts {
        Engine::SceneObject& row;
        TypeChoice typeDropdown{row.Need("Type"), LevelEditorDataManager::targetTypeConfigs};
        TypeChoice objectDropdown{row.Need("Object"), Objects()};
        Engine::Ref<Engine::InputField> countInput = row.Need("Count");
        Engine::Ref<Engine::Toggle> generateToggle = row.Need("NoGenerate");

        static LevelEditorDataManager::TypeList Objects();
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<LevelTargetConfig> m_Config;
    int m_CountOnBoard = 0;       // Of what is to be cleaned, in the last frame.
    bool m_FollowsBoard = false;  // Until the designer wants another count.
};

}  // namespace LevelEditor
