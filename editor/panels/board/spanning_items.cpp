/*
 * Draws the pictures that reach over several cells. Covers, big blocks, separators and bosses
 * switch their own object off when the record gives nothing to show; otherwise they choose a
 * sprite by name from the record or its catalogue entry and place themselves by its cells. Cover
 * does the stretching for all but separators, which keep the size of their picture. The mark of a
 * walk only chooses between two sprites and takes its place among its siblings.
 */
#include "editor/panels/board/spanning_items.h"

#include <unordered_set>

#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/board/board_geometry.h"
#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/picture.h"
#include "engine/base/log.h"

namespace LevelEditor {

using Engine::Image;
using Manager = LevelEditorDataManager;

namespace {

// Read anew at each call, so the board's manager must exist before an Init that places something.
float CellSize() { return LevelEditorManager::instance->ItemSize; }

// A picture over the cells from the lower left to the upper right corner. Turned by a quarter it still covers
// them.
void Cover(Engine::Widget& item, Image& image, Coord first, Coord last, int rotation = 0) {
    Engine::Vector2 size = ExtentOf(first, last, CellSize());
    // The frame turns with the image, so its sides are swapped first: for an area of 200 by 300
    // and a turn of 90 the frame is 300 by 200, which covers 200 by 300 once turned. A half turn
    // needs no swap.
    if (rotation % 180 != 0) std::swap(size.x, size.y);
    image.Frame().SetSize(size);
    // Only the image's object turns; the item itself is just moved.
    image.Owner().transform.SetLocalAngles({0, 0, static_cast<float>(rotation)});
    item.Frame().SetPosition(MiddleOf(first, last, CellSize()));
}

}  // namespace

// --- Covers ---

std::vector<std::vector<Coord>> CoverItem::GetAllScheme(const CoverConfig& config) {
    const std::unordered_set<Coord> cells(config.coords.begin(), config.coords.end());
    std::vector<std::vector<Coord>> schemes;
    // Each cell is tried as the corner with the lowest coordinates, so places may overlap. With
    // cells (0,0), (1,0), (2,0) and a size of 2 by 1, the corners (0,0) and (1,0) fit, while (2,0)
    // would need (3,0).
    for (Coord corner : config.coords) {
        std::vector<Coord> scheme;
        auto fits = [&](Coord cell) {
            scheme.push_back(cell);
            return cells.contains(cell);
        };
        // With a size of zero the loops wouldn't run, and an empty scheme would pass as a whole
        // one. Init takes the front and back of a scheme, so none may be empty.
        bool whole = config.sizeX > 0 && config.sizeY > 0;
        // The order matters: the corner comes first and the opposite corner last, and Init
        // stretches the picture between these two.
        for (int i = 0; i < config.sizeX && whole; ++i)
            for (int j = 0; j < config.sizeY && whole; ++j) whole = fits(corner + Coord{i, j});
        if (whole) schemes.push_back(std::move(scheme));
    }
    return schemes;
}

// Of all the places that fit only the first is drawn, which belongs to the earliest cell in the
// record that can be a corner.
void CoverItem::Init(const CoverConfig& config) {
    auto& image = Owner().Need<Image>("Image");
    auto schemes = GetAllScheme(config);
    Owner().SetActive(!schemes.empty());
    if (schemes.empty()) return;
    ShowPicture(image, "tex_cover_" + config.type.value_or(""));
    Cover(*this, image, schemes[0].front(), schemes[0].back(), config.rotation);
}

// --- Big blocks ---

void BigBlockItem::Init(const BigBlockConfig& config) {
    Owner().SetActive(!config.coords.empty());
    if (config.coords.empty()) return;
    // "windmill#2" becomes "windmill". Without a '#' find gives npos, and substr keeps the whole
    // type.
    const std::string kind = config.type.substr(0, config.type.find('#'));
    // Only the first and the last cell count here, so they must be opposite corners of the block.
    Cover(*this, Owner().Need<Image>("Main"), config.coords.front(), config.coords.back());
    if (kind == "soda_bomb")
        DealSodaBomb(config, kind);
    else if (kind == "windmill")
        DealWindmill(config, kind);
    else if (kind == "scarf")
        DealScarf(config, kind);
    else
        DealDefault(kind);
}

void BigBlockItem::DealDefault(const std::string& kind) {
    ShowPicture(Owner().Need<Image>("Main"), "tex_big_block_" + kind);
}

void BigBlockItem::DealSodaBomb(const BigBlockConfig& config, const std::string& kind) {
    auto& main = Owner().Need<Image>("Main");
    main.SetType(Engine::ImageType::Plain);
    ShowPicture(main, "tex_big_block_" + kind + "_lv_" + config.GetProperty("lv"));
}

void BigBlockItem::DealWindmill(const BigBlockConfig& config, const std::string& kind) {
    const auto colors = Engine::Split(config.GetProperty("colors"), ",");
    auto& windmill = Owner().Need<Engine::SceneObject>("Windmill");
    // With fewer than three colors the main image takes the place of the windmill and shows the
    // "_wrong" picture.
    const bool whole = colors.size() >= 3;
    windmill.SetActive(whole);
    Owner().Need<Image>("Main").Owner().SetActive(!whole);
    if (!whole) return ShowPicture(Owner().Need<Image>("Main"), "tex_big_block_" + kind + "_wrong");
    // An earlier Init may have left chips of other colors switched on.
    for (const auto& chip : windmill.Children()) chip->SetActive(false);
    // Whole degrees: 3 colors stand 120 apart, while 7 stand 51 apart and leave 54 between the
    // last and the first.
    const int step = 360 / static_cast<int>(colors.size());
    for (std::size_t i = 0; i < colors.size(); ++i)
        if (auto chip = windmill.Child("big_block_windmill_chip_" + colors[i])) {
            // A color without a chip of its name is skipped but still uses up its angle.
            chip->SetActive(true);
            chip->transform.SetLocalAngles({0, 0, static_cast<float>(step * static_cast<int>(i))});
        }
}

void BigBlockItem::DealScarf(const BigBlockConfig& config, const std::string& kind) {
    constexpr float turns[] = {0, 180, 90, 270};  // By side: top, bottom, right, left.
    auto& arrow = Owner().Need<Engine::SceneObject>("ScarfDirection");
    const int direction = Engine::ParseNumber<int>(config.GetProperty("direction")).value_or(0);
    // Guards the index below: 3 reads turns[2], which is 90. A direction that is missing or not a
    // number became 0, which hides the arrow but still draws the scarf.
    const bool known = direction >= 1 && direction <= 4;
    arrow.SetActive(known);
    if (known) arrow.transform.SetLocalAngles({0, 0, turns[direction - 1]});
    ShowPicture(Owner().Need<Image>("Main"), "tex_big_block_" + kind + '_' + config.GetProperty("color"));
}

// --- Separators and bosses ---

void SeparatorItem::Init(const SeparatorConfig& config) {
    const auto* kind = Manager::GetSeparatorObjectConfigById(config.id);
    Owner().SetActive(kind != nullptr);
    if (!kind) return;
    auto& image = Owner().Need<Image>("Image");
    ShowPicture(image, kind->resource);
    // The size comes from the picture, so this has to follow ShowPicture.
    image.SetNativeSize();
    image.Owner().transform.SetLocalAngles({0, 0, static_cast<float>(config.rotation)});
    Frame().SetPosition(MiddleOf(config.adjoinCoord[0], config.adjoinCoord[1], CellSize()));
}

void BossChessBoardItem::Init(const BossObjectConfig& config) {
    std::shared_ptr<BossLibObjectConfig> boss;
    // The loop doesn't stop at a match, so the last boss with this id wins; without a match the
    // pointer stays null and the item is hidden.
    for (const auto& known : Manager::currentLevel->bossInfoConfig->bossLib)
        if (known->id == config.libId) boss = known;
    Owner().SetActive(boss && !config.coords.empty());
    if (!Owner().ActiveSelf()) return;
    auto& image = Owner().Need<Image>("Image");
    ShowPicture(image, "tex_boss_" + boss->type.value_or(""));
    Cover(*this, image, config.coords.front(), config.coords.back());
}

// --- Marks of a walk ---

void ActivityChessItem::Init(const TerrainConfig& config) {
    auto walkway = dynamic_cast<const WalkwayTerrainConfig*>(&config);
    // The item is left as it was in this case. When a walkway has both marks, the start decides
    // the picture.
    if (!walkway || (!walkway->st && !walkway->ed))
        return Engine::Log::Error("TreasureChessItem无法处理:" + config.type);
    ShowPicture(Owner().Need<Image>(""),
                walkway->st ? "tex_activity_cat_entity" : "tex_activity_treasure_chess");
    Frame().SetPosition({});
    // Second from the end: index 3 of 5 children. The count is unsigned, so max keeps an only
    // child at 0 instead of wrapping around to a huge index.
    Owner().SetSiblingIndex(std::max<std::size_t>(Owner().Parent()->ChildCount(), 2) - 2);
}

}  // namespace LevelEditor
