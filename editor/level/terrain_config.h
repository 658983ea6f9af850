#pragma once

#include "editor/level/coord.h"
#include "editor/level/record.h"

namespace LevelEditor {

// What lies on a cell.
struct PlatformConfig : CustomDataConfig {
    static constexpr bool mayBeMissing = true;

    int chip = 0;                      // Of the level's chips.
    Records<CustomDataConfig> uppers;  // Blocks, in the order in which they are drawn.
    Records<CustomDataConfig> lowers;  // Surfaces.

    void Fields(auto& io) {
        io("chip", chip);
        io("uppers", uppers);
        io("lowers", lowers);
        CustomDataConfig::Fields(io);
    }
};
struct GroundPlatformConfig : PlatformConfig {
    GroundPlatformConfig() { type = "groundplatform"; }
};
struct RailwayPlatformConfig : PlatformConfig {
    RailwayPlatformConfig() { type = "railwayplatform"; }
};

// A cell of the board. One without a record isn't part of the level. Its flags are keys of `ps` with an empty
// value.
struct TerrainConfig : CustomDataConfig {
    Coord c;
    int g = static_cast<int>(Side::Bottom);  // Where chips fall.
    Coord t = noCell, ts = noCell;           // The cells that it teleports to and that teleport here.
    std::vector<int> gls;                    // Its generate libraries, in their order of use.
    std::shared_ptr<PlatformConfig> p;

    void Fields(auto& io) {
        io("c", c);
        io("g", g);
        io("t", t);
        io("ts", ts);
        io("gls", gls);
        io("p", p);
        CustomDataConfig::Fields(io);
    }
};

struct GroundTerrainConfig : TerrainConfig {
    GroundTerrainConfig() { p = std::make_shared<GroundPlatformConfig>(); }
};

struct RailwayTerrainConfig : TerrainConfig {
    int dir = 0;                      // A Side; 0 until it is set.
    std::string tex;                  // The picture of its piece of track.
    Coord rt = noCell, rts = noCell;  // The cells that the track jumps to and comes from.
    std::string tc, tsc;              // The colours of these two links.

    void CreatePlatform() { p = std::make_shared<RailwayPlatformConfig>(); }

    void Fields(auto& io) {
        io("dir", dir);
        io("tex", tex);
        io("rt", rt);
        io("rts", rts);
        io("tc", tc);
        io("tsc", tsc);
        TerrainConfig::Fields(io);
    }
};

struct WalkwayTerrainConfig : TerrainConfig {
    int dir = 0;
    std::string tex;
    bool st = false, ed = false;  // Where the walk starts, and the treasure chest at its end.
    Coord rt = noCell, rts = noCell;
    std::string tc, tsc;

    WalkwayTerrainConfig() { p = std::make_shared<GroundPlatformConfig>(); }

    void Fields(auto& io) {
        io("dir", dir);
        io("tex", tex);
        io("st", st);
        io("ed", ed);
        io("rt", rt);
        io("rts", rts);
        io("tc", tc);
        io("tsc", tsc);
        TerrainConfig::Fields(io);
    }
};

}  // namespace LevelEditor
