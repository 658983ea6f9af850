#pragma once

#include "editor/level/boss_info_config.h"
#include "editor/level/spanning_config.h"
#include "editor/level/terrain_config.h"
#include "engine/ui/widget.h"

// Pictures of what lies over several cells. Each places itself by its record; one without cells or without a
// catalogue entry shows nothing.
namespace LevelEditor {

class CoverItem : public Engine::Widget {
public:
    void Init(const CoverConfig& config);
    // Every place inside its cells where the whole cover fits.
    static std::vector<std::vector<Coord>> GetAllScheme(const CoverConfig& config);
};

class BigBlockItem : public Engine::Widget {
public:
    void Init(const BigBlockConfig& config);

private:
    void DealSodaBomb(const BigBlockConfig& config, const std::string& kind);
    void DealWindmill(const BigBlockConfig& config, const std::string& kind);
    void DealScarf(const BigBlockConfig& config, const std::string& kind);
    void DealDefault(const std::string& kind);
};

class SeparatorItem : public Engine::Widget {
public:
    void Init(const SeparatorConfig& config);
};

class BossChessBoardItem : public Engine::Widget {
public:
    void Init(const BossObjectConfig& config);
};

// Marks where a walk starts or ends.
class ActivityChessItem : public Engine::Widget {
public:
    void Init(const TerrainConfig& config);
};

}  // namespace LevelEditor
