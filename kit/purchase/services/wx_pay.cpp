#include "kit/purchase/services/wx_pay.h"

#include "kit/purchase/define.h"
#include "kit/purchase/error_prompt.h"
#include "kit/purchase/listen.h"

namespace BKPublic::Purchasing::WxPay {
namespace {

constexpr const char* objectName = "WxPay_NativeMessage";

constexpr std::pair<Code, const char*> prompts[] = {
    {Code::Succeed, "订单支付成功，请稍候"},
    {Code::Error_SDKError, "订单支付失败，请重试"},
    {Code::Error_SDKCancel, "用户中途取消，请重试"},
    {Code::Error_VersionLower, "微信支付需安装微信6.0.2及以上版本客户端，如无法充值，请选择其他支付方式付款"},
    {Code::Error_Params, "参数异常，请重试"},
};

}  // namespace

Store& Store::Open() {
    auto& store = ListenAt<Store>(objectName);
    for (auto [code, prompt] : prompts) ErrorPrompt::Instance()->Register(code, prompt);
    store.NativeObj =
        Java::CallStatic<Java::Object>("com.brasko.wxpay.WXActivity", "getInstance", Java::CurrentActivity());
    store.NativeObj.Call("setListener", objectName, "OnGetMessage");
    return store;
}

void Store::Pay(const NetHelper::Order& order) {
    bool complete = true;
    for (auto [name, value] : {std::pair{"Stamp", &order.Stamp},
                               {"PrepayID", &order.PrepayID},
                               {"Sign", &order.Sign},
                               {"Nonce", &order.Nonce},
                               {"WXPartner", &order.WXPartner}}) {
        if (!value->empty()) continue;
        Logger.Log("Not Find [{0}] In OrderInfo", name);
        complete = false;
    }
    if (!complete) return Finish(Code::Error_MissOrderInfo);
    NativeObj.Call("initiatePay",
                   Java::TextMap{{"Stamp", order.Stamp},
                                 {"PrePayID", order.PrepayID},
                                 {"Sign", order.Sign},
                                 {"Nonce", order.Nonce},
                                 {"Partner", Cryptography::Des::Decrypt(order.WXPartner, Define::DEC_STR())},
                                 {"AppID", AppID},
                                 {"Package", "Sign=WXPay"}});
}

void Store::OnGetMessage(std::string message) {
    auto [code, msg] = NativeResult::Read(message);
    OnPurchaseResult(code, msg);
}

}  // namespace BKPublic::Purchasing::WxPay
