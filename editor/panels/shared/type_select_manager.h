/*
 * Declares a popup that offers a dictionary's entries as buttons and hands the chosen key to a
 * delegate.
 */
#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/shared/panel.h"
#include "editor/panels/shared/row_list.h"
#include "engine/scene/view.h"
#include "engine/ui/button.h"

namespace LevelEditor {

// Lets the designer choose one of several things, and calls back with its key.
class TypeSelectManager : public Popup<TypeSelectManager> {
public:
    using Selected = Engine::Delegate<void(const std::string& key)>;

    void Show(const TypeDic& typeDic, const Selected& selectedCallback);
    void Hide();

    void OnCreated() override;

private:
    void OnTypeSelectedHandle(const std::string& key);

    struct Parts {
        // Must stay the first member, since the initializers below use it and run in the order of
        // declaration.
        Engine::SceneObject& popup;
        Engine::Ref<Engine::Button> closeButton = popup.Need("Close");
        RowList<Engine::Button> types{popup.Need<Engine::LayoutRect>("List/Viewport/Content"),
                                      {{0, -35}, {0, -50}, 20},
                                      "TypeSelectItem"};
    };
    Engine::View<Parts> view{*this};
    // Also tells whether the offer is still the same: if it equals the callback that has just run,
    // the popup closes.
    Selected m_SelectedCallback;
};

}  // namespace LevelEditor
