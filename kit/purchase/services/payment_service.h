#pragma once

#include <variant>

#include "engine/scene/component.h"
#include "kit/purchase/log_util.h"
#include "kit/purchase/native_result.h"
#include "kit/purchase/purchase_step.h"

namespace BKPublic::Purchasing {

// What Alipay, UnionPay and WeChat Pay have in common. The service itself tells the server of a payment, so a
// store only hands it the order's data and passes on how the payment went. A caller may first hear that the
// service's screen opened.
template <class Code>
class PaymentService : public Engine::Component {
public:
    using Result = std::variant<Code, OrderError>;
    using CallFunc = Engine::Delegate<void(const Result& code), struct CallFuncName>;

    void Clear() { step.LetGo(); }

protected:
    PaymentService(BKStore store, std::string name) : Logger(std::move(name)), step(store) {}

    void Buy(int buyID, const CallFunc& callFunc) {
        Logger.Log("InitiatePurchase");
        if (step.IsRunning()) return Logger.Log("purchasing in progress, please wait");
        caller = callFunc;
        screenOpened = false;
        step.Start(
            Product(buyID), [this](const NetHelper::Order& order) { Pay(order); },
            [this](OrderError error) { OnOrderFailed(error); });
    }
    virtual void Pay(const NetHelper::Order& order) = 0;
    virtual void OnOrderFailed(OrderError error) { Finish(error); }

    void OnPurchaseResult(int errorCode, const std::string& errorMsg) {
        Logger.Log("OnPurchaseResult errorCode={0}, errorMsg={1}", errorCode,
                   errorMsg.empty() ? "null" : errorMsg);
        // The answer to the purchase before may come again.
        bool isOld = Code(errorCode) == Code::Succeed && tellsOfScreen && !screenOpened;
        if (!step.IsPaying() || isOld) return;
        if (Code(errorCode) != Code::OpenSDK) return Finish(Code(errorCode));
        screenOpened = tellsOfScreen = true;
        Tell(Code::OpenSDK);
    }
    void Finish(const Result& code) {
        Stop();
        Tell(code);
    }
    void Stop() { step.Stop(); }

    LogUtil Logger;

private:
    void Tell(const Result& code) const {
        if (auto told = caller) told(code);  // It may buy something else at once.
    }

    PurchaseStep step;
    CallFunc caller;
    bool screenOpened = false;   // For this purchase,
    bool tellsOfScreen = false;  // and whether the service ever told of that.
};

}  // namespace BKPublic::Purchasing
