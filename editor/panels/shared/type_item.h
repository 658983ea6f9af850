#pragma once

#include "editor/level/catalogue_config.h"
#include "engine/scene/view.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"

namespace LevelEditor {

// One of an object's parts in a list: a block, a surface, a chip's buff or container. It shows the part's
// kind, which can be changed, and has buttons to edit it and to take it away.
class TypeItem : public Engine::Component {
public:
    using Callback = Engine::Delegate<void(TypeItem&)>;
    using TypeChosen = Engine::Delegate<void(TypeItem&, const UIInfoConfig& type)>;

    // The record is the owner's to change.
    void Init(const std::string& uiDataKey, const TypeChosen& onTypeChanged, const Callback& onEdit,
              const Callback& onRemove);
    const std::shared_ptr<CustomDataConfig>& config() const { return m_Config; }
    void SetConfig(const std::shared_ptr<CustomDataConfig>& config);

    void SetDropdownInteractable(bool interactable) { view->typeDropdown->SetInteractable(interactable); }
    void HighLight() { view->background->SetColor({0.5f, 0.5f, 0.5f, 1}); }
    void CancelHighLight() { view->background->SetColor({}); }

    static void Operations(auto& list) {
        list("OnEditClicked", &TypeItem::OnEditClicked);
        list("OnDeleteClicked", &TypeItem::OnDeleteClicked);
    }

private:
    void OnTypeValueChanged(int type);
    void OnEditClicked();
    void OnDeleteClicked();

    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<Engine::Dropdown> typeDropdown = row.Need("TypeDropdown");
        Engine::Ref<Engine::Image> background = row.Need("");
    };
    Engine::View<Parts> view{*this};
    std::string m_UIDataKey;
    std::vector<std::string> m_Types;
    std::shared_ptr<CustomDataConfig> m_Config;
    TypeChosen m_OnTypeChangedCallback;
    Callback m_OnEditCallback, m_OnRemoveCallback;
};

}  // namespace LevelEditor
