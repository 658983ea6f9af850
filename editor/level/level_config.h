#pragma once

#include "editor/level/boss_info_config.h"
#include "editor/level/chip_config.h"
#include "editor/level/generate_lib_config.h"
#include "editor/level/spanning_config.h"
#include "editor/level/terrain_config.h"

namespace LevelEditor {

// Their numbers are those of level files.
enum class LevelType { NormalLevel = 1, ActivityLevel, DebugLevel, TemplateLevel };
enum class LimitationType { Moves = 1, Time };
enum class TargetType { Collect = 1, Clean };

struct LevelTargetConfig : Record {
    int id = 0;  // Of "target_object_config", as are tags, resource and display_name.
    int type = 0;
    Text type_name;
    std::optional<Properties> tags;
    Text resource, display_name;
    int count = 0;
    bool arriveNoGenerate = false;

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("type_name", type_name);
        io("tags", tags);
        io("resource", resource);
        io("display_name", display_name);
        io("count", count);
        io("arriveNoGenerate", arriveNoGenerate);
    }
};

// One level, as the editor edits it and its file holds it.
struct LevelConfig : Record {
    static constexpr int largestSize = 50;

    LevelType t = LevelType::NormalLevel;
    int id = 0;
    std::string bt;  // Its branch.
    int weight = 100, wtML = 100, wtTW = 100;
    int w = 0, h = 0;
    int limit = static_cast<int>(LimitationType::Moves), limitCount = 0;
    int difficulty = 1;
    float chargeCoe = 1;
    std::string bg;
    std::vector<int> initGL;  // The colours of chips that it begins with.
    Records<ChipObjectConfig> chips;
    Records<GenerateLibConfig> gls;
    Records<SpecialGenerateLibConfig> sgls;
    Records<LevelTargetConfig> targets;
    Records<CoverConfig> covers;
    Records<GroundTerrainConfig> gts;
    Records<RailwayTerrainConfig> rts;
    Records<WalkwayTerrainConfig> wts;
    Records<SeparatorConfig> separators;
    std::shared_ptr<BossInfoConfig> bossInfoConfig = std::make_shared<BossInfoConfig>();
    Records<BigBlockConfig> bigBlocks;

    LevelConfig() = default;
    LevelConfig(LevelType type, int levelId, int width, int height);  // A new level, with the chip "Empty".

    // Text that is no level throws an ArgumentError, which tells the place.
    static std::shared_ptr<LevelConfig> Read(std::string_view json);
    std::string Write();

    // What a smaller board cuts off, and the bosses of a level that has none any more, wait beside the level
    // until the board grows or the bosses are wanted again. No file gets them.
    void Resize(int width, int height);
    void SwitchBosses(bool on);

    // What was deleted from its library lies nowhere any more, nor waits to come back.
    void ForgetBoss(int id);
    void ForgetGenerateLib(int id);
    // The board has one start of a walk and one chest: who sets one takes it from wherever it was.
    void ForgetWalkMark(bool WalkwayTerrainConfig::* mark);

    // Showing a level puts some of it in order, which is no edit. So it counts as edited once its text
    // differs from the one that it had right after it was first shown.
    bool IsEdited();
    void MarkShown();
    void MarkSaved() { unedited_ = Write(); }

    void Fields(auto& io) {
        io("t", t);
        io("id", id);
        io("bt", bt);
        io("weight", weight);
        io("wtML", wtML);
        io("wtTW", wtTW);
        io("w", w);
        io("h", h);
        io("limit", limit);
        io("limitCount", limitCount);
        io("difficulty", difficulty);
        io("chargeCoe", chargeCoe);
        io("bg", bg);
        io("initGL", initGL);
        io("chips", chips);
        io("gls", gls);
        io("sgls", sgls);
        io("targets", targets);
        io("covers", covers);
        io("gts", gts);
        io("rts", rts);
        io("wts", wts);
        io("separators", separators);
        io("bossInfoConfig", bossInfoConfig);
        io("bigBlocks", bigBlocks);
    }

private:
    friend class LevelEditorDataManager;

    // Each board is cut out of the whole level.
    struct Whole;
    void EachList(auto work);
    void GetBackWhole();
    void CutTo(int width, int height);
    std::shared_ptr<Whole> whole_;  // Once the board was resized.

    BossInfoConfig switchedOff_;
    std::optional<std::string> file_;      // Its file, as it was last read or written.
    std::optional<std::string> unedited_;  // "" while it wasn't shown; nothing for one without a file.
};

}  // namespace LevelEditor
