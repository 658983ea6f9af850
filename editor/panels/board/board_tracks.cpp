/*
 * Draws railways and walkways on the board: the tile of each piece, the arrows of its links and
 * the marks of a walk. Tiles follow from the directions of the piece and its neighbours, and for
 * railways also from jumps. Refreshing isn't just drawing: it writes `tex` into the records, and
 * for walkways it erases links whose other end is gone. The board's cells must therefore match the
 * level before a refresh. Templates over the track type share the common steps, while overloads
 * for Railway and Walkway hold the differences.
 */
#include <span>

#include "editor/level/match_utils.h"
#include "editor/panels/board/board_geometry.h"
#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/picture.h"
#include "engine/assets/resources.h"

namespace LevelEditor {

using Board = LevelEditorManager;
using Railway = RailwayTerrainConfig;
using Walkway = WalkwayTerrainConfig;

namespace {

template <class Track>
constexpr const char* picturePrefix =
    std::same_as<Track, Railway> ? "tex_terrain_railway_" : "tex_terrain_walkway_";

void Switch(const Engine::Component& part, bool on) { part.Owner().SetActive(on); }

std::string NameOf(Side side) {
    // Indexed by the number of the Side, so the order must stay that of the enum. Other numbers,
    // negative ones included, come out as digits.
    constexpr const char* names[] = {"Null",     "Top",     "Bottom",      "Right",     "Left",
                                     "TopRight", "TopLeft", "BottomRight", "BottomLeft"};
    const auto number = static_cast<std::size_t>(side);
    return number < std::size(names) ? names[number] : std::to_string(static_cast<int>(side));
}

// --- Which tile joins a piece of track to those around it ---

bool IsUpright(Side side) { return side == Side::Top || side == Side::Bottom; }

std::span<const Side> SidesBeside(Side direction) {
    // The order matters to CornerOf, where the later side wins. The arrays are static because the
    // returned span points into them.
    static constexpr Side level[] = {Side::Right, Side::Left}, upright[] = {Side::Top, Side::Bottom};
    if (IsUpright(direction)) return level;
    if (direction == Side::Right || direction == Side::Left) return upright;
    return {};
}

// For what comes in one direction and goes on in another. A corner has the names of its two ends, the upper
// or lower one first.
std::string Joint(Side coming, Side going) {
    // Both arguments are directions of travel. Coming Right and going Top, back is Bottom and the
    // name "Bottom_Right"; coming Top and going Right gives "Top_Left". Going straight on or
    // turning right round has no corner and takes the plain name of the direction.
    const Side back = MatchUtils::Mirrior(going);
    if (coming == going || coming == back) return NameOf(going);
    return IsUpright(coming) ? NameOf(coming) + '_' + NameOf(back) : NameOf(back) + '_' + NameOf(coming);
}

// A railway that jumps doesn't lead to its neighbours, too.
bool LeadsOn(const Board& board, const Railway& track) { return !board.TrackAt<Railway>(track.rt); }
bool LeadsOn(const Board&, const Walkway&) { return true; }

// The corner through which a neighbour leads into the track. Empty without one, and when track from behind
// makes it go straight on.
template <class Track>
std::string CornerOf(const Board& board, const Track& track) {
    const auto going = static_cast<Side>(track.dir);
    // A neighbour counts when its own direction points at this piece: the one on the Left must go
    // Right.
    auto comesFrom = [&](Side side) {
        const Track* other = board.TrackAt<Track>(Neighbour(track.c, side));
        return other && static_cast<Side>(other->dir) == MatchUtils::Mirrior(side) && LeadsOn(board, *other);
    };
    if (comesFrom(MatchUtils::Mirrior(going))) return "";
    std::string corner;
    // With track from both sides the last one stays, so Left beats Right and Bottom beats Top.
    for (Side side : SidesBeside(going))
        if (comesFrom(side)) corner = Joint(MatchUtils::Mirrior(side), going);
    return corner;
}

struct Tile {
    std::string tex, icon;  // What the game shows, and what the editor does.
};

Tile TileOf(const Board& board, const Railway& track) {
    const auto going = static_cast<Side>(track.dir);
    const Railway* start = board.TrackAt<Railway>(track.rts);
    // A jump that ends here replaces the neighbours altogether, provided that its start has a
    // direction. From a start going Right to a piece going Top, the tile is "Bottom_Right".
    std::string tile =
        start && start->dir ? Joint(static_cast<Side>(start->dir), going) : CornerOf(board, track);
    if (tile.empty()) tile = NameOf(going);
    return {tile, tile};
}

// The first and the last tile of a walk are round ("_u"), unless another walk lies beside.
Tile TileOf(const Board& board, const Walkway& track) {
    // A corner goes before the round ends, so a last piece that is entered from the side isn't
    // round.
    if (const std::string corner = CornerOf(board, track); !corner.empty()) return {corner, corner};
    const auto going = static_cast<Side>(track.dir);
    auto liesAt = [&](Side side) { return board.TrackAt<Walkway>(Neighbour(track.c, side)) != nullptr; };
    const Side back = MatchUtils::Mirrior(going);
    const bool ahead = liesAt(going);
    // True when a walk lies at just one of the two ends; its direction doesn't matter here. The
    // round side is the free one: the first piece of ">>>" has a walk ahead and gets "Left_u". A
    // single piece has two free ends and stays "left_right" or "top_bottom".
    if (ahead != liesAt(back) && std::ranges::none_of(SidesBeside(going), liesAt))
        return {NameOf(ahead ? back : going) + "_u", NameOf(going)};
    return {IsUpright(going) ? "top_bottom" : "left_right", NameOf(going)};
}

template <class Track>
void ShowTiles(const Board& board) {
    for (const auto& [coord, cell] : board.TerrainItems()) {
        Engine::Image& picture = *cell->view->terrainIcon;
        auto track = cell->ConfigAs<Track>();
        // Hides the picture only where there is no track of either kind, so that refreshing
        // railways doesn't hide walkways, nor the other way round.
        if (!cell->ConfigAs<Railway>() && !cell->ConfigAs<Walkway>()) Switch(picture, false);
        // A piece without a direction keeps its picture and `tex` as they were.
        if (!track || !track->dir) continue;
        const Tile tile = TileOf(board, *track);
        // Changes the level's record. TileOf doesn't read `tex`, so the order of the cells has no
        // influence.
        track->tex = picturePrefix<Track> + tile.tex;
        Switch(picture, true);
        ShowPicture(picture, picturePrefix<Track> + tile.icon);
    }
}

// --- Links ---

// On which side of its last piece a link arrives.
Side ArrivalOf(const Railway& start, const Railway& end) {
    // A link from a start going Right arrives on the Left, unless the last piece itself goes out
    // there; then it arrives on the Right.
    const auto coming = static_cast<Side>(start.dir), back = MatchUtils::Mirrior(coming);
    return static_cast<Side>(end.dir) == back ? coming : back;
}
Side ArrivalOf(const Walkway&, const Walkway& end) { return MatchUtils::Mirrior(static_cast<Side>(end.dir)); }

// A railway keeps a link that leads nowhere, but doesn't show it.
void ForgetBrokenLinks(Railway&, const Railway*, const Railway*) {}
// Start and end are what the board has at `rts` and `rt`; null means no walkway there. The link
// and its colour are then erased from the record for good, not merely hidden.
void ForgetBrokenLinks(Walkway& track, const Walkway* start, const Walkway* end) {
    if (!end) {
        track.rt = noCell;
        track.tc.clear();
    }
    if (!start) {
        track.rts = noCell;
        track.tsc.clear();
    }
}

template <class Track>
void ShowLink(const Board& board, const TerrainItem& cell, TransportSetting& arrows) {
    auto track = cell.ConfigAs<Track>();
    Switch(arrows, track != nullptr);
    if (!track) return;
    // Takes away the arrows of the last refresh, since below only existing links are set.
    arrows.Reset();
    const Track *start = board.TrackAt<Track>(track->rts), *end = board.TrackAt<Track>(track->rt);
    ForgetBrokenLinks(*track, start, end);
    auto color = &LevelEditorDataManager::GetColorByName;
    // A piece can show two arrows: its own jump leaves in its direction in colour `tc`, and one
    // that ends here has colour `tsc`.
    if (end) arrows.SetTransport(static_cast<Side>(track->dir), color(track->tc));
    if (start) arrows.SetTransport(ArrivalOf(*start, *track), color(track->tsc));
}

// --- Marks of a walk ---

using Markers = std::vector<Engine::Ref<ActivityChessItem>>;

void Clear(Markers& markers) {
    // The list is emptied before the first marker is destroyed, and a reference without an object
    // is passed over.
    for (const auto& marker : std::exchange(markers, {}))
        if (marker) marker->Owner().DestroyNow();
}

void Add(Markers& markers, TerrainItem& cell) {
    auto marker = Engine::Resources::Load<Engine::Template>("LevelEditor/ActivityChessItem");
    // The marker becomes a child of the cell's object, while the list keeps a reference for Clear.
    auto& item = marker->Root().Clone(&cell.Owner()).Need<ActivityChessItem>("");
    item.Init(*cell.config());
    cell.SetActivityChessItem(item);
    markers.emplace_back(item);
}

}  // namespace

void LevelEditorManager::RefreshRailway() { ShowTiles<Railway>(*this); }
void LevelEditorManager::RefreshWalkway() { ShowTiles<Walkway>(*this); }

void LevelEditorManager::RefreshTeleport() {
    for (const auto& [coord, cell] : m_TerrainItems) ShowLink<Railway>(*this, *cell, *cell->view->transport);
}
void LevelEditorManager::RefreshWalkWayTeleport() {
    for (const auto& [coord, cell] : m_TerrainItems)
        ShowLink<Walkway>(*this, *cell, *cell->view->walkWayTransport);
}

void LevelEditorManager::RefreshPlatform() {
    for (const auto& [coord, cell] : m_TerrainItems) {
        auto track = cell->ConfigAs<Railway>();
        Switch(*cell->view->platformIcon, track && track->p);
    }
}

void LevelEditorManager::RefreshWalkwayPlatform() {
    Clear(m_MusicActivityTreasureChess);
    Clear(m_MusicActivityCatEntity);
    for (const auto& [coord, cell] : m_TerrainItems) {
        auto track = cell->ConfigAs<Walkway>();
        if (!track) continue;
        // The former markers were destroyed above, so the cell must let go of its own before it
        // may get a new one.
        cell->SetActivityChessItem(nullptr);
        if (track->ed) Add(m_MusicActivityTreasureChess, *cell);
        if (track->st) Add(m_MusicActivityCatEntity, *cell);
    }
}

void LevelEditorManager::ResetRailwayTerrain() {
    // Only hides pictures; the records stay. It must run while the selected cells still have their
    // railway records, as others are skipped.
    for (const auto& cell : m_SelectedTerrains)
        if (cell->ConfigAs<Railway>()) {
            Switch(*cell->view->terrainIcon, false);
            Switch(*cell->view->platformIcon, false);
        }
}

void LevelEditorManager::ResetWalkwayTerrain() {
    // The markers go on the whole board, not just in the selection; RefreshWalkwayPlatform makes
    // them again.
    Clear(m_MusicActivityTreasureChess);
    Clear(m_MusicActivityCatEntity);
    for (const auto& cell : m_SelectedTerrains)
        if (cell->ConfigAs<Walkway>()) Switch(*cell->view->terrainIcon, false);
}

void LevelEditorManager::RefreshRailwayTerrain() {
    RefreshRailway();
    RefreshPlatform();
    RefreshTeleport();
}

void LevelEditorManager::RefreshWalkwayTerrain() {
    RefreshWalkway();
    RefreshWalkwayPlatform();
    // Broken links may be erased after the tiles are chosen, because a walkway's tile doesn't
    // depend on its links.
    RefreshWalkWayTeleport();
}

}  // namespace LevelEditor
