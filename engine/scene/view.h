#pragma once

#include <memory>

#include "engine/scene/scene_object.h"

namespace Engine {

// The parts of its object tree that a component works with, one line each. They are looked up together when
// the first one is used, and the error for a missing one names its path.
//
//     class LoginDialog : public Component {
//         ...
//         struct Parts {
//             SceneObject& dialog;
//             Ref<InputField> account = dialog.Need("Account");
//             Ref<Button> ok = dialog.Need("Buttons/Ok");
//         };
//         View<Parts> view{*this};  // view->ok->SetInteractable(false);
//     };
template <class Parts>
class View {
public:
    explicit View(const Component& owner) : owner_(owner) {}

    Parts* operator->() {
        if (!parts_) parts_.reset(new Parts{owner_.Owner()});
        return parts_.get();
    }

private:
    const Component& owner_;
    std::unique_ptr<Parts> parts_;
};

}  // namespace Engine
