#pragma once

#include "engine/scene/view.h"
#include "engine/ui/input_field.h"
#include "kit/ui/pub_button.h"

namespace BKPublic::UI {

// Empties the field that it stands in, and shows itself only while there is something to empty.
class ButtonEmptyInput : public Engine::Component {
public:
    void OnCreated() override;

private:
    void Follow(const std::string& text) { Owner().SetActive(!text.empty()); }
};

// Shows and hides the characters of the password field that it stands in.
class ButtonViewPassword : public Engine::Component {
public:
    void OnCreated() override;
    bool Show() const { return show; }
    void SetShow(bool shows);

private:
    struct Parts {
        Engine::SceneObject& button;
        Engine::Ref<Engine::SceneObject> shown = button.Need("ImageShowPassword"),
                                         hidden = button.Need("ImageHiddenPassword");
    };
    Engine::View<Parts> view{*this};
    bool show = false;
};

}  // namespace BKPublic::UI
