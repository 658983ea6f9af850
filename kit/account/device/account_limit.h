#pragma once

#include <string>
#include <vector>

namespace BKPublic::DaDed::Vessel {

// Guards a device against guessed passwords, ten within five minutes, and against more than three accounts of
// a kind a day. Its counts outlive the run.
class AccountLimit {
public:
    AccountLimit() { LoadLimitData(); }

    void ManagePwdError();  // A password was wrong.
    bool CheckPwdError();   // No more passwords for now.

    bool enableLimit = false;  // Else each switch is allowed.
    bool CheckSwitchAccount(const std::string& account);
    void SwitchAccountSuccess(const std::string& account);  // Tells the player when it was one too many.

    void LoadLimitData();
    void ClearLimitData();

private:
    using Accounts = std::vector<std::string>;
    Accounts& KindOf(const std::string& account);
    bool CheckIsSameDay() const;
    void SaveSwitches() const;
    void SavePwdErrors() const;

    double pwdErrorFirstTime_ = 0, firstSwitchAccountTime_ = 0;  // In seconds since 1970.
    int pwdErrorCount_ = 0;
    Accounts mobileAccounts_, quillonAccounts_;
};

}  // namespace BKPublic::DaDed::Vessel
