/*
 * Edits direction and links in the same way for railways and walkways. Each change goes straight
 * into the configs of the selected pieces, and ShowChange then redraws the board and this panel.
 * Linking A to B writes B's coord into A's rt and A's coord into B's rts, with the colour in tc
 * and tsc; later changes start from A and are carried over to B.
 */
#include "editor/panels/cells/track_setting.h"

#include "editor/level/match_utils.h"
#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/tips_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

// The piece at which its link arrives. Nothing when that one has got another link since.
template <class Track>
Track* EndOfLink(const Track& start) {
    Track* end = LevelEditorManager::instance->TrackAt<Track>(start.rt);
    // If (4,1) led to (0,4) and (4,4) was linked there later, (0,4) holds (4,4) in rts, and the
    // start (4,1) gets nothing.
    return end && end->rts == start.c ? end : nullptr;
}

}  // namespace

template <class Track>
void TrackSetting<Track>::OnCreated() {
    colorName = Manager::GetUIInfoConfigNameList(Manager::COLOR_INFO_CONFIG);
    view->setColor->SetOptions(Manager::GetUIInfoConfigDisplayNameList(Manager::COLOR_INFO_CONFIG));
    // A new link has no colour yet, while the list shows its first one; that one can be picked, too.
    view->setColor->onPicked.Add({this, &TrackSetting::OnColorChanged});
    view->setUp->onClick.Add({this, &TrackSetting::OnSetUpClick});
    view->setDown->onClick.Add({this, &TrackSetting::OnSetDownClick});
    view->setLeft->onClick.Add({this, &TrackSetting::OnSetLeftClick});
    view->setRight->onClick.Add({this, &TrackSetting::OnSetRightClick});
    view->setJump->onClick.Add({this, &TrackSetting::OnSetJumpClick});
    view->clearJump->onClick.Add({this, &TrackSetting::OnClearJumpClick});
}

template <class Track>
typename TrackSetting<Track>::Tracks TrackSetting<Track>::SelectedTracks() {
    Tracks tracks;
    // Cells of another kind are left out, so there may be fewer tracks than selected cells.
    for (const auto& cell : LevelEditorManager::instance->GetSelectedTerrainItems())
        if (auto track = cell->template ConfigAs<Track>()) tracks.push_back(track);
    return tracks;
}

template <class Track>
void TrackSetting<Track>::ShowChange() {
    RedrawBoard();
    Refresh();
}

template <class Track>
void TrackSetting<Track>::Refresh() {
    const Tracks tracks = SelectedTracks();
    if (tracks.empty()) return;
    Show(tracks);
    const Track& track = *tracks.front();
    auto showLink = [this](const std::string& color, const std::string& ends) {
        view->setColor->SetValueSilently(MatchUtils::GetListIndex(color, colorName));
        view->jumpInfo->SetText(ends);
    };
    // A piece that is both start and end of links shows only the one that leaves it, and only the
    // first selected piece is looked at.
    if (track.rt.GreaterEqualsThanZero())
        showLink(track.tc, track.c.ToString() + "-->" + track.rt.ToString());
    else if (track.rts.GreaterEqualsThanZero())
        showLink(track.tsc, track.rts.ToString() + "-->" + track.c.ToString());
    else
        showLink("", "");
}

template <class Track>
void TrackSetting<Track>::SetDirection(Side direction) {
    for (Track* track : SelectedTracks()) track->dir = static_cast<int>(direction);
    ShowChange();
}

template <class Track>
void TrackSetting<Track>::OnSetJumpClick() {
    if (LevelEditorManager::instance->GetSelectedTerrainItems().size() != 2)
        return TipsManager::instance->ShowTips("选俩", true);
    const Tracks tracks = SelectedTracks();
    // Two cells were selected, but not both are track of this kind; this ends without a tip.
    if (tracks.size() != 2) return;
    tracks[0]->rt = tracks[1]->c;
    tracks[1]->rts = tracks[0]->c;
    ShowChange();
}

template <class Track>
void TrackSetting<Track>::OnColorChanged(int position) {
    const std::string& color = colorName.at(position);
    for (Track* track : SelectedTracks()) {
        // A piece where a link only arrives is skipped, so selecting just the end changes no
        // colour.
        if (!track->rt.GreaterEqualsThanZero()) continue;
        track->tc = color;
        if (Track* end = EndOfLink(*track)) end->tsc = color;
    }
    ShowChange();
}

template <class Track>
void TrackSetting<Track>::OnClearJumpClick() {
    for (Track* track : SelectedTracks()) {
        if (!track->rt.GreaterEqualsThanZero()) continue;
        // The end is found through rt, so it must be cleared before rt is.
        if (Track* end = EndOfLink(*track)) {
            end->rts = noCell;
            end->tsc.clear();
        }
        track->rt = noCell;
        track->tc.clear();
    }
    ShowChange();
}

// The bodies of the template are visible only here. Another kind of track needs a line here and
// its extern counterpart in the header.
template class TrackSetting<RailwayTerrainConfig>;
template class TrackSetting<WalkwayTerrainConfig>;

}  // namespace LevelEditor
