#include "kit/purchase/services/ali_pay.h"

#include "engine/base/crypto.h"
#include "engine/base/main_thread.h"
#include "kit/purchase/error_prompt.h"
#include "kit/purchase/listen.h"

namespace BKPublic::Purchasing::AliPay {
namespace {

constexpr std::pair<Error, const char*> prompts[] = {
    {Error::Succeed, "订单支付成功，请稍候"},
    {Error::Error_ParamIsEmpty, "支付失败: 请检查传入数据"},
    {Error::Error_Cancel, "用户中途取消，请重试"},
    {Error::Error_InProgress, "正在处理中，请稍候"},
    {Error::Error_PayFailed, "订单支付失败，请重试"},
    {Error::Error_RepeatReq, "支付失败: 重复请求"},
    {Error::Error_ConnectFailed, "网络连接出错，请重试"},
    {Error::Error_Unknown, "支付失败: 未知错误"},
};

}  // namespace

Store& Store::Open() {
    auto& store = ListenAt<Store>("AliPay_NativeMessage");
    for (auto [code, prompt] : prompts) ErrorPrompt::Instance()->Register(code, prompt);
    store.NativeObj =
        Java::CallStatic<Java::Object>("com.brasko.alipay.Activity", "GetInstance", Java::CurrentActivity());
    // The service calls on a thread of its own.
    Java::Object callback("com.brasko.alipay.Callback",
                          {{"payResult", [self = Engine::Ref(&store)](int code, const std::string& text) {
                                Engine::MainThread::Post([=] {
                                    if (self) self->OnPurchaseResult(code, text);
                                });
                            }}});
    store.NativeObj.Call("setListener", callback);
    return store;
}

void Store::Pay(const NetHelper::Order& order) {
    if (!order.AliPay.empty()) return NativeObj.Call("initiatePay", Engine::FromBase64(order.AliPay));
    Logger.Log("---- Not Find Purchase Param in Dict----");
    Stop();
}

}  // namespace BKPublic::Purchasing::AliPay
