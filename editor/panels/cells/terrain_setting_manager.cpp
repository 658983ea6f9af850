/*
 * Keeps the cell panel and the selected cells in step. Refresh reads what the cells have in common
 * into the controls, part by part, and the handlers of the controls write a new value into the
 * selected cells. Where a refresh could be taken for an edit, the control is set silently. A
 * choice from a list arrives later through a callback, which asks for the selection again at that
 * moment. Covers are records of the level and not of a cell, while a teleport is kept in both of
 * its cells, so the two have to be changed together.
 */
#include "editor/panels/cells/terrain_setting_manager.h"

#include "editor/panels/chips/chip_object_lib_manager.h"
#include "editor/panels/shared/tips_manager.h"
#include "editor/panels/shared/type_choice.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

// The key is what a cell stores as its gravity direction, the text is what the button shows: "4"
// reads "Left".
const TypeDic m_Directions{{"1", "Top"}, {"2", "Bottom"}, {"4", "Left"}, {"3", "Right"}};

// Ties a toggle to its getter and setter, so that one loop can connect all flags and another can
// show them. A new flag needs an entry in the table and a toggle of that name under the content.
struct CellFlag {
    const char* toggle;
    bool (TerrainItem::*get)() const;
    void (TerrainItem::*set)(bool);
};
// The handlers made in OnCreated keep references to these entries, so the table must outlive the
// panel.
constexpr CellFlag cellFlags[] = {
    {"PuddingToggle", &TerrainItem::isPuddingReceivingPoint, &TerrainItem::SetIsPuddingReceivingPoint},
    {"LadybirdToggle", &TerrainItem::isLadybirdReceivingPoint, &TerrainItem::SetIsLadybirdReceivingPoint},
    {"SkillSpawnToggle", &TerrainItem::isBanSkillSpawn, &TerrainItem::SetIsBanSkillSpawn},
    {"GlassWindowToggle", &TerrainItem::isSetGlassWindow, &TerrainItem::SetIsSetGlassWindow},
    {"PropGeneOnLevelStartToggle", &TerrainItem::isBanPropGeneOnLeveStart,
     &TerrainItem::SetIsBanPropGeneOnLeveStart},
};

void SetText(const Engine::Ref<Engine::Button>& button, const std::string& text) {
    button->Owner().Need<Engine::Label>("Text").SetText(text);
}

void Tell(const std::string& text) { TipsManager::instance->ShowTips(text, true); }

// "(1,1)==>(4,2)"
std::string Link(Coord from, Coord to) { return Engine::Format("{0}==>{1}", from.ToString(), to.ToString()); }

// With two cells the text follows the teleport and not the selection: if (1,1) is selected first
// but is reached from (4,2), it reads "(4,2)==>(1,1)". A single cell can be an end and a start at
// once and then shows both links, joined by "___".
std::string TransportText(const Selection& cells) {
    if (cells.empty()) return "";
    if (cells.size() > 2) return "...";
    const TerrainItem& first = *cells.front();
    const Coord start = first.teleportStart(), end = first.teleportEnd();
    if (cells.size() == 1) {
        std::vector<std::string> links;
        if (start.GreaterEqualsThanZero()) links.push_back(Link(start, first.coord));
        if (end.GreaterEqualsThanZero()) links.push_back(Link(first.coord, end));
        return Engine::Join(links, "___");
    }
    const TerrainItem& second = *cells.back();
    if (end == second.coord) return Link(first.coord, second.coord);
    if (start == second.coord) return Link(second.coord, first.coord);
    // The same test as in OnTransportClick, so "Set Teleport" appears just for a pair that the
    // click would accept.
    const bool taken = end.GreaterEqualsThanZero() || second.teleportStart().GreaterEqualsThanZero();
    return taken ? "..." : "Set Teleport";
}

// FittingCovers builds one of these only to try a kind out; OnCoverSelectClick puts one into the
// level.
std::shared_ptr<CoverConfig> MakeCover(const CoverObjectConfig& kind, std::vector<Coord> coords) {
    auto cover = std::make_shared<CoverConfig>();
    cover->id = kind.id;
    cover->type = kind.type;
    cover->rotation = kind.rotation;
    cover->sizeX = static_cast<int>(kind.size.x);
    cover->sizeY = static_cast<int>(kind.size.y);
    cover->coords = std::move(coords);
    return cover;
}

// The kinds that have room on the cells, in the order in which they find it column by column.
TypeDic FittingCovers(std::vector<Coord> cells) {
    auto column = [](Coord cell) { return std::pair(cell.x, cell.y); };
    // Sorted by x and then y, so the order in which the cells were selected has no influence. The
    // vector is a copy, and the selection keeps its order.
    std::ranges::sort(cells, {}, column);
    // Several kinds may start at the same cell, which a plain map would reduce to one. A kind
    // whose first scheme starts at (1,3) comes before one at (2,0), as x is compared first.
    std::multimap<std::pair<int, int>, const CoverObjectConfig*> kinds;
    for (const auto& kind : Manager::coverObjectConfigs)
        if (auto schemes = CoverItem::GetAllScheme(*MakeCover(kind, cells)); !schemes.empty())
            kinds.emplace(column(schemes.front().front()), &kind);
    TypeDic choices;
    for (const auto& [place, kind] : kinds) choices.Add(std::to_string(kind->id), kind->display_name);
    return choices;
}

}  // namespace

void TerrainSettingManager::OnCreated() {
    Panel::OnCreated();
    // Must stay parallel to the display names in the next line: the index picked in the list is
    // used to look up the name here.
    m_TerrainTypeNames = Manager::GetUIInfoConfigNameList(Manager::TERRAIN_INFO_CONFIG);
    view->terrainType->SetOptions(Manager::GetUIInfoConfigDisplayNameList(Manager::TERRAIN_INFO_CONFIG));
    view->terrainType->onValueChanged.Add({this, &TerrainSettingManager::OnTerrainTypeValueChanged});
    view->ActiveToggle->onValueChanged.Add({this, &TerrainSettingManager::OnActiveValueChanged});
    view->gravitySelect->onClick.Add({this, &TerrainSettingManager::OnGravitySelectClick});
    view->chipSelect->onClick.Add({this, &TerrainSettingManager::OnChipSelectClick});
    view->coverSelect->onClick.Add({this, &TerrainSettingManager::OnCoverSelectClick});
    view->transportSelect->onClick.Add({this, &TerrainSettingManager::OnTransportClick});
    view->stepCountInputField->onValueChanged.Add({this, &TerrainSettingManager::OnStepCountChanged});
    // A text that is no number changes nothing while it is typed; when editing ends, the field
    // goes back to the stored count.
    view->stepCountInputField->onEndEdit.Add([this](const std::string&) { RefreshStepCount(); });
    for (const CellFlag& flag : cellFlags)
        view->ContentSetting->Need<Engine::Toggle>(flag.toggle).onValueChanged.Add([this, &flag](bool on) {
            for (const auto& cell : SelectedTerrainItems()) ((*cell).*flag.set)(on);
        });
}

void TerrainSettingManager::Show() {
    ToFront();
    Refresh();
}

void TerrainSettingManager::Check2Refresh() {
    if (!InFront()) return;
    Refresh();
    CheckAndDestroyBlocker();
}

// The keys may have changed the selection while a list was open.
void TerrainSettingManager::CheckAndDestroyBlocker() {
    for (const auto& dropdown : Owner().GetAllInside<Engine::Dropdown>()) dropdown->Hide();
}

void TerrainSettingManager::Refresh() {
    // No selection and a mixed one both count as inactive. Content is therefore shown only with at
    // least one cell, which RefreshTerrainType needs for its front().
    const bool active = Common(&TerrainItem::isActive).value_or(false);
    // For a mixed selection this shows "off"; if it were not silent, OnActiveValueChanged would
    // switch off the cells that are active.
    view->ActiveToggle->SetIsOnSilently(active);
    auto coord = Common(&TerrainItem::coord);
    view->terrainCoord->SetText(coord ? coord->ToString() : "--");
    if (active)
        ShowContent();
    else
        HideContent();
}

void TerrainSettingManager::ShowContent() {
    view->ContentSetting->SetActive(true);
    RefreshTerrainType();
    RefreshGravity();
    RefreshFlags();
    RefreshChip();
    RefreshGenerateLib();
    RefreshBlockList();
    RefreshSurfaceList();
    RefreshCover();
    RefreshTransport();
    view->railwaySetting->Refresh();
    LevelEditorManager::instance->RefreshRailway();
    view->walkwaySetting->Refresh();
    LevelEditorManager::instance->RefreshWalkway();
    view->bossSetting->Refresh();
}

void TerrainSettingManager::OnActiveValueChanged(bool active) {
    for (const auto& cell : SelectedTerrainItems()) cell->SetIsActive(active);
    LevelEditorManager::instance->RefreshRailwayTerrain();
    LevelEditorManager::instance->RefreshWalkwayTerrain();
    Refresh();
}

void TerrainSettingManager::RefreshTerrainType() {
    // The first cell speaks for the whole selection here, unlike the values that go through
    // Common. The track settings skip cells of another kind, so a mixed selection does them no
    // harm.
    const std::string& type = SelectedTerrainItems().front()->config()->type;
    ShowValue(*view->terrainType, m_TerrainTypeNames, type);
    view->railwaySetting->Owner().SetActive(type == "railway");
    view->walkwaySetting->Owner().SetActive(type == "walkway");
}

void TerrainSettingManager::OnTerrainTypeValueChanged(int index) {
    auto& board = *LevelEditorManager::instance;
    const std::string& type = m_TerrainTypeNames.at(index);
    // Both resets run while the cells still have their old types; the matching refreshes follow
    // when the new types are in place.
    board.ResetRailwayTerrain();
    board.ResetWalkwayTerrain();
    for (const auto& cell : SelectedTerrainItems())
        if (cell->config()->type != type) cell->ResetConfig(type);
    Refresh();
    board.RefreshRailwayTerrain();
    board.RefreshWalkwayTerrain();
}

void TerrainSettingManager::RefreshGravity() {
    auto direction = Common(&TerrainItem::gravityDirection);
    const std::string* name = direction ? m_Directions.Find(*direction) : nullptr;
    // Three outcomes: "3" shows "Right", a stored value that the dictionary lacks shows as it is,
    // and differing values show "--".
    SetText(view->gravitySelect, name ? *name : direction.value_or("--"));
}

void TerrainSettingManager::OnGravitySelectClick() {
    TypeSelectManager::instance->Show(m_Directions, [this](const std::string& direction) {
        for (const auto& cell : SelectedTerrainItems()) cell->SetGravityDirection(direction);
        RefreshGravity();
    });
}

void TerrainSettingManager::RefreshFlags() {
    for (const CellFlag& flag : cellFlags)
        view->ContentSetting->Need<Engine::Toggle>(flag.toggle)
            .SetIsOnSilently(Common(flag.get).value_or(false));
}

// --- The chip ---

void TerrainSettingManager::RefreshChip() {
    auto id = Common(&TerrainItem::chipId);
    // With differing chips the former config stays, and OnEditChipClick goes on opening that one.
    if (id) m_ChipObjectConfig = Manager::GetChipObjectConfigById(*id);
    SetText(view->chipSelect, id ? m_ChipObjectConfig->name.value_or("") : "--");
    RefreshStepCount();
}

void TerrainSettingManager::OnChipSelectClick() {
    TypeSelectManager::instance->Show(Manager::GetChipObjectDic(), [this](const std::string& key) {
        const int id = Engine::ParseNumber<int>(key).value();
        for (const auto& cell : SelectedTerrainItems()) cell->SetChip(id);
        RefreshChip();
    });
}

void TerrainSettingManager::OnEditChipClick() {
    if (m_ChipObjectConfig) ChipObjectLibManager::instance->Show(m_ChipObjectConfig->id);
}

void TerrainSettingManager::RefreshStepCount() {
    // An empty optional equals no string, so differing chip types or no selection hide the field
    // as well.
    const bool counts = Common(&TerrainItem::GetChipType) == "step_number_can";
    view->stepCount->SetActive(counts);
    if (!counts) return;
    auto count = Common(&TerrainItem::stepCount);
    view->stepCountInputField->SetTextSilently(count ? std::to_string(*count) : "");
}

// Comes with each letter that is typed.
void TerrainSettingManager::OnStepCountChanged(const std::string& text) {
    auto count = Engine::ParseNumber<int>(text);
    const auto& cells = SelectedTerrainItems();
    if (!count || cells.empty() || *count == cells.front()->stepCount()) return;
    // Typing "0" stores 1 and typing "40" stores 25. The field is corrected silently, so the
    // correction does not call this handler again.
    count = std::clamp(*count, 1, 25);
    view->stepCountInputField->SetTextSilently(std::to_string(*count));
    for (const auto& cell : cells) cell->SetStepCount(*count);
}

// --- Covers ---

void TerrainSettingManager::RefreshCover() {
    const auto covers = RecordsOn(SelectedTerrainItems(), Manager::currentLevel->covers);
    const auto* kind = covers.size() == 1 ? Manager::GetCoverObjectConfigById(covers.front()->id) : nullptr;
    SetText(view->coverSelect, kind ? kind->display_name : covers.empty() ? "" : "--");
    // A new cover can be chosen only where none lies yet; ClearCover makes the button usable again
    // through this same refresh.
    view->coverSelect->SetInteractable(covers.empty());
}

void TerrainSettingManager::OnCoverSelectClick() {
    const auto kinds = FittingCovers(CoordsOf(SelectedTerrainItems()));
    if (!kinds.Count()) return Tell("Invalid Choice!");
    TypeSelectManager::instance->Show(kinds, [this](const std::string& key) {
        const auto& kind = *Manager::GetCoverObjectConfigById(Engine::ParseNumber<int>(key).value());
        // The cover is added to the level, so both this panel and the board have to be refreshed
        // to show it.
        Manager::currentLevel->covers.push_back(MakeCover(kind, CoordsOf(SelectedTerrainItems())));
        RefreshCover();
        LevelEditorManager::instance->RefreshCover();
    });
}

void TerrainSettingManager::ClearCover() {
    RemoveOn(SelectedTerrainItems(), Manager::currentLevel->covers);
    RefreshCover();
    LevelEditorManager::instance->RefreshCover();
}

// --- Teleports ---

void TerrainSettingManager::RefreshTransport() {
    view->transportText->SetText(TransportText(SelectedTerrainItems()));
}

void TerrainSettingManager::OnTransportClick() {
    const auto& cells = SelectedTerrainItems();
    if (cells.size() != 2) return Tell("请选择两个地形!");
    TerrainItem &from = *cells.front(), &to = *cells.back();
    // Only the side that is about to be written must be free. A cell that is already reached from
    // elsewhere can still be a start, so teleports can form a chain.
    if (from.teleportEnd().GreaterEqualsThanZero() || to.teleportStart().GreaterEqualsThanZero())
        return Tell("请选择两个空的传送地形!");
    // The front cell of the selection becomes the start: with (1,1) before (4,2), the first stores
    // (4,2) as its end and the second (1,1) as its start.
    from.SetTeleportEnd(to.coord);
    to.SetTeleportStart(from.coord);
    RefreshTransport();
}

void TerrainSettingManager::ClearTransport() {
    // Gives null for a coord without a cell and for a cell without a config, so a teleport that
    // leads nowhere is cleared on this side alone.
    auto partner = [](Coord coord) {
        auto cell = LevelEditorManager::instance->GetTerrainItemByCoord(coord);
        return cell && cell->config() ? cell : nullptr;
    };
    for (const auto& cell : SelectedTerrainItems()) {
        // The partner is looked up through the cell's own coord, so it must be cleared before that
        // coord is. If both ends are selected, the second finds its side already empty.
        if (auto start = partner(cell->teleportStart())) start->SetTeleportEnd(noCell);
        cell->SetTeleportStart(noCell);
        if (auto end = partner(cell->teleportEnd())) end->SetTeleportStart(noCell);
        cell->SetTeleportEnd(noCell);
    }
    RefreshTransport();
}

}  // namespace LevelEditor
