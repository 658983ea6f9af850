#pragma once

#include <memory>

#include "kit/account_dialogs/base/dialog_base.h"
#include "kit/account_dialogs/inputs/taiwan_area_code_facade.h"

namespace BKPublic::DaDed::Vessel::UI {

enum class InputAccountMode {
    AccountMode,  // Any account. Only while it is all digits, it is a phone number and has an area code.
    MobileMode    // Always a phone number.
};

// The field for an account or a phone number, together with what tells the number's country.
class IInputAccount : public Engine::Object {
public:
    Ref<SceneObject> AreaCode() const { return areaCode; }  // The control; none where nobody is asked.

    // Digits; empty when no area code applies. Accounts have four digits in front of the number, "0886", but
    // none of the mainland's.
    std::string GetAreaCode(bool return86, bool needFullCode) const;
    std::string GetMobile() const;   // Empty when no area code applies.
    std::string GetAccount() const;  // As the servers know it.
    void ClearInput() { field->SetText(""); }
    // The typed number, or the one that is already known.
    bool ValidateMobile(const std::string& defaultMobile = "") const;

    void SetAreaCodeActive(bool active);
    bool AreaCodeActive() const { return areaCode && areaCode->Active(); }
    virtual void SetAreaCodeContent(const std::string& areaCode) = 0;

protected:
    // The code's control stands to the left of the field and takes its room from it.
    IInputAccount(Ref<InputField> field, const std::string& text, Ref<SceneObject> areaCode,
                  InputAccountMode mode);
    virtual std::string ChosenCode() const = 0;

private:
    void MakeRoom(const std::string& text);

    Ref<InputField> field;
    Ref<SceneObject> areaCode;
    InputAccountMode mode;
};

// The code is chosen from a list, or there is none.
class InputAccount : public IInputAccount {
public:
    InputAccount(Ref<InputField> ifMobile, Ref<DropdownWithRegion> ddAreaCode, const std::string& mobile,
                 const std::string& areaCode, InputAccountMode mode);
    explicit InputAccount(Ref<InputField> ifAccount, const std::string& account = "");
    void SetAreaCodeContent(const std::string& areaCode) override;

private:
    std::string ChosenCode() const override;
    Ref<DropdownWithRegion> dropdown;
};

// The code is typed.
class InputAccountWithInputAreaCode : public IInputAccount {
public:
    InputAccountWithInputAreaCode(Ref<InputField> ifMobile, Ref<InputField> ifAreaCode,
                                  const std::string& mobile, const std::string& areaCode,
                                  InputAccountMode mode);
    void SetAreaCodeContent(const std::string& areaCode) override { typed->SetText(areaCode); }

private:
    std::string ChosenCode() const override;
    Ref<InputField> typed;
};

// The controls of which a dialog uses one or two: a template has all of them.
struct AccountControls {
    Ref<InputField> account;
    Ref<DropdownWithRegion> dropdown;  // Of area codes.
    Ref<InputField> typedCode;
};
// What fits the edition. The controls that it doesn't need are hidden.
std::unique_ptr<IInputAccount> MakeInputAccount(const AccountControls& controls, const std::string& account,
                                                const std::string& areaCode, InputAccountMode mode);
// For phone numbers of any country, in all editions.
std::unique_ptr<IInputAccount> MakePhoneInput(const AccountControls& controls, const std::string& areaCode);

}  // namespace BKPublic::DaDed::Vessel::UI
