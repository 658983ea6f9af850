#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/shared/property_list.h"
#include "editor/panels/shared/row_list.h"
#include "editor/panels/shared/type_item.h"

namespace LevelEditor {

// What a chip carries of one kind, buffs or containers, with the properties of the one that is edited. The
// rows and the widgets lie in two lists of the panel.
class ChipPartList {
public:
    ChipPartList(Engine::SceneObject& panel, const std::string& name, std::string catalogue);

    void Show(std::shared_ptr<Records<CustomDataConfig>> parts);
    void Add(const std::string& type);

private:
    void OnEdit(TypeItem& row);
    void OnTypeChanged(TypeItem& row, const UIInfoConfig& type);
    void OnRemove(TypeItem& row);

    std::string catalogue_;
    std::shared_ptr<Records<CustomDataConfig>> parts_;
    RowList<TypeItem> rows_;
    PropertyList properties_;
    Engine::Ref<TypeItem> selected_;
};

}  // namespace LevelEditor
