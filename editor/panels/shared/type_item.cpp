/*
 * Binds one row of a list to its record. Init stores the catalogue's type names and the callbacks,
 * SetConfig shows a record's type, and picks and clicks go out through the callbacks. Init has to
 * come first, because SetConfig looks the type up in the stored names.
 */
#include "editor/panels/shared/type_item.h"

#include "editor/panels/shared/type_choice.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

void TypeItem::Init(const std::string& uiDataKey, const TypeChosen& onTypeChanged, const Callback& onEdit,
                    const Callback& onRemove) {
    m_UIDataKey = uiDataKey;
    m_Types = Manager::GetUIInfoConfigNameList(uiDataKey);
    view->typeDropdown->SetOptions(Manager::GetUIInfoConfigDisplayNameList(uiDataKey));
    m_OnTypeChangedCallback = onTypeChanged;
    m_OnEditCallback = onEdit;
    m_OnRemoveCallback = onRemove;
    view->typeDropdown->onValueChanged.Add({this, &TypeItem::OnTypeValueChanged});
}

void TypeItem::SetConfig(const std::shared_ptr<CustomDataConfig>& config) {
    m_Config = config;
    ShowValue(*view->typeDropdown, m_Types, config->type);
}

void TypeItem::OnTypeValueChanged(int type) {
    // The index counts in m_Types, so names and display names must come in the same order.
    if (m_OnTypeChangedCallback)
        m_OnTypeChangedCallback(*this, *Manager::GetUIInfoConfigByName(m_UIDataKey, m_Types.at(type)));
}

void TypeItem::OnEditClicked() {
    if (m_OnEditCallback) m_OnEditCallback(*this);
}
void TypeItem::OnDeleteClicked() {
    if (m_OnRemoveCallback) m_OnRemoveCallback(*this);
}

}  // namespace LevelEditor
