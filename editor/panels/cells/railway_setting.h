#pragma once

#include "editor/panels/cells/track_setting.h"

namespace LevelEditor {

// Edits the railway cells that are selected: their track, and whether chips can lie on it.
class RailwaySetting : public TrackSetting<RailwayTerrainConfig> {
public:
    void OnCreated() override;

private:
    void Show(const Tracks& tracks) override {
        own->setPlatform->SetIsOnSilently(tracks.front()->p != nullptr);
    }
    void RedrawBoard() override;
    void OnSetPlatform(bool on);

    struct OwnParts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::Toggle> setPlatform = panel.Need("Platform");
    };
    Engine::View<OwnParts> own{*this};
};

}  // namespace LevelEditor
