#pragma once

#include "kit/purchase/services/payment_service.h"
#include "native/bridge/java.h"

namespace BKPublic::Purchasing::AliPay {

enum class Error {
    Error_ParamIsEmpty = 1,
    Error_Unknown = 2,
    Error_PayFailed = 4000,
    Error_RepeatReq = 5000,
    Error_Cancel = 6001,
    Error_ConnectFailed = 6002,
    Error_InProgress = 8000,
    Succeed = 9000,
    OpenSDK = 10000,
};

class Store : public PaymentService<Error> {
public:
    Store() : PaymentService(BKStore::AliPay, "AliPay") {}
    static Store& Open();

    void InitiatePurchase(int productID, const CallFunc& callFunc) { Buy(productID, callFunc); }

private:
    void Pay(const NetHelper::Order& order) override;

    Java::Object NativeObj;
};

}  // namespace BKPublic::Purchasing::AliPay
