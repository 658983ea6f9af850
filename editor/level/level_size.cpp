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

// Only one cover and one boss can lie on a cell.
template <class T>
bool InEachOthersWay(const T& one, const T& other) {
    if constexpr (std::same_as<T, std::shared_ptr<CoverConfig>> ||
                  std::same_as<T, std::shared_ptr<BossObjectConfig>>)
        return std::ranges::find_first_of(one->coords, other->coords) != one->coords.end();
    return false;
}

// What the smaller board cut off comes back to its place in the list. What the designer did there since then
// holds: what he deleted stays away, and so does what is in the way of something new.
template <class T>
void GetBack(std::vector<T>& list, std::vector<T>& whole, const Board& smaller) {
    std::vector<T> added;
    std::ranges::copy_if(list, std::back_inserter(added),
                         [&](const T& one) { return !Contains(whole, one); });
    std::erase_if(whole, [&](const T& one) {
        if (smaller.Fits(one)) return !Contains(list, one);
        return std::ranges::any_of(added, [&](const T& other) { return InEachOthersWay(one, other); });
    });
    std::ranges::copy(added, std::back_inserter(whole));
    list = std::exchange(whole, {});
}

// Both ends of a link name each other: an even one and the odd one after it.
struct LinkEnd {
    Coord& partner;
    std::string* color = nullptr;

    void Set(Coord to, const std::string& itsColor) const {
        partner = to;
        if (color) *color = itsColor;
    }
};

std::vector<LinkEnd> EndsAt(TerrainConfig& cell) {
    std::vector<LinkEnd> ends{{cell.t}, {cell.ts}};
    auto addJumps = [&](auto* track) {
        if (!track) return;
        ends.push_back({track->rt, &track->tc});
        ends.push_back({track->rts, &track->tsc});
    };
    addJumps(dynamic_cast<RailwayTerrainConfig*>(&cell));
    addJumps(dynamic_cast<WalkwayTerrainConfig*>(&cell));
    return ends;
}

Records<TerrainConfig> CellsOf(const auto& level) {
    Records<TerrainConfig> cells(level.gts.begin(), level.gts.end());
    cells.insert(cells.end(), level.rts.begin(), level.rts.end());
    cells.insert(cells.end(), level.wts.begin(), level.wts.end());
    return cells;
}

struct CutLink {
    std::shared_ptr<TerrainConfig> cell;  // Which stayed.
    std::size_t end;
    Coord partner;
    std::string color;

    void GetBack(const Records<TerrainConfig>& cells) const {
        const LinkEnd own = EndsAt(*cell)[end];
        if (own.partner == noCell && Contains(cells, cell)) return own.Set(partner, color);
        // The designer removed the cell or linked it elsewhere, which its former partner doesn't know.
        for (const auto& one : cells) {
            if (one->c != partner) continue;
            const auto ends = EndsAt(*one);
            if (const auto back = end ^ 1; back < ends.size() && ends[back].partner == cell->c)
                ends[back].Set(noCell, "");
        }
    }
};

}  // namespace

// All that lies on the board, in the order of the file, and the links that led to what was cut off.
struct LevelConfig::Whole {
    Records<CoverConfig> covers;
    Records<BossObjectConfig> bosses;
    Records<BigBlockConfig> bigBlocks;
    Records<SeparatorConfig> separators;
    Records<GroundTerrainConfig> gts;
    Records<RailwayTerrainConfig> rts;
    Records<WalkwayTerrainConfig> wts;
    std::vector<CutLink> links;
};

void LevelConfig::EachList(auto work) {
    work(covers, whole_->covers);
    work(bossInfoConfig->bossList, whole_->bosses);
    work(bigBlocks, whole_->bigBlocks);
    work(separators, whole_->separators);
    for (const auto& skill : bossInfoConfig->skillLib)
        work(skill->locationConfig->coords, skill->locationConfig->whole);
    work(gts, whole_->gts);
    work(rts, whole_->rts);
    work(wts, whole_->wts);
}

void LevelConfig::GetBackWhole() {
    if (!whole_) return;
    EachList([smaller = Board{w, h}](auto& list, auto& whole) { GetBack(list, whole, smaller); });
    const auto cells = CellsOf(*this);
    for (const CutLink& link : whole_->links) link.GetBack(cells);
    whole_.reset();
}

void LevelConfig::CutTo(int width, int height) {
    w = width;
    h = height;
    const Board board{w, h};
    whole_ = std::make_shared<Whole>();
    EachList([&](auto& list, auto& whole) {
        whole = list;
        std::erase_if(list, [&](const auto& one) { return !board.Fits(one); });
    });
    for (const auto& cell : CellsOf(*this)) {
        const auto ends = EndsAt(*cell);
        for (std::size_t i = 0; i < ends.size(); ++i) {
            const auto& [partner, color] = ends[i];
            if (partner == noCell || board.Has(partner)) continue;
            whole_->links.push_back({cell, i, partner, color ? *color : ""});
            ends[i].Set(noCell, "");
        }
    }
}

void LevelConfig::Resize(int width, int height) {
    GetBackWhole();
    CutTo(width, height);
}

void LevelConfig::SwitchBosses(bool on) {
    const bool wasCut = whole_ != nullptr;
    GetBackWhole();
    auto exchange = [on](auto& list, auto& waiting) {
        if (on) std::ranges::copy(waiting, std::inserter(list, list.begin()));
        waiting = on ? std::remove_reference_t<decltype(list)>() : std::exchange(list, {});
    };
    exchange(bossInfoConfig->bossList, switchedOff_.bossList);
    exchange(bossInfoConfig->skillLib, switchedOff_.skillLib);
    exchange(bossInfoConfig->bossLib, switchedOff_.bossLib);
    bossInfoConfig->hasBoss = on;
    if (wasCut) CutTo(w, h);
}

void LevelConfig::ForgetBoss(int id) {
    auto is = [id](const auto& placed) { return placed->libId == id; };
    std::erase_if(bossInfoConfig->bossList, is);
    if (whole_) std::erase_if(whole_->bosses, is);
}

void LevelConfig::ForgetGenerateLib(int id) {
    auto forget = [id](const auto& level) {
        for (const auto& cell : CellsOf(level)) std::erase(cell->gls, id);
    };
    forget(*this);
    if (whole_) forget(*whole_);
}

void LevelConfig::ForgetWalkMark(bool WalkwayTerrainConfig::* mark) {
    auto forget = [mark](const auto& level) {
        for (const auto& track : level.wts) (*track).*mark = false;
    };
    forget(*this);
    if (whole_) forget(*whole_);
}

}  // namespace LevelEditor
