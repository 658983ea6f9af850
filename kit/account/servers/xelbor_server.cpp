#include "kit/account/servers/xelbor_server.h"

#include "engine/base/json.h"
#include "engine/base/main_thread.h"
#include "kit/account/access_authentication.h"
#include "kit/account/ql_delegate.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/net/net_client.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"

namespace BKPublic::DaDed::Vessel::GameServer {
namespace {

constexpr int accountProtocol = static_cast<int>(XBPublicMsgType::GS2C_SUB_MACCOUNT);

// Questions about a mobile account go on side by side when they want different things.
int KindOf(const auto& message) {
    if constexpr (requires { message.api; })
        return static_cast<int>(message.api);
    else
        return 0;
}

void Take(const GS2C::RecheckPassword& message) {
    if (Utilities::FindAccountType(message.account) != QuillonAccountType::Invalid)
        QLDelegate::Raise(QLDelegate::RecheckQuillonPasswordHandler, message.account);
}

void Take(const GS2C::AccountBound& message) {
    QuillonLogger.Info(
        "S2CAccountBindInfo: bindFlag:[{0}] - bindAcct:[{1}] - bindNickName:[{2}] - appUid:[{3}]",
        message.flag, message.account, message.nick, message.appUser);
}

void Take(const GS2C::BoundAccounts& message) {
    for (auto [type, account] : message.accounts) {
        if (type == "bkt") {
            if (Utilities::ValidatePhone7461Email(account)) account = Utilities::GetAccountParse7461(account);
            AccessAuthentication::SetQlUser(account);
        }
        if (type == "facebook") QLDelegate::Raise(QLDelegate::SetBindFacebookAccount, account);
        QuillonLogger.Info("Bind type: {0} - Bind acct: {1}", type, account);
    }
    QuillonLogger.Info("Bind nick: {0} - App Uid: {1}", message.nick, message.appUser);
}

void Take(const GS2C::BoundAccountInfos& message) {
    Engine::Json infos{Engine::Json::Object()};
    auto tell = [&](const std::string& type, const char* name, const std::string& value) {
        if (const Engine::Json* known = infos.Find(type))
            infos.Set(type, Engine::Json(*known).Set(name, value));
    };
    for (const auto& [type, account] : message.accounts)
        infos.Set(type, Engine::Json::Object{{"bindType", type}, {"bindAcct", account}});
    for (const auto& [type, nick] : message.nicks) tell(type, "nick", nick);
    auto appUser = Engine::Json::Parse(message.extra).value_or(nullptr)["appuid"].ToText();
    if (!appUser.empty()) tell("fb", "appuid", appUser);
    QuillonLogger.Info("jsonData: " + infos.Write());
    QLDelegate::Raise(QLDelegate::OnGameServerPushAccountBindInfo, infos.Write());
}

}  // namespace

XelborServer::XelborServer() {
    auto channel = XBPublicProtocol::Instance();
    channel->UnRegisterMsgHandler(accountProtocol);
    channel->RegisterMsgHandler(accountProtocol, {this, &XelborServer::Receive});
}

void XelborServer::Init(Action onRequest, Action onResponse) {
    onRequestAction = std::move(onRequest);
    onResponseAction = std::move(onResponse);
}

template <class Request>
void XelborServer::Ask(const Request& request, Answered<typename Request::Answer> answered) {
    using Answer = typename Request::Answer;
    if (onRequestAction) onRequestAction();
    std::get<Questions<Answer>>(waiting_)[KindOf(request)] = std::move(answered);
    if (XB::SendPublic(request))
        WatchConnection();
    else
        Finish<Answer>(KindOf(request), nullptr);
}
template void XelborServer::Ask(const C2GS::MobileAccount&, Answered<GS2C::MobileAccount>);
template void XelborServer::Ask(const C2GS::RequestMailInfo&, Answered<GS2C::MailInfo>);
template void XelborServer::Ask(const C2GS::SignUpMail&, Answered<GS2C::MailSignedUp>);
template void XelborServer::Ask(const C2GS::QueryRoles&, Answered<GS2C::RoleInfos>);
template void XelborServer::Ask(const C2GS::ChannelAccount&, Answered<GS2C::ChannelAccount>);

void XelborServer::RequestClauseVersion(
    XB::CommonInteraction::NetCommonInteraction::RequestClauseVersionHandler callback) {
    if (onRequestAction) onRequestAction();
    clausesAsked_ = true;
    WatchConnection();
    XB::CommonInteraction::NetCommonInteraction::Instance()->RequestClauseVersion(
        [callback, self = Engine::Ref(*this)](bool success, int version) {
            callback(success, version);
            if (self) self->EndClauseQuestion();
        });
}

// The loading ends also when whoever asked fails with the answer.
template <class Answer>
void XelborServer::Finish(int kind, const Answer* answer) {
    auto question = std::get<Questions<Answer>>(waiting_).extract(kind);
    if (question.empty()) return;
    std::exception_ptr failure;
    try {
        if (question.mapped()) question.mapped()(answer);
    } catch (...) {
        failure = std::current_exception();
    }
    if (onResponseAction) onResponseAction();
    if (failure) std::rethrow_exception(failure);
}

// It may end with the whole game, and then there is nobody left to tell.
void XelborServer::WatchConnection() {
    auto connection = XB::XBInterfaceMgr::Instance()->GetNetInstance();
    if (!connection || connection == watched_) return;
    watched_ = connection;
    connection.As<BKNet::NetClient>()->onDisconnect.Add([self = Engine::Ref(*this)] {
        Engine::MainThread::Post([self] {
            if (self) self->GiveUp();
        });
    });
}

void XelborServer::EndClauseQuestion() {
    if (std::exchange(clausesAsked_, false) && onResponseAction) onResponseAction();
}

void XelborServer::GiveUp() {
    EndClauseQuestion();
    auto finish = [this]<class Answer>(Questions<Answer>& questions) {
        while (!questions.empty()) Finish<Answer>(questions.begin()->first, nullptr);
    };
    std::apply([&](auto&... questions) { (finish(questions), ...); }, waiting_);
}

void XelborServer::Receive(std::shared_ptr<XB::NetInterface> net) {
    XB::ReceivedMessage message(Engine::Need(net));
    QuillonLogger.Info("subCMD： {0}", message.SubCommand());
    auto finish = [this](const auto& answer) { Finish(KindOf(answer), &answer); };
    auto take = [](const auto& news) { Take(news); };
    message.On<GS2C::MobileAccount>(finish);
    message.On<GS2C::MailInfo>(finish);
    message.On<GS2C::MailSignedUp>(finish);
    message.On<GS2C::RoleInfos>(finish);
    message.On<GS2C::ChannelAccount>(finish);
    message.On<GS2C::RecheckPassword>(take);
    message.On<GS2C::AccountBound>(take);
    message.On<GS2C::BoundAccounts>(take);
    message.On<GS2C::BoundAccountInfos>(take);
}

}  // namespace BKPublic::DaDed::Vessel::GameServer
