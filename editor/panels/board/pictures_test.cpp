/*
 * Builds an object for each combination of values that the catalogues allow, hangs them on one
 * cell, on its chips or on the level, and has the cell and the board draw them. Covers, bosses,
 * fences, goals and track pieces are looked up by sprite name instead, without being drawn. The
 * test then reads the log of the stage, so a missing picture counts only because its lookup leaves
 * a warning there.
 */
#include "editor/level/level_editor_content_manager.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using Manager = LevelEditorDataManager;

namespace {

// A choice gives its range and a whole number gives each value with both ends, so 1 to 3 becomes
// "1", "2", "3". Other properties give an empty list, which AllOf takes as nothing to vary.
std::vector<std::string> ValuesOf(const PropertyConfig& property) {
    if (auto choice = dynamic_cast<const PropertyConfig_Enum*>(&property)) return choice->valueRange;
    std::vector<std::string> values;
    if (auto number = dynamic_cast<const PropertyConfig_Int*>(&property))
        for (int value = number->minValue; value <= number->maxValue; ++value)
            values.push_back(std::to_string(value));
    return values;
}

// An object of each kind, and of each with all values that its choices and numbers can have together.
template <class T>
Records<T> AllOf(const std::string& catalogue) {
    Records<T> all;
    for (const UIInfoConfig& kind : Manager::GetUIInfoConfigs(catalogue)) {
        Records<T> ofKind{std::make_shared<T>()};
        kind.Reset(*ofKind[0]);
        for (const auto& [name, property] : kind.properties) {
            const auto values = ValuesOf(*property);
            if (values.empty()) continue;
            // The exchange empties ofKind while the loop walks the old list, so new copies aren't
            // varied again by the same property. Properties with 3 and 4 values take the list from
            // 1 to 3 to 12 objects.
            for (const auto& object : std::exchange(ofKind, {}))
                for (const std::string& value : values)
                    ofKind.emplace_back(std::make_shared<T>(*object))->SetProperty(name, value);
        }
        all.insert(all.end(), ofKind.begin(), ofKind.end());
    }
    return all;
}

}  // namespace

// The cells and the board draw all that a designer can choose. What has no picture is a warning in the log.
TEST(Pictures, AreThereForAllThatTheCataloguesCanGive) {
    EditorStage stage;
    LevelConfig& level = stage.Level();
    TerrainItem& cell = *stage.Board().GetTerrainItemByCoord({0, 0});
    int id = 1000;
    for (const auto& chip : AllOf<ChipConfig>(Manager::CHIP_INFO_CONFIG)) {
        // The chip must be in the level under its id before SetChip, because the cell finds it by
        // that id.
        auto& known = *level.chips.emplace_back(std::make_shared<ChipObjectConfig>());
        known.id = ++id;
        known.config = chip;
        cell.SetChip(id);
    }
    // The last chip is the one that the cell still holds, so ShowContent below draws these along
    // with it.
    level.chips.back()->config->attachs = AllOf<CustomDataConfig>(Manager::CHIP_CHILD_INFO_CONFIG);
    level.chips.back()->config->containers = AllOf<CustomDataConfig>(Manager::CHIP_CONTAINER_INFO_CONFIG);
    cell.config()->p->lowers = AllOf<CustomDataConfig>(Manager::SURFACE_INFO_CONFIG);
    for (const auto& block : AllOf<BigBlockConfig>(Manager::BLOCK_INFO_CONFIG)) {
        // A big block without cells is hidden and would look up no picture.
        block->coords = {{0, 0}, {1, 1}};
        if (block->type.contains('#'))
            level.bigBlocks.push_back(block);
        else
            cell.config()->p->uppers.push_back(block);
    }
    cell.ShowContent();
    stage.Board().RefreshBigBlock();
    for (const auto& cover : Manager::coverObjectConfigs)
        LevelEditorContentManager::GetSprite("tex_cover_" + cover.type);
    for (const auto& boss : Manager::bossTypeObjectConfigs)
        LevelEditorContentManager::GetSprite("tex_boss_" + boss.type);
    for (const auto& fence : Manager::separatorObjectConfigs)
        LevelEditorContentManager::GetSprite(fence.resource);
    for (const auto& goal : Manager::targetObjectConfigs) LevelEditorContentManager::GetSprite(goal.resource);
    for (const std::string track : {"railway", "walkway"})
        for (const std::string piece :
             {"Top", "Bottom", "Right", "Left", "Top_Left", "Top_Right", "Bottom_Left", "Bottom_Right"})
            LevelEditorContentManager::GetSprite("tex_terrain_" + track + '_' + piece);
    EXPECT_THAT(stage.log.Texts(Engine::LogKind::Warning), testing::IsEmpty());
    // Empty catalogues would draw nothing and so warn of nothing; this keeps such a run from
    // passing.
    EXPECT_GT(level.chips.size() + cell.config()->p->uppers.size(), 100u);
}
