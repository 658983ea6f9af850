#pragma once

#include "kit/purchase/services/payment_service.h"
#include "native/bridge/java.h"

namespace BKPublic::Purchasing::WxPay {

enum class Code {
    Error_SDKCancel = -2,
    Error_SDKError = -1,
    Succeed = 0,
    Error_VersionLower = 1,
    Error_Params = 2,
    Error_MissOrderInfo = 1001,
    OpenSDK = 10000,
};

class Store : public PaymentService<Code> {
public:
    Store() : PaymentService(BKStore::WxPay, "WxPay") {}
    static Store& Open();

    void InitiatePurchase(int buyID, const std::string& appID, const CallFunc& callFunc) {
        AppID = appID;
        Buy(buyID, callFunc);
    }

    static void Operations(auto& list) { list("OnGetMessage", &Store::OnGetMessage); }

private:
    void Pay(const NetHelper::Order& order) override;
    void OnGetMessage(std::string message);

    Java::Object NativeObj;
    std::string AppID;
};

}  // namespace BKPublic::Purchasing::WxPay
