#pragma once

#include <optional>
#include <set>
#include <variant>

#include "engine/scene/component.h"
#include "kit/purchase/kept_receipts.h"
#include "kit/purchase/log_util.h"
#include "kit/purchase/purchase_step.h"

namespace BKPublic::Purchasing::MyCard {

enum class Code { Succeed = 1, Failed = 2, Cancel = 3, OpenSDK = 10000 };
using Result = std::variant<Code, OrderError>;

// Pays with prepaid cards. The receipt of a payment is kept until the server has confirmed it.
class Store : public Engine::Component {
public:
    using CallFunc = Engine::Delegate<void(const Result& code, const std::string& text)>;

    static Store& Open();

    // Their prices tell which order a payment is for that doesn't name it.
    void SetProducts(const Products& known) { products = known; }

    // The caller hears one result; when the payment's screen opens, that is it.
    void InitiatePurchase(int buyID, bool isSandBoxMode, const CallFunc& callFunc);
    void ToCosume();  // Sends the server what is kept.
    void Clear() { step.LetGo(); }

    static void Operations(auto& list) {
        list("PayCompleted", &Store::PayCompleted);
        list("PayCancel", &Store::PayCancel);
        list("OnSDKOpened", &Store::OnSDKOpened);
        list("AndroidCallLog", &Store::AndroidCallLog);
    }

private:
    void StartPayment(const NetHelper::Order& order);
    void PayCompleted(std::string message);
    void PayCancel(std::string message);
    void OnSDKOpened(std::string message);
    void AndroidCallLog(std::string message);
    void OnSendPayResultReply(const std::string& order, ReceiptAnswer answer);
    void Keep(const std::string& receipt, const std::string& name, Money price);
    void OnPaymentEnd(Code code, const std::string& text);
    void CancelOrder();
    void Finish(const Result& code, const std::string& text);
    void Tell(const Result& code, const std::string& text);

    KeptReceipts& Kept();

    LogUtil Logger{"MyCard"};
    PurchaseStep step{BKStore::MyCard};
    CallFunc caller;
    bool SandBoxMode = true;
    Products products;
    std::set<std::string> heardReceipts;
    std::optional<KeptReceipts> kept;
};

}  // namespace BKPublic::Purchasing::MyCard
