#pragma once

#include "engine/scene/animator.h"
#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// Keeps the player from pressing anything twice while a server thinks.
class DialogLoading : public DialogBase {
public:
    static constexpr auto prefab = "prefab/loading";
    void Open() override;
    void Close() override;

private:
    struct Parts {
        SceneObject& dialog;
        Ref<Engine::Animator> paws = dialog.Need("ImageLoadingBg/ImageLoading");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::DaDed::Vessel::UI
