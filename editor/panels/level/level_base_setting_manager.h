/*
 * Holds the controls for the settings of the whole level, along with the little state that the
 * level itself doesn't keep. Most handlers write into the current level at once, whereas a change
 * of size is noted in m_SizeChanged and carried out by OnFrame. Goals live in the level's list,
 * and their rows call back here to be removed.
 */
#pragma once

#include "editor/panels/level/level_target_item.h"
#include "editor/panels/shared/panel.h"
#include "editor/panels/shared/row_list.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"

namespace LevelEditor {

// Edits what belongs to the whole level: its size, limit, background and goals.
class LevelBaseSettingManager : public Panel<LevelBaseSettingManager> {
public:
    void Show() { ToFront(); }
    // Needed whenever another level is opened or the level changes from outside, since the
    // controls don't watch it.
    void Refresh();

    void AddLevelTarget();
    void RemoveLevelTarget(const LevelTargetItem& row);
    // Call it after any change to the list of goals, because the rows don't follow the list by
    // themselves.
    void RefreshLevelTarget();
    void RefreshBoss();

    // The names are plain text that the compiler doesn't compare with the methods, so a renamed
    // method keeps its old name here until that is changed too.
    static void Operations(auto& list) {
        list("AddLevelTarget", &LevelBaseSettingManager::AddLevelTarget);
        list("OnSelectDifficultyClick", &LevelBaseSettingManager::OnSelectDifficultyClick);
        list("OnBttnEditBossClick", &LevelBaseSettingManager::OnBttnEditBossClick);
        list("OnBttnEditSkillClick", &LevelBaseSettingManager::OnBttnEditSkillClick);
    }
    void OnCreated() override;
    void OnFrame(float step) override;

private:
    // Only notes the change. The value itself is read from the slider in OnFrame, so many steps of
    // one drag end in a single resize.
    void OnRowValueChanged(float) { m_SizeChanged = true; }
    void OnColValueChanged(float) { m_SizeChanged = true; }
    void OnChargeCoeValueChanged(const std::string& text);
    void OnLimitationDropdownValueChanged(int);
    void OnLimitationInputValueChanged(const std::string& text);
    void OnSelectDifficultyClick();
    void OnSelectedDifficultyHandle(const std::string& key);
    void OnLevelBgChanged(int place);
    void OnLevelWeightMLInputValueChanged(const std::string& text);
    void OnLevelWeightTWInputValueChanged(const std::string& text);
    void OnBossActiveToggleValueChange(bool isOn);
    void OnBttnEditBossClick();
    void OnBttnEditSkillClick();
    void ShowDifficulty();
    void ShowNumbers();

    // Members are built in the order in which they stand, and the others look themselves up
    // through panel, so panel has to stay first.
    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::Slider> rowSlider = panel.Need("Rows"), colSlider = panel.Need("Columns");
        Engine::Ref<Engine::InputField> chargeCoeInput = panel.Need("ChargeCoe");
        // Copies the ids and names when it is built, so limitationTypeConfigs has to be filled by
        // then.
        TypeChoice limitationDropdown{panel.Need("Limitation"),
                                      LevelEditorDataManager::limitationTypeConfigs};
        Engine::Ref<Engine::InputField> limitationInput = panel.Need("LimitationCount");
        Engine::Ref<Engine::Label> difficultyText = panel.Need("Difficulty/Text");
        Engine::Ref<Engine::Dropdown> levelBgDropdown = panel.Need("Background");
        Engine::Ref<Engine::InputField> levelWeightMLInput = panel.Need("WeightML");
        Engine::Ref<Engine::InputField> levelWeightTWInput = panel.Need("WeightTW");
        Engine::Ref<Engine::Toggle> bossActiveToggle = panel.Need("Boss");
        Engine::Ref<Engine::SceneObject> bossButtons = panel.Child("BossButtons");
        RowList<LevelTargetItem> m_LevelTargets{panel.Need<Engine::LayoutRect>("Targets/Viewport/Content"),
                                                {{0, -3}, {0, -40}, 3}};
    };
    Engine::View<Parts> view{*this};
    // Stands in the same order as the dropdown's entries: entry 2 of the dropdown is
    // m_levelBgs[2].
    std::vector<std::string> m_levelBgs;
    Engine::Vector2 m_UsualSizes;  // The least and the most that the sliders offer.
    // Set by either slider and cleared by OnFrame or Refresh.
    bool m_SizeChanged = false;
};

}  // namespace LevelEditor
