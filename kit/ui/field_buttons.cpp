/*
 * Wires two buttons to the input field above them: one empties it, the other switches between
 * readable and password content.
 */
#include "kit/ui/field_buttons.h"

namespace BKPublic::UI {

void ButtonEmptyInput::OnCreated() {
    auto field = Owner().GetAbove<Engine::InputField>();
    field->onValueChanged.Add({this, &ButtonEmptyInput::Follow});
    Owner().Need<PubButton>("").onClick.Add([field] { field->SetText(""); });
    // The handler runs on changes, so the text that is already there is passed on by hand.
    Follow(field->Text());
}

void ButtonViewPassword::OnCreated() {
    Owner().Need<PubButton>("").onClick.Add([this] { SetShow(!show); });
    // Brings both icons and the field in line with `show` from the beginning.
    SetShow(false);
}

void ButtonViewPassword::SetShow(bool shows) {
    show = shows;
    view->shown->SetActive(show);
    view->hidden->SetActive(!show);
    Owner().GetAbove<Engine::InputField>()->SetContent(show ? Engine::InputContent::Any
                                                            : Engine::InputContent::Password);
}

}  // namespace BKPublic::UI
