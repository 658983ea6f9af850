#include "editor/level/level_config.h"

namespace LevelEditor {
namespace {

struct Board {
    int w, h;

    bool Has(Coord cell) const { return cell.GreaterEqualsThanZero() && cell.x < w && cell.y < h; }

    bool Fits(Coord cell) const { return Has(cell); }
    bool Fits(const std::shared_ptr<SeparatorConfig>& one) const {
        return Has(one->adjoinCoord[0]) || Has(one->adjoinCoord[1]);
    }
    template <std::derived_from<TerrainConfig> T>
    bool Fits(const std::shared_ptr<T>& cell) const {
        return Has(cell->c);
    }
    template <class T>
    bool Fits(const std::shared_ptr<T>& one) const {
        return std::ranges::all_of(one->coords, [this](Coord cell) { return Has(cell); });
    }
};

bool Contains(const auto& list, const auto& one) { return std::ranges::find(list, one) != list.end(); }

struct Resizing {
    Board before, now;

    // `whole` also has what was cut off, all in the order of the file, so that it comes back to its place.
    template <class T>
    void Fit(std::vector<T>& list, std::vector<T>& whole) const {
        std::erase_if(whole, [&](const T& one) { return before.Fits(one) && !Contains(list, one); });
        for (const T& one : list)
            if (!Contains(whole, one)) whole.push_back(one);
        list.clear();
        std::ranges::copy_if(whole, std::back_inserter(list), [this](const T& one) { return now.Fits(one); });
    }

    // The same where only one can lie on a cell: what was laid there since then stays.
    template <class T>
    void FitAlone(Records<T>& list, Records<T>& whole) const {
        Fit(list, whole);
        const auto all = list;
        std::erase_if(list, [&](const auto& back) {
            return !before.Fits(back) && std::ranges::any_of(all, [&](const auto& one) {
                return before.Fits(one) &&
                       std::ranges::find_first_of(one->coords, back->coords) != one->coords.end();
            });
        });
    }

    template <class Cell>
    struct LinkEnd {
        Coord Cell::* partner;
        std::string Cell::* color = nullptr;
    };

    // Both ends of a link name each other. One that comes back takes its partner again, unless that has
    // another by then.
    template <class Cell>
    void Tie(const Records<Cell>& cells, LinkEnd<Cell> start, LinkEnd<Cell> end) const {
        for (const auto& cell : cells)
            for (auto [own, other] : {std::pair(start, end), std::pair(end, start)}) {
                const Coord place = (*cell).*own.partner;
                if (place == noCell || (before.Has(cell->c) && now.Has(place))) continue;
                auto partner = std::ranges::find(cells, place, [](const auto& one) { return one->c; });
                if (partner != cells.end() &&
                    ((**partner).*other.partner == noCell || (**partner).*other.partner == cell->c)) {
                    (**partner).*other.partner = cell->c;
                    if (own.color) (**partner).*other.color = (*cell).*own.color;
                } else {
                    (*cell).*own.partner = noCell;
                    if (own.color) ((*cell).*own.color).clear();
                }
            }
    }
    template <class Track>
    void TieJumps(const Records<Track>& tracks) const {
        Tie<Track>(tracks, {&Track::rt, &Track::tc}, {&Track::rts, &Track::tsc});
    }
};

}  // namespace

void LevelConfig::Resize(int width, int height) {
    const Resizing size{{w, h}, {width, height}};
    w = width;
    h = height;
    if (!whole_) whole_ = std::make_shared<LevelConfig>();
    size.FitAlone(covers, whole_->covers);
    size.FitAlone(bossInfoConfig->bossList, whole_->bossInfoConfig->bossList);
    size.Fit(bigBlocks, whole_->bigBlocks);
    size.Fit(separators, whole_->separators);
    for (const auto& skill : bossInfoConfig->skillLib)
        size.Fit(skill->locationConfig->coords, skill->locationConfig->whole);
    size.Fit(gts, whole_->gts);
    size.Fit(rts, whole_->rts);
    size.Fit(wts, whole_->wts);

    Records<TerrainConfig> cells(gts.begin(), gts.end());
    cells.insert(cells.end(), rts.begin(), rts.end());
    cells.insert(cells.end(), wts.begin(), wts.end());
    size.Tie<TerrainConfig>(cells, {&TerrainConfig::t}, {&TerrainConfig::ts});
    size.TieJumps(rts);
    size.TieJumps(wts);
}

void LevelConfig::SwitchBosses(bool on) {
    const Board board{w, h};
    if (whole_) Resize(largestSize, largestSize);  // So that those that it cut off go with the others.
    auto exchange = [on](auto& list, auto& waiting) {
        if (on) std::ranges::copy(waiting, std::inserter(list, list.begin()));
        waiting = on ? std::remove_reference_t<decltype(list)>() : std::exchange(list, {});
    };
    exchange(bossInfoConfig->bossList, switchedOff_.bossList);
    exchange(bossInfoConfig->skillLib, switchedOff_.skillLib);
    exchange(bossInfoConfig->bossLib, switchedOff_.bossLib);
    bossInfoConfig->hasBoss = on;
    if (whole_) Resize(board.w, board.h);
}

}  // namespace LevelEditor
