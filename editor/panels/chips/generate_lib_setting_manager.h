#pragma once

#include "editor/panels/chips/generate_lib_item.h"
#include "editor/panels/chips/init_generate_lib_item.h"
#include "editor/panels/chips/special_generate_lib_item.h"
#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Edits the libraries from which a match fills the board with chips.
class GenerateLibSettingManager : public Panel<GenerateLibSettingManager> {
public:
    void Show() { ToFront(); }
    // True when a level came in hand. Else a switch for "diglett" that is on counts as switched off.
    void Refresh(bool ignoreToggleEvent);
    void RefreshGenerateLib();
    void RemoveLibItem(const GenerateLibItem& row);

    static void Operations(auto& list) {
        list("OnAddLibButtonClickHandle", &GenerateLibSettingManager::OnAddLibButtonClickHandle);
    }
    void OnCreated() override;

private:
    void RefreshInitGenerateLib();
    void RefreshSpecialGenerateLib();
    void OnAddLibButtonClickHandle();
    void OnDiglettToggleHandle(bool isOn);

    struct Parts {
        Engine::SceneObject& panel;
        RowList<InitGenerateLibItem> m_InitGenerateLibItems{
            panel.Need<Engine::LayoutRect>("Colors/Viewport/Content"), {{45, 0}, {90, 0}}};
        RowList<GenerateLibItem> m_LibItems{panel.Need<Engine::LayoutRect>("Libs/Viewport/Content"),
                                            {{0, -165}, {0, -320}, 10}};
        RowList<SpecialGenerateLibItem> m_SpecialLibItems{
            panel.Need<Engine::LayoutRect>("SpecialLibs/Viewport/Content"), {{0, -165}, {0, -320}, 10}};
        Engine::Ref<Engine::Toggle> diglettToggle = panel.Need("Diglett");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace LevelEditor
