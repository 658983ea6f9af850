#pragma once

#include "editor/level/record.h"
#include "engine/scene/component.h"

namespace LevelEditor {

// One of an object's parts in a list: a block, a surface, a chip's buff or container. It shows the part's
// kind, which can be changed, and has buttons to edit it and to take it away.
class TypeItem : public Engine::Component {
public:
    using Callback = Engine::Delegate<void(TypeItem&)>;

    int index = 0;  // The place of its record in the lists of the chosen cells.

    void Init(const std::string& uiDataKey, const Callback& onTypeChanged, const Callback& onEdit,
              const Callback& onRemove);
    const std::shared_ptr<CustomDataConfig>& config() const { return m_Config; }
    void SetConfig(const std::shared_ptr<CustomDataConfig>& config);

    void SetDropdownInteractable(bool interactable);
    void HighLight();
    void CancelHighLight();

private:
    std::string m_UIDataKey;
    std::shared_ptr<CustomDataConfig> m_Config;
    Callback m_OnTypeChangedCallback, m_OnEditCallback, m_OnRemoveCallback;
};

}  // namespace LevelEditor
