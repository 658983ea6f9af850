/*
 * Adds two toggles and four direction labels to what TrackSetting does for walkway cells. Both
 * toggles share SetMark, which learns through member pointers which bool of the cell to write.
 */
#pragma once

#include "editor/panels/cells/track_setting.h"

namespace LevelEditor {

// Edits the walkway cells that are selected: their track, and where the walk starts and ends.
class WalkwaySetting : public TrackSetting<WalkwayTerrainConfig> {
public:
    void OnCreated() override;

private:
    void Show(const Tracks& tracks) override;
    void RedrawBoard() override;

    using Mark = bool WalkwayTerrainConfig::*;
    // The first pointer is the mark to write, the second the one that is cleared when the first
    // goes on.
    void OnSetStartPoint(bool on) { SetMark(&WalkwayTerrainConfig::st, &WalkwayTerrainConfig::ed, on); }
    void OnSetTreasureChess(bool on) { SetMark(&WalkwayTerrainConfig::ed, &WalkwayTerrainConfig::st, on); }
    void SetMark(Mark mark, Mark other, bool on);

    struct OwnParts {
        // Stays first: members are initialised in order of declaration, and those below look
        // themselves up through it.
        Engine::SceneObject& panel;
        Engine::Ref<Engine::Toggle> setStartPoint = panel.Need("StartPoint");
        Engine::Ref<Engine::Toggle> setTreasureChess = panel.Need("TreasureChess");
        Engine::Ref<Engine::Label> upText = panel.Need("Up/Text"), downText = panel.Need("Down/Text");
        Engine::Ref<Engine::Label> leftText = panel.Need("Left/Text"), rightText = panel.Need("Right/Text");
    };
    Engine::View<OwnParts> own{*this};
};

}  // namespace LevelEditor
