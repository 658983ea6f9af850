/*
 * Declares the popup that edits the boss library, together with the scene parts it works on. Rows
 * reach it through the two public handlers that take a row, and the popup's own buttons through
 * the names in Operations. One level and at most one chosen row are held between calls, and the
 * private methods rely on both.
 */
#pragma once

#include "editor/panels/boss/boss_lib_object_item.h"
#include "editor/panels/boss/boss_skill_event_object_item.h"
#include "editor/panels/shared/panel.h"
#include "editor/panels/shared/row_list.h"

namespace LevelEditor {

// Lists the level's bosses, with their lives and what makes them use their skills.
class BossLibManager : public Popup<BossLibManager> {
public:
    void Show();
    void Hide();

    void OnEidtBossObject(BossLibObjectItem& row);
    void OnRemoveBossObjectItem(const BossLibObjectItem& row);

    // Pairs names with methods from inside the class, which is why private handlers can be given
    // out here.
    static void Operations(auto& list) {
        list("Hide", &BossLibManager::Hide);
        list("OnBttnAddBossClick", &BossLibManager::OnBttnAddBossClick);
        list("OnBttnAddTriggerEventClick", &BossLibManager::OnBttnAddTriggerEventClick);
    }
    void OnCreated() override;

private:
    void RefreshBossObjectList();
    void RefreshSetting();
    void RefreshSkillTriggerEventList();
    void OnBttnAddBossClick();
    void OnAddBossTypeSelectedHandle(const std::string& key);
    void OnBttnAddTriggerEventClick();
    void OnSkillTriggerEventRemove(const BossSkillEventObjectItem& row);
    void OnInputFieldDisplayNameValueChanged(const std::string& text);
    void OnInputFieldLifeValueChanged(const std::string& text);

    struct Parts {
        // Has to stay first: the members below are initialised from it in the order of their
        // declaration, and several also need settingPanel.
        Engine::SceneObject& popup;
        Engine::Ref<Engine::SceneObject> settingPanel = popup.Child("Setting");
        Engine::Ref<Engine::InputField> inputFieldDisplayName = settingPanel->Need("Name");
        Engine::Ref<Engine::InputField> inputFieldLife = settingPanel->Need("Life");
        RowList<BossLibObjectItem> m_bossObjectList{popup.Need<Engine::LayoutRect>("Bosses/Viewport/Content"),
                                                    {{0, 0}, {0, -75}, 75}};
        RowList<BossSkillEventObjectItem> m_bossSkillTriggerObjectList{
            settingPanel->Need<Engine::LayoutRect>("Events/Viewport/Content"), {{5, -35}, {0, -60}, 35}};
    };
    Engine::View<Parts> view{*this};
    // The level that was current at the last Show.
    std::shared_ptr<LevelConfig> m_LevelConfig;
    // Refers to a row and not to a boss; empty while nothing is chosen, which RefreshSetting
    // checks.
    Engine::Ref<BossLibObjectItem> m_SelectedBossObjectItem;
};

}  // namespace LevelEditor
