#pragma once

#include "kit/account_dialogs/codes/button_request_sms_code.h"

namespace BKPublic::DaDed::Vessel::UI {

// The fields for a phone number and for the code that proves it.
class PhoneProof : public Engine::Component {
public:
    // Begins anew, though a code that was sent stays good. A known number is shown with stars, and holds as
    // long as nobody types another one.
    void Start(std::optional<SMSCode_UseScene> useScene, const std::string& areaCode,
               const std::string& known = "");
    void SetMobile(const std::string& mobile) { view->phone->SetText(mobile); }
    void HideAreaCode() { number->SetAreaCodeActive(false); }  // It holds all the same.
    void Clear();

    struct Proof {
        std::string areaCode;  // Four digits, and nothing for the mainland.
        std::string mobile, code;
        std::string key;        // Tells which code it is, or that it may be any that the number got.
        std::string newestKey;  // For binding the phone, which takes no number in its place.
        std::string Phone() const { return areaCode + mobile; }  // As the servers know it.
        // "886"; nothing in the mainland's edition, where all have the same.
        std::string DialledCode() const;
    };
    std::optional<Proof> Read();  // Tells the player what is missing.
    std::string Country() const;  // Of the number.

private:
    void KeepKey(const std::string& smsKey, const std::string& phone);

    struct Parts {
        SceneObject& object;
        Ref<InputField> phone = object.Need("InputFieldPhoneNumber");
        Ref<DropdownWithRegion> areaCodes = object.Need("DropdownAreaCode");
        Ref<InputField> areaCode = object.Need("InputFieldAreaCode");
        Ref<InputField> code = object.Need("InputFieldVerificationCode");
        Ref<ButtonRequestSMSCode> request = object.Need("ButtonGetVerificationCode");
        Ref<ButtonNoGetSMS> call = object.Need("ButtonNoGetSMS");
    };
    Engine::View<Parts> view{*this};
    std::unique_ptr<IInputAccount> number;
    PhoneForCode reader;
    std::string smsKey, provenPhone;  // A code proves only the number that it was sent to.
};

}  // namespace BKPublic::DaDed::Vessel::UI
