#include "editor/panels/shared/type_item.h"

#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/type_choice.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

void TypeItem::Init(const std::string& uiDataKey, const Callback& onTypeChanged, const Callback& onEdit,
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

// Blocks and surfaces change in all selected cells, a chip's parts only here.
void TypeItem::OnTypeValueChanged(int type) {
    const UIInfoConfig& kind = *Manager::GetUIInfoConfigByName(m_UIDataKey, m_Types.at(type));
    auto list = m_UIDataKey == Manager::BLOCK_INFO_CONFIG     ? &PlatformConfig::uppers
                : m_UIDataKey == Manager::SURFACE_INFO_CONFIG ? &PlatformConfig::lowers
                                                              : nullptr;
    if (!list) kind.Reset(*m_Config);
    if (list)
        for (const auto& cell : LevelEditorManager::instance->GetSelectedTerrainItems()) {
            if (!cell->config() || !cell->config()->p) continue;
            const auto& records = (*cell->config()->p).*list;
            if (index < std::ssize(records)) kind.Reset(*records[static_cast<std::size_t>(index)]);
        }
    if (m_OnTypeChangedCallback) m_OnTypeChangedCallback(*this);
}

void TypeItem::OnEditClicked() {
    if (m_OnEditCallback) m_OnEditCallback(*this);
}
void TypeItem::OnDeleteClicked() {
    if (m_OnRemoveCallback) m_OnRemoveCallback(*this);
}

}  // namespace LevelEditor
