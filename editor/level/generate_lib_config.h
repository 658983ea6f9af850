#pragma once

#include "editor/level/record.h"

namespace LevelEditor {

// One of the chips that a library brings onto the board.
struct GenerateObjectConfig : Record {
    int id = 0;    // Of the level's chips.
    int type = 0;  // Of "generate_type_config".
    std::string cond = "100", cond2 = "100";
    int count = -1;  // At most; -1 for any number.

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("cond", cond);
        io("cond2", cond2);
        io("count", count);
    }
};

struct GenerateLibConfig : Record {
    int id = 0;
    Text name;
    int type = 1;  // Of "generate_lib_type_config".
    Records<GenerateObjectConfig> objects;

    void Fields(auto& io) {
        io("id", id);
        io("name", name);
        io("type", type);
        io("objects", objects);
    }
};

struct SpecialGenerateObjectConfig : Record {
    Text color;
    int weight = 100, limitCount = -1;

    void Fields(auto& io) {
        io("color", color);
        io("weight", weight);
        io("limitCount", limitCount);
    }
};

struct SpecialGenerateLibConfig : Record {
    std::string libName;
    int maxCount = 1;
    Records<SpecialGenerateObjectConfig> objects;

    explicit SpecialGenerateLibConfig(std::string name = "") : libName(std::move(name)) {}

    void Fields(auto& io) {
        io("libName", libName);
        io("maxCount", maxCount);
        io("objects", objects);
    }
};

}  // namespace LevelEditor
