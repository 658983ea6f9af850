#pragma once

#include "engine/scene/animator.h"
#include "engine/scene/view.h"

namespace BKPublic::UI {

// A dialog or a panel on which paws walk as long as it is open.
template <class Panel>
class WalkingPaws : public Panel {
public:
    void Open() override {
        Panel::Open();
        view->paws->SetEnabled(true);
        view->paws->Play("loading");
    }
    void Close() override {
        Panel::Close();
        view->paws->SetEnabled(false);
    }

private:
    struct Parts {
        Engine::SceneObject& dialog;
        Engine::Ref<Engine::Animator> paws = dialog.Need("ImageLoadingBg/ImageLoading");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::UI
