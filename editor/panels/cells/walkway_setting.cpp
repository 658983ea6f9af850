/*
 * Shows the selected walkway cells in the settings panel and writes the start and chest toggles
 * back to the level. Show fills the toggles silently, so that filling them does not run the
 * handlers; a click goes through OnSetStartPoint or OnSetTreasureChess into SetMark, which edits
 * the one selected cell and then calls ShowChange.
 */
#include "editor/panels/cells/walkway_setting.h"

#include "editor/panels/board/level_editor_manager.h"

namespace LevelEditor {

void WalkwaySetting::OnCreated() {
    TrackSetting::OnCreated();
    own->setStartPoint->onValueChanged.Add({this, &WalkwaySetting::OnSetStartPoint});
    own->setTreasureChess->onValueChanged.Add({this, &WalkwaySetting::OnSetTreasureChess});
}

void WalkwaySetting::RedrawBoard() { LevelEditorManager::instance->RefreshWalkwayTerrain(); }

void WalkwaySetting::Show(const Tracks& tracks) {
    const bool single = LevelEditorManager::instance->GetSelectedTerrainItems().size() == 1;
    own->setStartPoint->Owner().SetActive(single);
    own->setTreasureChess->Owner().SetActive(single);
    own->setStartPoint->SetIsOnSilently(tracks.front()->st);
    own->setTreasureChess->SetIsOnSilently(tracks.front()->ed);

    // A side is green only if all the tracks share it: one Top and one Left cell leave all four
    // labels grey. The list must not be empty, since front() is read.
    const int direction = tracks.front()->dir;
    const bool common =
        std::ranges::all_of(tracks, [=](const auto* track) { return track->dir == direction; });
    auto show = [&](Engine::Label& text, Side side) {
        const bool chosen = common && direction == static_cast<int>(side);
        text.SetColor(chosen ? Engine::Color{0, 1, 0, 1}
                             : Engine::Color{50 / 255.0f, 50 / 255.0f, 50 / 255.0f, 1});
    };
    show(*own->upText, Side::Top);
    show(*own->downText, Side::Bottom);
    show(*own->leftText, Side::Left);
    show(*own->rightText, Side::Right);
}

// The board has one start and one chest, never in the same cell.
void WalkwaySetting::SetMark(Mark mark, Mark other, bool on) {
    const Tracks tracks = SelectedTracks();
    if (tracks.size() != 1) return;
    if (on) {
        // Forgetting comes before setting below; the other way round, the new mark could be wiped
        // with the old one.
        LevelEditorDataManager::currentLevel->ForgetWalkMark(mark);
        tracks.front()->*other = false;
    }
    tracks.front()->*mark = on;
    ShowChange();
}

}  // namespace LevelEditor
