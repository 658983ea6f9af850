#pragma once

#include "editor/level/record.h"
#include "editor/panels/shared/row_list.h"
#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// A list that opens below its button, above everything else. A click beside it closes it.
class PropertyItemUIArrayBase : public Engine::Component {
public:
    void Open();
    void Close();

    void OnCreated() override;

protected:
    virtual void OnShowItems(Engine::LayoutRect& container) = 0;

private:
    struct Parts {
        Engine::SceneObject& item;
        Engine::Ref<Engine::Button> m_EditorButton = item.Need("Edit"), blocker = item.Need("Blocker");
        Engine::Ref<Engine::LayoutRect> list = item.Need("List"),
                                        container = item.Need("List/Viewport/Content");
    };
    Engine::View<Parts> view{*this};
};

// With a switch for each of several texts.
class PropertyItemUIArrayBool : public PropertyItemUIArrayBase {
public:
    Engine::Delegate<void(const std::string& entry, bool on)> OnValueChange;

    // Which are on, and what designers read for them.
    void SetConfig(Engine::OrderedMap<std::string, bool> data, Properties displayNameMap);

protected:
    void OnShowItems(Engine::LayoutRect& container) override;

private:
    Engine::OrderedMap<std::string, bool> m_Data;
    Properties m_displayNameMap;
};

}  // namespace LevelEditor
