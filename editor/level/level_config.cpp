#include "editor/level/level_config.h"

namespace LevelEditor {

LevelConfig::LevelConfig(LevelType type, int levelId, int width, int height)
    : t(type), id(levelId), w(width), h(height), chips{ChipObjectConfig::Empty()} {}

std::shared_ptr<LevelConfig> LevelConfig::Read(std::string_view json) {
    auto level = Engine::ReadJson<std::shared_ptr<LevelConfig>>(json);
    if (!level) throw Engine::ArgumentError("it is empty");
    for (int size : {level->w, level->h})
        if (size < 0 || size > largestSize)
            throw Engine::ArgumentError(
                Engine::Format("a board of {0} x {1} cells is none", level->w, level->h));
    return level;
}

std::string LevelConfig::Write() {
    return Engine::FieldValue<std::shared_ptr<LevelConfig>>::Write(*this).WriteIndented(2);
}

void LevelConfig::Resize(int width, int height) {
    w = width;
    h = height;
    auto outside = [this](Coord cell) { return !cell.GreaterEqualsThanZero() || cell.x >= w || cell.y >= h; };

    auto reachesOut = [&](const auto& item) { return std::ranges::any_of(item->coords, outside); };
    std::erase_if(covers, reachesOut);
    std::erase_if(bigBlocks, reachesOut);
    std::erase_if(bossInfoConfig->bossList, reachesOut);
    std::erase_if(separators,
                  [&](const auto& one) { return std::ranges::all_of(one->adjoinCoord, outside); });
    for (const auto& skill : bossInfoConfig->skillLib) std::erase_if(skill->locationConfig->coords, outside);

    auto cut = [&](auto& cells) {
        std::erase_if(cells, [&](const auto& cell) { return outside(cell->c); });
        for (const auto& cell : cells)
            for (Coord* teleport : {&cell->t, &cell->ts})
                if (outside(*teleport)) *teleport = noCell;
    };
    cut(gts);
    cut(rts);
    cut(wts);

    auto cutLink = [&](Coord& partner, std::string& color) {
        if (!outside(partner)) return;
        partner = noCell;
        color.clear();
    };
    auto cutLinks = [&](const auto& tracks) {
        for (const auto& track : tracks) {
            cutLink(track->rt, track->tc);
            cutLink(track->rts, track->tsc);
        }
    };
    cutLinks(rts);
    cutLinks(wts);
}

bool LevelConfig::IsEdited() { return !unedited_ || (!unedited_->empty() && *unedited_ != Write()); }

void LevelConfig::MarkShown() {
    if (unedited_ && unedited_->empty()) unedited_ = Write();
}

}  // namespace LevelEditor
