/*
 * Edits one list of a chip's parts in place, with a row for each part and property widgets for the
 * one being edited. Add and OnRemove change the shared list and then call Show to rebuild the
 * rows; OnEdit fills the widgets, whose changes go straight into the part.
 */
#include "editor/panels/chips/chip_part_list.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

ChipPartList::ChipPartList(Engine::SceneObject& panel, const std::string& name, std::string catalogue)
    : catalogue_(std::move(catalogue)),
      rows_(panel.Need<Engine::LayoutRect>(name + "/Viewport/Content"), {{5, -5}, {0, -40}, 10}),
      properties_(panel.Need<Engine::LayoutRect>(name + "Properties/Viewport/Content"),
                  PropertyKinds::ChoicesAndNumbers) {}

void ChipPartList::Show(std::shared_ptr<Records<CustomDataConfig>> parts) {
    parts_ = std::move(parts);
    // The old rows go below, so the widgets of the part edited until now must go as well.
    properties_.Clear();
    rows_.Show(*parts_, [this](TypeItem& row, const auto& part) {
        row.Init(catalogue_, {this, &ChipPartList::OnTypeChanged}, {this, &ChipPartList::OnEdit},
                 {this, &ChipPartList::OnRemove});
        row.SetConfig(part);
    });
}

void ChipPartList::Add(const std::string& type) {
    auto part = std::make_shared<CustomDataConfig>();
    Manager::GetUIInfoConfigByName(catalogue_, type)->Reset(*part);
    parts_->push_back(part);
    Show(parts_);
}

void ChipPartList::OnEdit(TypeItem& row) {
    if (selected_) selected_->CancelHighLight();
    selected_ = row;
    row.HighLight();
    // The callback below keeps its own pointer to the part, so it does not depend on the row.
    const auto part = row.config();
    properties_.Show(Manager::GetUIInfoConfigByName(catalogue_, part->type), part->ps,
                     [part](PropertyItem& item) { part->SetProperty(item.GetKey(), item.GetValue()); });
}

void ChipPartList::OnTypeChanged(TypeItem& row, const UIInfoConfig& type) {
    type.Reset(*row.config());
    // Only the edited row has widgets on show, and they must now follow the new type.
    if (selected_ == Engine::Ref<TypeItem>(row)) OnEdit(row);
}

void ChipPartList::OnRemove(TypeItem& row) {
    std::erase(*parts_, row.config());
    Show(parts_);
}

}  // namespace LevelEditor
