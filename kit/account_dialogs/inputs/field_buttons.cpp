#include "kit/account_dialogs/inputs/field_buttons.h"

namespace BKPublic::DaDed::Vessel::UI {

void ButtonEmptyInput::OnCreated() {
    auto field = Owner().GetAbove<InputField>();
    field->onValueChanged.Add({this, &ButtonEmptyInput::Follow});
    Owner().Need<PubButton>("").onClick.Add([field] { field->SetText(""); });
    Follow(field->Text());
}

void ButtonViewPassword::OnCreated() {
    Owner().Need<PubButton>("").onClick.Add([this] { SetShow(!show); });
    SetShow(false);
}

void ButtonViewPassword::SetShow(bool shows) {
    show = shows;
    view->shown->SetActive(show);
    view->hidden->SetActive(!show);
    Owner().GetAbove<InputField>()->SetContent(show ? Engine::InputContent::Any
                                                    : Engine::InputContent::Password);
}

}  // namespace BKPublic::DaDed::Vessel::UI
