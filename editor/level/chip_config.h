#pragma once

#include "editor/level/record.h"

namespace LevelEditor {

struct ChipConfig : CustomDataConfig {
    Records<CustomDataConfig> attachs;  // The chip's children, called buffs in the editor.
    Records<CustomDataConfig> containers;

    void Fields(auto& io) {
        io("attachs", attachs);
        io("containers", containers);
        CustomDataConfig::Fields(io);
    }
};

// A chip as this level defines it. Cells and libraries refer to it by its id; 0 is "Empty", for those
// without.
struct ChipObjectConfig : Record {
    int id = 0;
    Text name;
    std::shared_ptr<ChipConfig> config = std::make_shared<ChipConfig>();

    static std::shared_ptr<ChipObjectConfig> Empty() {
        auto chip = std::make_shared<ChipObjectConfig>();
        chip->name = chip->config->type = "Empty";
        return chip;
    }

    void Fields(auto& io) {
        io("id", id);
        io("name", name);
        io("config", config);
    }
};

}  // namespace LevelEditor
