/*
 * Keeps the rows of one section in step with the blocks or surfaces of the selected cells.
 * Refresh() builds the rows from the big blocks on the selection and the parts of the cell with
 * the fewest, and hooks each row up to the handlers for opening, changing and removing. The
 * handlers write to big blocks by type and to parts inside cells through ChangeSame(), which
 * redraws each cell. All changes except that of a property end in Refresh(), which closes the open
 * part.
 */
#include "editor/panels/cells/cell_part_list.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

// The type is copied on purpose. OnTypeChanged() resets the row's own record halfway through the
// cells, and with a reference the search in the next cell would look for the new type instead of
// the old one.
auto IsOf(const std::string& type) {
    return [type](const auto& part) { return part->type == type; };
}

}  // namespace

CellPartList::CellPartList(const Engine::SceneObject& section, const Kind& kind)
    : kind_(kind),
      rows_(section.Need<Engine::LayoutRect>("List/Viewport/Content"), {{5, -5}, {0, -40}, 10}),
      properties_(section.Need<Engine::LayoutRect>("Properties/Viewport/Content"), PropertyKinds::All) {}

// Surfaces have no counterpart among the big blocks, so their list gets none.
Records<BigBlockConfig> CellPartList::BigBlocks() const {
    if (kind_.records != &PlatformConfig::uppers) return {};
    return RecordsOn(SelectedCells(), Manager::currentLevel->bigBlocks);
}

// Cells without a platform don't count: with 3, 2 and no platform, the cell with 2 is taken. The
// first cell wins a tie. The list is a copy, but its records are the cell's own, so a change
// through a row reaches the level.
Records<CustomDataConfig> CellPartList::FewestParts() const {
    const Records<CustomDataConfig>* fewest = nullptr;
    for (const auto& cell : SelectedCells()) {
        if (!cell->config()->p) continue;
        const auto& parts = (*cell->config()->p).*kind_.records;
        if (!fewest || parts.size() < fewest->size()) fewest = &parts;
    }
    return fewest ? *fewest : Records<CustomDataConfig>();
}

// Hands over the parts of each cell that can have some, and draws them anew.
void CellPartList::ChangeCells(auto change) {
    for (const auto& cell : SelectedCells()) {
        if (!cell->config()->p) continue;
        change((*cell->config()->p).*kind_.records);
        ((*cell).*kind_.draw)();
    }
}

// Hands over the parts of each cell, with the place of the one that the row stands for.
void CellPartList::ChangeSame(const TypeItem& row, auto change) {
    const auto isOfType = IsOf(row.config()->type);
    const auto end = std::ranges::find(rows_.rows, &row, &Engine::Ref<TypeItem>::Get);
    // Counts the rows of the same type above this one. With honeycomb, stone, stone, the last row
    // gives 1.
    const auto before =
        std::count_if(rows_.rows.begin(), end, [&](const auto& other) { return isOfType(other->config()); });
    ChangeCells([&](auto& parts) {
        auto found = parts.end();
        std::ptrdiff_t passed = 0;
        // Remembers the latest match and stops once it has passed one more than stand before the
        // row. For 1, a cell with stone, fan, stone gives its third part, a cell with a single
        // stone gives that one, and a cell without stones is left alone.
        for (auto part = parts.begin(); part != parts.end() && passed <= before; ++part)
            if (isOfType(*part)) {
                found = part;
                ++passed;
            }
        if (found != parts.end()) change(parts, found);
    });
}

void CellPartList::Refresh() {
    const auto bigBlocks = BigBlocks();
    Records<CustomDataConfig> parts(bigBlocks.begin(), bigBlocks.end());
    std::ranges::copy(FewestParts(), std::back_inserter(parts));
    rows_.Show(parts, [&](TypeItem& row, const auto& part) {
        row.Init(
            kind_.catalogue,
            [this](TypeItem& changed, const UIInfoConfig& type) { OnTypeChanged(changed, type); },
            [this](TypeItem& opened) { Open(opened); }, [this](TypeItem& removed) { OnRemove(removed); });
        row.SetConfig(part);
        // A big block can't change its type in the list, so OnTypeChanged() only has to deal with
        // parts inside cells.
        row.SetDropdownInteractable(!dynamic_cast<const BigBlockConfig*>(part.get()));
    });
    properties_.Clear();
    // The rows may stand for other parts now, so the old row must not count as open.
    open_ = nullptr;
}

void CellPartList::Add(const UIInfoConfig& info) {
    // Each cell gets a record of its own, so that a later change to one cell alone doesn't show in
    // the others.
    ChangeCells([&](auto& parts) { info.Reset(*parts.emplace_back(std::make_shared<CustomDataConfig>())); });
    Refresh();
}

void CellPartList::Clear() {
    if (!BigBlocks().empty()) {
        RemoveOn(SelectedCells(), Manager::currentLevel->bigBlocks);
        LevelEditorManager::instance->RefreshBigBlock();
    }
    ChangeCells([](auto& parts) { parts.clear(); });
    Refresh();
}

void CellPartList::Open(TypeItem& row) {
    if (open_) open_->CancelHighLight();
    open_ = row;
    row.HighLight();
    const auto& part = *row.config();
    properties_.Show(Manager::GetUIInfoConfigByName(kind_.catalogue, part.type), part.ps,
                     [this](PropertyItem& property) { OnPropertyUpdate(property); });
}

// Drawing puts the parts in another order, so the rows are made anew and the same part is opened there.
void CellPartList::OnTypeChanged(TypeItem& row, const UIInfoConfig& type) {
    // Held before anything is redrawn, because after Refresh() this row may stand for another
    // part. The reset keeps the record itself, so comparing pointers finds it again.
    const auto part = row.config();
    ChangeSame(row, [&](auto&, auto changed) { type.Reset(**changed); });
    Refresh();
    for (const auto& next : rows_.rows)
        if (next->config() == part) return Open(*next);
}

void CellPartList::OnRemove(TypeItem& row) {
    const auto isOfType = IsOf(row.config()->type);
    if (auto bigBlocks = BigBlocks(); std::ranges::any_of(bigBlocks, isOfType)) {
        // Big blocks go by type, not by row: all of that type on the selection are erased.
        for (const auto& block : bigBlocks)
            if (isOfType(block)) std::erase(Manager::currentLevel->bigBlocks, block);
        LevelEditorManager::instance->RefreshBigBlock();
    }
    ChangeSame(row, [](auto& parts, auto part) { parts.erase(part); });
    Refresh();
}

void CellPartList::OnPropertyUpdate(PropertyItem& property) {
    const auto isOfType = IsOf(open_->config()->type);
    const std::string key = property.GetKey(), value = property.GetValue();
    if (auto bigBlocks = BigBlocks(); std::ranges::any_of(bigBlocks, isOfType)) {
        for (const auto& block : bigBlocks)
            if (isOfType(block)) block->SetProperty(key, value);
        LevelEditorManager::instance->RefreshBigBlock();
    }
    // The rows aren't made anew here, so the properties stay open while the designer goes on
    // typing.
    ChangeSame(*open_, [&](auto&, auto part) { (*part)->SetProperty(key, value); });
}

}  // namespace LevelEditor
