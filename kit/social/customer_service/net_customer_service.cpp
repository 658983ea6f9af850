#include "kit/social/customer_service/net_customer_service.h"

#include "engine/base/text.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/net/received_message.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/social/customer_service/customer_messages.h"
#include "kit/social/customer_service/customer_server_action.h"

namespace BKPublic::Customer {
namespace {

using Action = CustomerServerAction;

const PubLog customerLog("Customer");

constexpr std::size_t mostBytes = 16 << 20;  // Or a server that never ends fills the memory.

void Tell(const auto& slot, const auto&... news) {
    if (slot) slot(news...);
}

}  // namespace

void NetCustomerService::Init() {
    customerLog.Info("GameServer init");
    auto protocol = XBPublicProtocol::Instance();
    int number = static_cast<int>(XBPublicMsgType::GS2C_SUB_FEEDBACK);
    protocol->UnRegisterMsgHandler(number);
    protocol->RegisterMsgHandler(number,
                                 [this](std::shared_ptr<XB::NetInterface> net) { Receive(std::move(net)); });
}

void NetCustomerService::Receive(std::shared_ptr<XB::NetInterface> net) {
    XB::ReceivedMessage message(Engine::Need(net));
    customerLog.Info("the customer service answers {0}", message.SubCommand());
    message.On<GS2C::ReplyEvaluated>(
        [](const auto& answer) { Tell(Action::AppraiseReplyCB, answer.result, answer.guid); });
    message.On<GS2C::QuestionTaken>(
        [](const auto& answer) { Tell(Action::SubmitQuestionCB, answer.result); });
    message.On<GS2C::SubmitToken>([](const auto& answer) {
        Tell(Action::GetSubmitTokenCB, answer.account, answer.code, answer.token);
    });
    message.On<GS2C::Replies>([this](const auto& piece) { Join(piece.bytes, piece.last == 1); });
    message.On<GS2C::AdviseList>(
        [](const auto& answer) { Tell(Action::GetAdviseListCB, answer.result, answer.content); });
    message.On<GS2C::UnreadAdvise>([](const auto&) { Tell(Action::UnreadAdviseCB); });
    message.On<GS2C::AdviseTaken>([](const auto& answer) { Tell(Action::SubmitAdviseCB, answer.code); });
    message.On<GS2C::UnreadQuestion>([](const auto&) { Tell(Action::UnreadQuestionCB); });
    message.On<GS2C::LogsWanted>([](const auto& wish) {
        customerLog.Info("收到服务端通知上传本地日志, 拿到工单编号为: {0}", wish.ticket);
        Tell(sendLogs, wish.ticket);
        Tell(Action::UploadLogFile, wish.ticket);
    });
    if (!message.Taken()) customerLog.Warning("protocol is not implemented");
}

void NetCustomerService::Join(const std::string& bytes, bool last) {
    if (replies_.size() + bytes.size() > mostBytes) {
        replies_.clear();
        return customerLog.Error("the replies are longer than {0} bytes and are dropped", mostBytes);
    }
    replies_ += bytes;
    if (last) Tell(Action::GetQuestionAndReplyCB, Engine::MendText(std::exchange(replies_, {})));
}

}  // namespace BKPublic::Customer
