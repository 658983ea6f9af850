#include "kit/account_dialogs/inputs/input_account.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel::UI {

IInputAccount::IInputAccount(Ref<InputField> account, const std::string& text, Ref<SceneObject> code,
                             InputAccountMode inputMode)
    : field(std::move(account)), areaCode(std::move(code)), mode(inputMode) {
    field->Owner().SetActive(true);
    if (!text.empty()) field->SetText(text);
    if (mode == InputAccountMode::AccountMode) field->onValueChanged.Add({this, &IInputAccount::MakeRoom});
    MakeRoom(field->Text());
}

void IInputAccount::MakeRoom(const std::string& text) {
    SetAreaCodeActive(mode == InputAccountMode::MobileMode || Utilities::IsDigit(text));
}

void IInputAccount::SetAreaCodeActive(bool active) {
    if (areaCode) areaCode->SetActive(active);
    field->Frame().SetSize({areaCode && active ? 330.0f : 400.0f, 63});
}

std::string IInputAccount::GetAreaCode(bool return86, bool needFullCode) const {
    if (!areaCode || (mode == InputAccountMode::AccountMode && !AreaCodeActive())) return "";
    std::string code = ChosenCode();
    if (code == "86") return return86 ? code : "";
    if (needFullCode && !code.empty() && code.size() < 4) code.insert(0, 4 - code.size(), '0');
    return code;
}

std::string IInputAccount::GetMobile() const {
    return GetAreaCode(true, true).empty() ? "" : std::string(Engine::Trim(field->Text()));
}

std::string IInputAccount::GetAccount() const {
    return GetAreaCode(false, true) + std::string(Engine::Trim(field->Text()));
}

bool IInputAccount::ValidateMobile(const std::string& defaultMobile) const {
    const std::string mobile =
        defaultMobile.empty() ? std::string(Engine::Trim(field->Text())) : defaultMobile;
    return GetAreaCode(false, true).empty() ? Utilities::ValidateMobileCN(mobile)
                                            : Utilities::ValidateMobileTW(mobile);
}

InputAccount::InputAccount(Ref<InputField> ifMobile, Ref<DropdownWithRegion> ddAreaCode,
                           const std::string& mobile, const std::string& areaCode, InputAccountMode mode)
    : IInputAccount(std::move(ifMobile), mobile, ddAreaCode->Owner(), mode), dropdown(std::move(ddAreaCode)) {
    TaiwanAreaCodeFacade::InitDropdownComponent(*dropdown);
    SetAreaCodeContent(areaCode);
}

InputAccount::InputAccount(Ref<InputField> ifAccount, const std::string& account)
    : IInputAccount(std::move(ifAccount), account, nullptr, InputAccountMode::AccountMode) {}

void InputAccount::SetAreaCodeContent(const std::string& areaCode) {
    if (dropdown) dropdown->SetValue(TaiwanAreaCodeFacade::GetDropdownValueByAreaCode(areaCode));
}

std::string InputAccount::ChosenCode() const {
    const auto& chosen = TaiwanAreaCodeFacade::Items().at(static_cast<std::size_t>(dropdown->Value()));
    return Utilities::FindAreaCode(chosen.AreaCode);
}

InputAccountWithInputAreaCode::InputAccountWithInputAreaCode(Ref<InputField> ifMobile,
                                                             Ref<InputField> ifAreaCode,
                                                             const std::string& mobile,
                                                             const std::string& areaCode,
                                                             InputAccountMode mode)
    : IInputAccount(std::move(ifMobile), mobile, ifAreaCode->Owner(), mode), typed(std::move(ifAreaCode)) {
    if (typed->Text().empty())
        typed->SetText(areaCode.empty() ? QLConfig::DefaultAreaCode.value_or("") : areaCode);
}

std::string InputAccountWithInputAreaCode::ChosenCode() const {
    return std::string(Engine::Trim(typed->Text()));
}

static std::unique_ptr<IInputAccount> MakeInputWithAreaCode(const AccountControls& controls,
                                                            const std::string& account,
                                                            const std::string& areaCode,
                                                            InputAccountMode mode) {
    if (QLConfig::EnableAreaCodeDropdown)
        return std::make_unique<InputAccount>(controls.account, controls.dropdown, account, areaCode, mode);
    return std::make_unique<InputAccountWithInputAreaCode>(controls.account, controls.typedCode, account,
                                                           areaCode, mode);
}

std::unique_ptr<IInputAccount> MakeInputAccount(const AccountControls& controls, const std::string& account,
                                                const std::string& areaCode, InputAccountMode mode) {
    controls.dropdown->Owner().SetActive(false);
    controls.typedCode->Owner().SetActive(false);
    if (!QLConfig::IsOverseaVersion || QLImplGS::InitTypeIs<InitHelperEN>())
        return std::make_unique<InputAccount>(controls.account, account);
    return MakeInputWithAreaCode(controls, account, areaCode, mode);
}

std::unique_ptr<IInputAccount> MakePhoneInput(const AccountControls& controls, const std::string& areaCode) {
    controls.dropdown->Owner().SetActive(false);
    controls.typedCode->Owner().SetActive(false);
    return MakeInputWithAreaCode(controls, "", areaCode, InputAccountMode::MobileMode);
}

}  // namespace BKPublic::DaDed::Vessel::UI
