#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/base/json.h"
#include "kit/account/access_authentication.h"
#include "kit/account/servers/account_messages.h"

namespace BKPublic::DaDed::Vessel {

// What became of an account request.
struct QLResult {
    QLResult() = default;
    explicit QLResult(std::optional<int> code);  // Of the game server; nothing when it gave no answer.
    explicit QLResult(const std::string& accountCentre);  // The account centre's answer; empty without one.
    virtual ~QLResult() = default;

    // The game server's code: "0" for success, nothing without an answer.
    std::optional<std::string> Error;

    // The account centre answers {"code": 0, "data": {"phone": "…"}}, with code 0 for success.
    std::string RawResult;
    Engine::Json ResultDictionary = Engine::Json::Object{};  // Of the game server only "error", as above.
    bool Answered() const { return ResultDictionary["code"].IsInteger(); }
    int Code() const { return static_cast<int>(ResultDictionary["code"].ToInteger()); }
    std::string Data(std::string_view name) const;  // Numbers as text.
    bool IsActive() const { return !Data("isactive").empty() && Data("isactive") != "0"; }  // The account.

    virtual std::string ToString() const;  // For the log, without secrets.
    void Fields(auto& io) {
        io("Error", Error);
        io("RawResult", RawResult);
        io("ResultDictionary", ResultDictionary);
    }
};

// Called with the answer, on the main thread.
template <class Result>
using QuillonDelegate = Engine::Delegate<void(const Result& result), struct QuillonDelegateName>;

struct BindResult : QLResult {
    using QLResult::QLResult;
};

// The mobile account behind an account of another kind.
struct ConversionResult : QLResult {
    explicit ConversionResult(const GS2C::MobileAccount* answer = nullptr);
    // Only when the server told all of it.
    std::shared_ptr<Vessel::AccessAuthentication> AccessAuthentication;
    std::string ToString() const override;
    void Fields(auto& io) {
        QLResult::Fields(io);
        Engine::Json login = AccessAuthentication ? AccessAuthentication->Facts() : Engine::Json();
        io("AccessAuthentication", login);
    }
};

struct ChannelAccountResult : QLResult {
    explicit ChannelAccountResult(const GS2C::ChannelAccount* answer = nullptr);
    std::string MobileAccount, MobilePassword;
    int MobileAccountId = 0;
};

struct GetMailInfoResult : QLResult {
    explicit GetMailInfoResult(const GS2C::MailInfo* answer = nullptr);
    std::string Mail, Phone;
    void Fields(auto& io) {
        QLResult::Fields(io);
        io("Mail", Mail);
        io("Phone", Phone);
    }
};

struct QueryRoleInfoResult : QLResult {
    explicit QueryRoleInfoResult(const GS2C::RoleInfos* answer = nullptr);
    std::vector<GSRoleInfo> RoleInfoList;
    void Fields(auto& io) {
        QLResult::Fields(io);
        io("RoleInfoList", RoleInfoList);
    }
};

}  // namespace BKPublic::DaDed::Vessel
