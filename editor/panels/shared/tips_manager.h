#pragma once

#include "editor/panels/shared/panel.h"
#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

namespace LevelEditor {

// Tells the designer something. Without its close button it stays until its owner hides it.
class TipsManager : public Popup<TipsManager> {
public:
    void ShowTips(const std::string& text, bool showCloseBtn);
    void HideTips() { Close(); }

    void OnCreated() override;

private:
    struct Parts {
        Engine::SceneObject& popup;
        Engine::Ref<Engine::Label> tipsText = popup.Need("Text");
        Engine::Ref<Engine::Button> closeBtn = popup.Need("Close");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace LevelEditor
