#pragma once

#include "kit/account_dialogs/inputs/input_account.h"

namespace BKPublic::DaDed::Vessel::UI {

// The phone that a code is sent to: the typed number, or a known one while the field still shows it with
// stars.
class PhoneForCode {
public:
    PhoneForCode() = default;
    PhoneForCode(Ref<InputField> ifMobile, std::string defaultMobile = "")  // Of the mainland.
        : field(std::move(ifMobile)), known(std::move(defaultMobile)) {}
    PhoneForCode(Ref<IInputAccount> inputAccount, std::string defaultMobile = "")
        : account(std::move(inputAccount)), known(std::move(defaultMobile)) {}

    // As the servers know it. Nothing when it can't be right; the player hears why.
    std::optional<std::string> Read() const;

private:
    std::optional<std::string> ReadWithAreaCode() const;
    bool ShowsKnown(const std::string& typed) const;

    Ref<InputField> field;
    Ref<IInputAccount> account;
    std::string known;  // Without an area code.
};

}  // namespace BKPublic::DaDed::Vessel::UI
