#pragma once

#include "kit/purchase/services/payment_service.h"

namespace BKPublic::Purchasing::UnionPay {

enum class Code {
    Succeed = 0,
    Error_SDKFailed = 1,
    Error_SDKCall = 2,
    Error_SDKParam = 3,
    Error_SDKCancel = 4,
    OpenSDK = 10000,
    Error_GetOrder = 100001,
    Error_MissOrderInfo = 100002,
};

class Store : public PaymentService<Code> {
public:
    Store() : PaymentService(BKStore::UnionPay, "UnionPay") {}
    static Store& Open();

    void InitiatePurchase(int buyID, bool isOfficial, const CallFunc& callFunc) {
        IsOfficial = isOfficial;
        Buy(buyID, callFunc);
    }

    static void Operations(auto& list) { list("OnGetMessage", &Store::OnGetMessage); }

private:
    void Pay(const NetHelper::Order& order) override;
    void OnOrderFailed(OrderError error) override;
    void OnGetMessage(std::string message);

    bool IsOfficial = true;
};

}  // namespace BKPublic::Purchasing::UnionPay
