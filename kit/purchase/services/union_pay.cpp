#include "kit/purchase/services/union_pay.h"

#include "kit/purchase/error_prompt.h"
#include "kit/purchase/listen.h"
#include "native/bridge/java.h"

namespace BKPublic::Purchasing::UnionPay {
namespace {

constexpr const char* objectName = "UnionPay_NativeMessage";

constexpr std::pair<Code, const char*> prompts[] = {
    {Code::Succeed, "订单支付成功，请稍候"},         {Code::Error_SDKFailed, "订单支付失败，请重试"},
    {Code::Error_SDKCall, "回调参数异常，请重试"},   {Code::Error_SDKParam, "参数异常，请重试"},
    {Code::Error_SDKCancel, "用户中途取消，请重试"},
};

}  // namespace

Store& Store::Open() {
    for (auto [code, prompt] : prompts) ErrorPrompt::Instance()->Register(code, prompt);
    return ListenAt<Store>(objectName);
}

void Store::Pay(const NetHelper::Order& order) {
    if (order.Msg.empty()) return Finish(Code::Error_MissOrderInfo);
    Java::CallStatic("com.brasko.unionpay.UnionActivity", "actionStart", Java::CurrentActivity(),
                     IsOfficial ? "00" : "01", order.Msg, objectName, "OnGetMessage");
}

void Store::OnOrderFailed(OrderError error) {
    Logger.Log("server ErrorCode={0}", static_cast<int>(error));
    Finish(Code::Error_GetOrder);
}

void Store::OnGetMessage(std::string message) {
    auto [code, msg] = NativeResult::Read(message);
    OnPurchaseResult(code, msg);
}

}  // namespace BKPublic::Purchasing::UnionPay
