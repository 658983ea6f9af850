#include "kit/account/results.h"

#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel {
namespace {

std::optional<int> CodeOf(const auto* answer) {
    if (!answer) return std::nullopt;
    if constexpr (requires { answer->code; })
        return answer->code;
    else
        return 0;  // Whoever gets such an answer succeeded.
}

}  // namespace

QLResult::QLResult(std::optional<int> code) {
    if (!code) return;
    Error = std::to_string(*code);
    ResultDictionary.Set("error", *Error);
}

QLResult::QLResult(const std::string& accountCentre)
    : RawResult(accountCentre),
      ResultDictionary(accountCentre.empty() ? Engine::Json::Object{}
                                             : Engine::Json::Parse(accountCentre).value_or(nullptr)) {}

std::string QLResult::Data(std::string_view name) const {
    const Engine::Json& value = ResultDictionary["data"][name];
    return value.IsNumber() ? value.Write() : value.ToText();
}

std::string QLResult::ToString() const {
    return Utilities::FormatToString("", "QLResult", {{"Error", Error.value_or("null")}});
}

ConversionResult::ConversionResult(const GS2C::MobileAccount* answer) : QLResult(CodeOf(answer)) {
    if (answer && !answer->quillonUser.empty() && !answer->mobileUser.empty() &&
        !answer->mobilePassword.empty())
        AccessAuthentication = std::make_shared<Vessel::AccessAuthentication>(
            answer->quillonUser, answer->mobileUser, answer->mobilePassword);
}

std::string ConversionResult::ToString() const {
    return Utilities::FormatToString(
        QLResult::ToString(), "ConversionResult",
        {{"AccessToken", AccessAuthentication ? AccessAuthentication->ToString() : "null"}});
}

ChannelAccountResult::ChannelAccountResult(const GS2C::ChannelAccount* answer) : QLResult(CodeOf(answer)) {
    if (!answer) return;
    MobileAccount = answer->mobileUser;
    MobilePassword = answer->mobilePassword;
    MobileAccountId = answer->id;
}

GetMailInfoResult::GetMailInfoResult(const GS2C::MailInfo* answer) : QLResult(CodeOf(answer)) {
    if (!answer) return;
    Mail = answer->mail;
    Phone = answer->phone;
}

QueryRoleInfoResult::QueryRoleInfoResult(const GS2C::RoleInfos* answer) : QLResult(CodeOf(answer)) {
    if (answer) RoleInfoList = answer->roles;
}

std::string GSRoleInfo::ToString() const {
    return Utilities::FormatToString("", "GSRoleInfo",
                                     {{"OpenId", OpenId},
                                      {"NumberId", std::to_string(NumberId)},
                                      {"AreaId", std::to_string(AreaId)},
                                      {"ServerId", std::to_string(ServerId)},
                                      {"PlayerId", std::to_string(PlayerId)},
                                      {"Name", Name},
                                      {"CreateTime", std::to_string(CreateTime)},
                                      {"State", std::to_string(State)},
                                      {"AppUid", AppUid}});
}

}  // namespace BKPublic::DaDed::Vessel
