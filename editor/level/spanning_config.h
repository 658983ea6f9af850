#pragma once

#include "editor/level/coord.h"
#include "editor/level/record.h"

// What lies over several cells, or between two.
namespace LevelEditor {

struct CoverConfig : Record {
    int id = 0;  // Of "cover_object_config", as are the fields below the cells.
    Text type;
    std::vector<Coord> coords;
    int rotation = 0, sizeX = 0, sizeY = 0;

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("coords", coords);
        io("rotation", rotation);
        io("sizeX", sizeX);
        io("sizeY", sizeY);
    }
};

struct SeparatorConfig : Record {
    int id = 0;  // Of "separator_object_config".
    Text type;
    std::array<Coord, 2> adjoinCoord;  // The lower or left cell first.
    int rotation = 0;

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("adjoinCoord", adjoinCoord);
        io("rotation", rotation);
    }
};

struct BigBlockConfig : CustomDataConfig {
    std::vector<Coord> coords;

    void Fields(auto& io) {
        io("coords", coords);
        CustomDataConfig::Fields(io);
    }
};

}  // namespace LevelEditor
