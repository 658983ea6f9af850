#pragma once

#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/cells/boss_setting.h"
#include "editor/panels/cells/railway_setting.h"
#include "editor/panels/cells/walkway_setting.h"
#include "editor/panels/shared/panel.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// Shows what the selected cells have in common, and writes each change into all of them.
class TerrainSettingManager : public Panel<TerrainSettingManager> {
public:
    // The board's own list.
    LevelEditorManager::Selection& SelectedTerrainItems() const {
        return LevelEditorManager::instance->GetSelectedTerrainItems();
    }

    void Show();
    void Refresh();        // Only shows; no record is changed.
    void Check2Refresh();  // When it is in front.
    void RefreshChip();
    void RefreshStepCount();
    void RefreshTransport();
    void RefreshBossSetting() { view->bossSetting->Refresh(); }

    // --- What the cells hold (terrain_contents.cpp) ---
    void RefreshGenerateLib();
    void RefreshBlockList();
    void RefreshSurfaceList();
    void UpMoveGenerateLib(int id);
    void DownMoveGenerateLib(int id);
    void RemoveGenerateLib(int id);

    void OnCreated() override;

private:
    void ShowContent();
    void HideContent() { view->ContentSetting->SetActive(false); }
    void RefreshTerrainType();
    void RefreshCover();

    void OnActiveValueChanged(bool active);
    void OnTerrainTypeValueChanged(int index);
    void OnChipSelectClick();

    // Whether all selected cells have the same value, which the getter tells.
    template <class Value>
    std::optional<Value> Common(Value (TerrainItem::*get)() const) const {
        const auto& cells = SelectedTerrainItems();
        if (cells.empty()) return std::nullopt;
        const Value first = (cells.front().Get()->*get)();
        const bool same =
            std::ranges::all_of(cells, [&](const auto& cell) { return (cell.Get()->*get)() == first; });
        return same ? std::optional(first) : std::nullopt;
    }

    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::Toggle> ActiveToggle = panel.Need("Active");
        Engine::Ref<Engine::Label> terrainCoord = panel.Need("Coord");
        Engine::Ref<Engine::SceneObject> ContentSetting = panel.Need("Content");
        Engine::Ref<Engine::Dropdown> terrainType = ContentSetting->Need("TerrainType");
        Engine::Ref<Engine::Button> chipSelect = ContentSetting->Need("ChipSelect");
        Engine::Ref<RailwaySetting> railwaySetting = ContentSetting->Need("RailwaySetting");
        Engine::Ref<WalkwaySetting> walkwaySetting = ContentSetting->Need("WalkwaySetting");
        Engine::Ref<BossSetting> bossSetting = ContentSetting->Need("BossSetting");
    };
    Engine::View<Parts> view{*this};

    std::vector<std::string> m_TerrainTypeNames;
    std::shared_ptr<ChipObjectConfig> m_ChipObjectConfig;  // Shown or chosen last.
};

}  // namespace LevelEditor
