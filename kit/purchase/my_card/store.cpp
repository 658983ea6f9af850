#include "kit/purchase/my_card/store.h"

#include <algorithm>

#include "engine/device/application.h"
#include "kit/purchase/define.h"
#include "kit/purchase/listen.h"
#include "native/bridge/java.h"

namespace BKPublic::Purchasing::MyCard {
namespace {

constexpr const char* objectName = "MyCardPay_GameObject";

// The names of the bridge's answer, in any case of letters.
std::string Find(const Engine::Json& answer, const std::string& name) {
    for (const auto& [key, value] : answer.Members())
        if (Engine::ToLower(key) == Engine::ToLower(name)) return value.ToText();
    return "";
}

}  // namespace

Store& Store::Open() { return ListenAt<Store>(objectName); }

// A payment's screen ends with the app.
KeptReceipts& Store::Kept() {
    if (!kept) {
        std::string app = Engine::Application::Identifier();
        kept.emplace(app + "_MyCard_Receipt", app + "_MyCard_OrderID");
        kept->SetOpenAside();
    }
    return *kept;
}

void Store::InitiatePurchase(int buyID, bool isSandBoxMode, const CallFunc& callFunc) {
    if (step.IsRunning()) return Logger.Log("Purchase In Progress");
    SandBoxMode = isSandBoxMode;
    caller = callFunc;
    auto product = std::ranges::find(products, buyID, &Product::BuyID);
    step.Start(product == products.end() ? Product(buyID) : **product, {this, &Store::StartPayment},
               [this](OrderError error) { Finish(error, "GetOrderFailed"); });
}

void Store::StartPayment(const NetHelper::Order& order) {
    if (order.MyCardAuthCode.empty()) {
        Logger.Log("---- Not Find Purchase Param in Dict----");
        return step.Stop();
    }
    Kept().Add({.order = order.order, .receipt = "", .goods = step.Bought().Price.ToText()});
    Java::CallStatic("com.brasko.mycard.MyCardActivity", "StartPayment", Java::CurrentActivity(), objectName,
                     SandBoxMode, order.MyCardAuthCode);
}

// Goes on whether or not somebody still waits for the result.
void Store::PayCompleted(std::string message) {
    auto answer = Engine::Json::Parse(message).value_or(Engine::Json());
    bool paid = Find(answer, "ReturnCode") == "1" && Find(answer, "PayResult") == "3";
    if (paid && !heardReceipts.insert(message).second) return;  // It came twice.
    if (paid) {
        Keep(message, Find(answer, "FacTradeSeq"), Money::Of(Find(answer, "Amount")));
        ToCosume();
    }
    OnPaymentEnd(paid ? Code::Succeed : Code::Failed, Find(answer, "ReturnMsg"));
}

// The game's server names its order to the card service. Where it uses another name, the price tells which
// order it is, and with a discount or in another currency it is the latest.
void Store::Keep(const std::string& receipt, const std::string& name, Money price) {
    bool isKnown = !name.empty() && Kept().Pay(receipt, Cryptography::Des::Encrypt(name, Define::DEC_STR()));
    if (!isKnown && !Kept().Pay(receipt, price.ToText())) Kept().Pay(receipt);
}

void Store::PayCancel(std::string) { OnPaymentEnd(Code::Cancel, "PayCancel"); }

void Store::OnSDKOpened(std::string message) {
    if (!step.IsPaying()) return;
    step.LetGo();
    Tell(Code::OpenSDK, message);
}

void Store::AndroidCallLog(std::string message) { Engine::Log::Info("java log: " + message); }

void Store::OnPaymentEnd(Code code, const std::string& text) {
    if (!step.IsPaying()) return;
    if (code != Code::Succeed) CancelOrder();
    Finish(code, text);
}

// Of several that are under way, it may be another one that was canceled.
void Store::CancelOrder() {
    Kept().Cancel(step.Bought().Price.ToText());
    auto isUnderWay = [](const auto& entry) { return entry.receipt.empty() && !entry.goods.empty(); };
    if (std::ranges::count_if(Kept().All(), isUnderWay) == 1) Kept().SetOpenAside();
}

void Store::Finish(const Result& code, const std::string& text) {
    step.Stop();
    Tell(code, text);
}

void Store::Tell(const Result& code, const std::string& text) {
    if (auto told = std::exchange(caller, nullptr)) told(code, text);
}

void Store::ToCosume() {
    Kept().Save();
    for (const auto& entry : Kept().All()) {
        if (entry.receipt.empty()) continue;
        NetHelper::SendPayResult(BKStore::MyCard,
                                 Cryptography::Des::Encrypt(entry.receipt, Define::ENC_STR()), entry.order,
                                 std::nullopt, {this, &Store::OnSendPayResultReply});
    }
}

// A payment belongs to its order, so one that is refused can only be sent again.
void Store::OnSendPayResultReply(const std::string& order, ReceiptAnswer answer) {
    if (answer == ReceiptAnswer::Delivered) Kept().Remove(order);
}

}  // namespace BKPublic::Purchasing::MyCard
