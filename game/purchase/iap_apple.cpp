/*
 * Sells through Apple's store. It first asks for the products, and after some failures asks again
 * once there is a network. Purchases run through the shared store, and their results are turned
 * into the numbers that the base class hands to the buyer's callback. After a success the purchase
 * is reported first and a reset is requested after it.
 */
#include "game/purchase/iap_apple.h"

#include "engine/device/application.h"
#include "frame/base/log.h"
#include "game/purchase/product_list.h"
#include "kit/foundation/pub_interface.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {
namespace {

// A result holds one of several code types. The visit turns whichever it is into a plain number
// for the log.
int Number(const Apple::Result& code) {
    return std::visit([](auto value) { return static_cast<int>(value); }, code);
}

}  // namespace

Apple::Store& IAPApple::Store() const {
    auto game = BKPublic::PubInterfaceMgr::Instance()->GetPubInterface();
    return Apple::Store::ShareInstance(game->GetGameGate());
}

void IAPApple::Reset() {
    Store().ComsumeLocal();
    AskForProducts();
}

void IAPApple::AskForProducts() {
    auto products = ProductList("apple").Read<BKPublic::Purchasing::ProductType>();
    Store().Initialize(products, {this, &IAPApple::OnInitSucceed}, {this, &IAPApple::OnInitFailed});
}

void IAPApple::OnInitSucceed(const BKPublic::Purchasing::Products& products) {
    Log::Warning("----------- Apple Pay Init Product Succeed -----------");
    OnProducts(products);
    // An empty list is a success too, and front() must not be called on it.
    if (!products.empty()) Store().SetBirthInfo(*products.front(), "CN");
}

void IAPApple::OnInitFailed(const Result& code, const std::string& text) {
    std::string line = Engine::Format("Apple Pay OnResultFailed: code = {0}, msg = {1}", Number(code), text);
    Log::Warning(line);
    // These three failures may pass, so they lead to another request. Any other is logged as an
    // error and ends the attempts.
    if (code == Result(Apple::ResultCode::CODE_IAPERROR_NETWORK_UNREACHABLE) ||
        code == Result(Apple::ResultCode::CODE_IAPERROR_OTHER) ||
        code == Result(Apple::ResultCode::CODE_QUREY_ERROR)) {
        if (!asksAgain) StartRoutine(AskAgain());
    } else {
        Log::Error(line);
    }
}

// One at a time, and not before there is a network.
Engine::Routine IAPApple::AskAgain() {
    asksAgain = true;
    // The pause comes before the first look at the network, so even with a network at least two
    // seconds lie between a failure and the next request.
    do co_await Engine::RealSeconds(2);
    while (Engine::Application::Network() == Engine::Reachability::None);
    // Cleared before the request: if that fails at once, OnInitFailed must be able to start the
    // next wait.
    asksAgain = false;
    Log::Warning("[IAP Apple]重新请求商品信息");
    AskForProducts();
}

void IAPApple::SDKPurchase(int productId, bool) {
    // The store may answer after this component is gone, so the callback holds a reference that it
    // can check.
    auto succeeded = [self = Engine::Ref(this)] {
        if (!self) return;
        Log::Info("----------- Apple Pay Purchase Succeed -----------");
        self->DoPurchaseCallbackEvent(IAPErrorCode::None);
        self->ResetSoon();
    };
    Store().InitiatePurchase(productId, succeeded, {this, &IAPApple::OnPurchaseFailed});
}

void IAPApple::OnPurchaseFailed(const Result& code, const std::string& prompt) {
    Log::Error(Engine::Format("Apple Pay OnPurchaseFailed: code = {0}, prompt = {1}", Number(code), prompt));
    // Codes that are not in this table are told as SDK_Failed.
    DoStoreResult(code,
                  {{Apple::ResultCode::CODE_PRODUCT_DEFERRED, IAPErrorCode::SDK_Open},  // It isn't over.
                   {Apple::ResultCode::CODE_ERROR_GET_UNKNOWN, IAPErrorCode::SDK_Unknown},
                   {Apple::ResultCode::CODE_ERROR_GETORDER_FAILED, IAPErrorCode::SDK_OrderError}},
                  IAPErrorCode::SDK_Failed);
}

}  // namespace DAvevorizi
