#pragma once

#include "engine/scene/animator.h"
#include "engine/scene/view.h"
#include "kit/ui/dialogs/dialog_base.h"

namespace BKPublic::UI {

// Keeps the player from pressing anything twice while a server thinks.
class DialogLoading : public DialogBase {
public:
    static constexpr auto prefab = "prefab/loading";
    void Open() override;
    void Close() override;

private:
    struct Parts {
        Engine::SceneObject& dialog;
        Engine::Ref<Engine::Animator> paws = dialog.Need("ImageLoadingBg/ImageLoading");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::UI
