/*
 * Holds the boss part of a level as a tree of records with BossInfoConfig at its root: bosses on
 * the board, a library of skills and a library of bosses. Each record hands its members with their
 * names to an io object in Fields, and the nested records are reached through the members that
 * hold them. A member that Fields doesn't list is not passed on.
 */
#pragma once

#include "editor/level/coord.h"
#include "editor/level/record.h"

namespace LevelEditor {

struct BossObjectConfig : Record {  // On the board.
    int libId = 0;
    std::vector<Coord> coords;  // Row by row, from the lower left.

    void Fields(auto& io) {
        io("libId", libId);
        io("coords", coords);
    }
};

struct BossSkillEventConfig : Record {  // What makes a boss use a skill.
    int eventTypeId = 0, eventCondition = 0, skillId = 0;

    void Fields(auto& io) {
        io("eventTypeId", eventTypeId);
        io("eventCondition", eventCondition);
        io("skillId", skillId);
    }
};

struct BossLibObjectConfig : Record {
    int id = 0;
    Text name;
    int life = 0;
    Records<BossSkillEventConfig> skillEventList;
    Text type;
    int bossTypeId = 0;

    void Fields(auto& io) {
        io("id", id);
        io("name", name);
        io("life", life);
        io("skillEventList", skillEventList);
        io("type", type);
        io("bossTypeId", bossTypeId);
    }
};

// Values for locationTypeId, which is a plain int, so nothing here keeps other numbers out of it.
struct SkillLocationType {
    static constexpr int RANDOM = 1, FIX = 2;
};
// Values for entityTypeId, likewise a plain int.
struct SkillEntityType {
    static constexpr int CHIP = 3, BLOCK = 4, ATTACHMENT = 5;
};

struct BossSkillReleaseLocationConfig : Record {
    int locationTypeId = SkillLocationType::RANDOM;
    std::vector<Coord> coords;
    int randomCount = 0;
    bool avoidProp = false;
    std::vector<Coord> whole;  // With those that a smaller board cut off, which no file gets.

    // coords and whole change together: whole would otherwise still hold cells of the former
    // choice. Code that sets coords directly has to see to whole itself.
    void Choose(std::vector<Coord> cells) {
        coords = std::move(cells);
        whole.clear();
    }

    void Fields(auto& io) {
        io("locationTypeId", locationTypeId);
        io("coords", coords);
        io("randomCount", randomCount);
        io("avoidProp", avoidProp);
    }
};

struct BossSkillGeneEntityConfig : CustomDataConfig {
    int entityTypeId = SkillEntityType::CHIP;

    void Fields(auto& io) {
        io("entityTypeId", entityTypeId);
        // This Fields hides the one of the base, so without the call the members of the base would
        // be left out.
        CustomDataConfig::Fields(io);
    }
};

struct BossSkillConfig : Record {
    int id = 0;
    Text displayName;
    // Both parts exist from the start, so a new skill can be filled in without a test for null. A
    // plain copy of a skill copies only the pointers, and the two then share one location and one
    // entity.
    std::shared_ptr<BossSkillReleaseLocationConfig> locationConfig =
        std::make_shared<BossSkillReleaseLocationConfig>();
    std::shared_ptr<BossSkillGeneEntityConfig> entityConfig = std::make_shared<BossSkillGeneEntityConfig>();

    void Fields(auto& io) {
        io("id", id);
        io("displayName", displayName);
        io("locationConfig", locationConfig);
        io("entityConfig", entityConfig);
    }
};

struct BossInfoConfig : Record {
    bool hasBoss = false;
    Records<BossObjectConfig> bossList;
    Records<BossSkillConfig> skillLib;
    Records<BossLibObjectConfig> bossLib;

    void Fields(auto& io) {
        io("hasBoss", hasBoss);
        io("bossList", bossList);
        io("skillLib", skillLib);
        io("bossLib", bossLib);
    }
};

}  // namespace LevelEditor
