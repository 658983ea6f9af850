#include "editor/panels/shared/type_item.h"

namespace LevelEditor {

void TypeItem::Init(const std::string& uiDataKey, const Callback& onTypeChanged, const Callback& onEdit,
                    const Callback& onRemove) {
    m_UIDataKey = uiDataKey;
    m_OnTypeChangedCallback = onTypeChanged;
    m_OnEditCallback = onEdit;
    m_OnRemoveCallback = onRemove;
}

void TypeItem::SetConfig(const std::shared_ptr<CustomDataConfig>& config) { m_Config = config; }
void TypeItem::SetDropdownInteractable(bool /*interactable*/) {}
void TypeItem::HighLight() {}
void TypeItem::CancelHighLight() {}

}  // namespace LevelEditor
