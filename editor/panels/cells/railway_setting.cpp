#include "editor/panels/cells/railway_setting.h"

#include "editor/panels/cells/terrain_setting_manager.h"

namespace LevelEditor {

void RailwaySetting::OnCreated() {
    TrackSetting::OnCreated();
    own->setPlatform->onValueChanged.Add({this, &RailwaySetting::OnSetPlatform});
}

void RailwaySetting::RedrawBoard() { LevelEditorManager::instance->RefreshRailwayTerrain(); }

// What lay on the old platforms goes with them, so all that shows the cells' contents is drawn anew.
void RailwaySetting::OnSetPlatform(bool on) {
    for (const auto& cell : LevelEditorManager::instance->GetSelectedTerrainItems()) {
        auto track = cell->ConfigAs<RailwayTerrainConfig>();
        if (!track) continue;
        track->p.reset();
        if (on) track->CreatePlatform();
        cell->ShowContent();
    }
    RedrawBoard();
    TerrainSettingManager::instance->Refresh();
}

}  // namespace LevelEditor
