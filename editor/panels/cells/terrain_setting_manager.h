/*
 * Declares the panel that edits the selected cells as if they were one. Common reduces their
 * values to a single optional, which the private refreshes turn into what a control shows, and the
 * handlers write back into the cells. The controls are reached through view, which finds them by
 * name below the panel. Railways, walkways and bosses have components of their own under the
 * content, which are refreshed from here, and the rows of the library list call back with an id.
 */
#pragma once

#include "editor/panels/cells/boss_setting.h"
#include "editor/panels/cells/cell_part_list.h"
#include "editor/panels/cells/railway_setting.h"
#include "editor/panels/cells/terrain_generate_lib_item.h"
#include "editor/panels/cells/walkway_setting.h"
#include "editor/panels/shared/panel.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// Shows what the selected cells have in common, and writes each change into all of them.
class TerrainSettingManager : public Panel<TerrainSettingManager> {
public:
    // Gives the selection itself and not a copy, so a callback that runs later works on the cells
    // selected by then.
    Selection& SelectedTerrainItems() const { return SelectedCells(); }

    void Show();
    void Refresh();        // Only shows; no record is changed.
    void Check2Refresh();  // When it is in front.
    void RefreshChip();    // With its step count.
    void RefreshBossSetting() { view->bossSetting->Refresh(); }

    void OnEditChipClick();
    void ClearCover();
    void ClearTransport();

    // --- What the cells hold (terrain_contents.cpp) ---
    void AddBlock();
    void ClearBlock() { view->blocks.Clear(); }
    void AddSurface();
    void ClearSurface() { view->surfaces.Clear(); }
    void AddGenerateLib();
    // This and the next two are called by the rows, each with the id of its own library; hence
    // they are missing from Operations.
    void UpMoveGenerateLib(int id);
    void DownMoveGenerateLib(int id);
    void RemoveGenerateLib(int id);
    void ClearGenerateLib();

    static void Operations(auto& list) {
        list("OnEditChipClick", &TerrainSettingManager::OnEditChipClick);
        list("ClearCover", &TerrainSettingManager::ClearCover);
        list("ClearTransport", &TerrainSettingManager::ClearTransport);
        list("AddBlock", &TerrainSettingManager::AddBlock);
        list("ClearBlock", &TerrainSettingManager::ClearBlock);
        list("AddSurface", &TerrainSettingManager::AddSurface);
        list("ClearSurface", &TerrainSettingManager::ClearSurface);
        list("AddGenerateLib", &TerrainSettingManager::AddGenerateLib);
        list("ClearGenerateLib", &TerrainSettingManager::ClearGenerateLib);
    }
    void OnCreated() override;

private:
    void ShowContent();
    void HideContent() { view->ContentSetting->SetActive(false); }
    void CheckAndDestroyBlocker();
    void RefreshTerrainType();
    void RefreshGravity();
    void RefreshFlags();
    void RefreshStepCount();
    void RefreshCover();
    void RefreshTransport();
    void RefreshBlockList() { view->blocks.Refresh(); }
    void RefreshSurfaceList() { view->surfaces.Refresh(); }
    void RefreshGenerateLib();

    void OnActiveValueChanged(bool active);
    void OnTerrainTypeValueChanged(int index);
    void OnGravitySelectClick();
    void OnChipSelectClick();
    void OnStepCountChanged(const std::string& text);
    void OnCoverSelectClick();
    void OnTransportClick();
    void OnAddBlockSelectedHandle(const std::string& name);
    // The auto parameter makes this a template, so its body must be visible wherever it is called.
    void ChangeGenerateLibs(auto change);

    // What the getter or field tells of all selected cells, if it is the same.
    template <class Get>
    auto Common(Get get) const {
        using Value = std::remove_cvref_t<std::invoke_result_t<Get, TerrainItem&>>;
        const auto& cells = SelectedTerrainItems();
        // Stays empty when no cell is selected, which a caller cannot tell from values that
        // differ.
        std::optional<Value> common;
        for (const auto& cell : cells) {
            // std::invoke takes a method such as isActive as well as a field such as coord.
            const Value value = std::invoke(get, *cell);
            // For the values 5, 5, 7 the first sets common, the second agrees, and the third ends
            // the search with an empty result. The first cell has nothing to be compared with.
            if (common && *common != value) return std::optional<Value>();
            common = value;
        }
        return common;
    }

    // Members are initialised in the order of their declaration, so ContentSetting must stand
    // before the parts looked up in it, and stepCount before its input field.
    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::Toggle> ActiveToggle = panel.Need("Active");
        Engine::Ref<Engine::Label> terrainCoord = panel.Need("Coord");
        // HideContent switches off this object as a whole. The active toggle and the coord are
        // looked up outside it and so stay in view for inactive cells.
        Engine::Ref<Engine::SceneObject> ContentSetting = panel.Need("Content");
        Engine::Ref<Engine::Dropdown> terrainType = ContentSetting->Need("TerrainType");
        Engine::Ref<Engine::Button> gravitySelect = ContentSetting->Need("GravitySelect");
        Engine::Ref<Engine::Button> chipSelect = ContentSetting->Need("ChipSelect");
        Engine::Ref<Engine::SceneObject> stepCount = ContentSetting->Need("StepCount");
        Engine::Ref<Engine::InputField> stepCountInputField = stepCount->Need("Input");
        Engine::Ref<Engine::Button> coverSelect = ContentSetting->Need("CoverSelect");
        Engine::Ref<Engine::Button> transportSelect = ContentSetting->Need("TransportSelect");
        Engine::Ref<Engine::Label> transportText = ContentSetting->Need("TransportText");
        Engine::Ref<RailwaySetting> railwaySetting = ContentSetting->Need("RailwaySetting");
        Engine::Ref<WalkwaySetting> walkwaySetting = ContentSetting->Need("WalkwaySetting");
        Engine::Ref<BossSetting> bossSetting = ContentSetting->Need("BossSetting");
        CellPartList blocks{ContentSetting->Need<Engine::SceneObject>("Blocks"), CellPartList::blocks};
        CellPartList surfaces{ContentSetting->Need<Engine::SceneObject>("Surfaces"), CellPartList::surfaces};
        RowList<TerrainGenerateLibItem> generateLibs{
            ContentSetting->Need<Engine::LayoutRect>("GenerateLibs/List/Viewport/Content"),
            {{0, -25}, {0, -40}, 10}};
    };
    Engine::View<Parts> view{*this};

    // Has the same order as the options of the terrainType list, whose index is used to look up a
    // name here.
    std::vector<std::string> m_TerrainTypeNames;
    std::shared_ptr<ChipObjectConfig> m_ChipObjectConfig;  // Shown or chosen last.
};

}  // namespace LevelEditor
