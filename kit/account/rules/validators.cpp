#include "kit/account/rules/validators.h"

#include "engine/base/error.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel {
namespace {

using enum QuillonAccountType;

// True without a fault; else the player hears of it.
bool Judge(const char* fault) {
    if (fault) QLImplGS::ErrorOccur(fault);
    return !fault;
}

const char* FaultOfAnyAccount(const std::string& account) {
    if (account.empty()) return "w5001";
    auto type = Utilities::FindAccountType(account);
    if (Utilities::IsDigit(account)) return type == Phone ? nullptr : "w1002";
    return type == EMail ? nullptr : "w2002";
}

const char* FaultOfMail(const std::string& account, const char* noMail) {
    if (account.empty()) return "w5001";
    return Utilities::FindAccountType(account) == EMail ? nullptr : noMail;
}

const char* FaultOfAreaCode(const std::string& areaCode) {
    if (areaCode.empty()) return "w1004";
    return Utilities::IsDigit(areaCode) ? nullptr : "w1005";
}

const char* FaultOfNewPhone(const std::string& phone, const std::string& code) {
    if (phone.empty()) return "w1001";
    if (Utilities::FindAccountType(phone) != Phone) return "w1002";
    return code.empty() ? "w3001" : nullptr;
}

const char* FaultOfNewMail(const std::string& mail) {
    if (mail.empty()) return "w2001";
    if (Utilities::FindAccountType(mail) != EMail) return "w2002";
    return Utilities::IsOwnMail(mail) ? "w2003" : nullptr;
}

}  // namespace

int QLImplGS::ValidatePhoneRegisterInfo(Text phone, Text password, Text code) {
    return Judge(FaultOfNewPhone(phone, code)) && RegistPasswordValidator().Validate(password) ? 0 : -1;
}

int QLImplGS::ValidateEMailRegisterInfo(Text mail, Text password, bool checkcode, Text code) {
    return Judge(FaultOfNewMail(mail)) && RegistPasswordValidator().Validate(password) &&
                   Judge(checkcode && code.empty() ? "w3001" : nullptr)
               ? 0
               : -1;
}

bool IAccountValidator::Validate(const std::string&, const std::string&) const {
    throw Engine::NotImplementedError("accounts of this edition have no area code");
}

bool AccountValidatorCN::Validate(const std::string& account) const {
    return Judge(FaultOfAnyAccount(account));
}
bool AccountValidatorCNReview::Validate(const std::string& account) const {
    return Judge(FaultOfMail(account, "w2006"));
}
bool AccountValidatorEN::Validate(const std::string& account) const {
    return Judge(FaultOfMail(account, "w2002"));
}

bool AccountValidatorTW::Validate(const std::string& areaCode, const std::string& account) const {
    const char* fault = FaultOfAreaCode(areaCode);
    if (!fault) fault = FaultOfAnyAccount(account);
    bool mainland = Utilities::FindAreaCode(areaCode) == "86" && Utilities::IsDigit(account);
    if (!fault && mainland && !Utilities::ValidateMobileCN(account)) fault = "w1002";
    return Judge(fault);
}

bool LoginPasswordValidator::Validate(const std::string& password) const {
    if (password.empty()) return Judge("w4001");
    return Judge(Utilities::ValidateLoginPassword(password) ? nullptr : "w4005");
}
bool RegistPasswordValidator::Validate(const std::string& password) const {
    return password.empty() ? Judge("w4001") : Utilities::ValidateNewPassword(password);
}

}  // namespace BKPublic::DaDed::Vessel
