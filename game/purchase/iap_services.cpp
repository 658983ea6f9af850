/*
 * Pays through AliPay, UnionPay and WxPay, all in the same way. SDKPurchase starts a payment in
 * the store object and gives it a callback, which turns the service's code into an IAPErrorCode
 * with a table. AliPay's final results wait two frames, while the other two services are told of
 * at once. The settings group with the store accounts is defined here as well.
 */
#include "game/purchase/iap_services.h"

#include "game/purchase/store_accounts.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {

// IAPGoogle takes its key from this group, and IAPWX its app id.
const Engine::SettingsGroup<StoreAccounts> storeAccounts("purchase");

void IAPAli::SDKPurchase(int productId, bool) {
    m_store->InitiatePurchase(productId, {this, &IAPAli::OnPurchaseResult});
}

void IAPAli::OnPurchaseResult(const Result& code) {
    // Told without the wait in TellLater, which is there for a screen that closes, not for one
    // that opens.
    if (code == Result(AliPay::Error::OpenSDK)) return DoPurchaseCallbackEvent(IAPErrorCode::SDK_Open);
    // A payment in progress starts no routine, so the scripts hear nothing of it.
    if (code != Result(AliPay::Error::Error_InProgress)) StartRoutine(TellLater(code));
}

// The service's screen needs a moment to go.
Engine::Routine IAPAli::TellLater(Result code) {
    for (int frame = 0; frame < 2; ++frame) co_await Engine::NextFrame{};
    DoStoreResult(code,
                  {{AliPay::Error::Succeed, IAPErrorCode::None},
                   {AliPay::Error::Error_ParamIsEmpty, IAPErrorCode::SDK_ParamError},
                   {AliPay::Error::Error_PayFailed, IAPErrorCode::SDK_OrderError},
                   {AliPay::Error::Error_RepeatReq, IAPErrorCode::SDK_RepeatReq},
                   {AliPay::Error::Error_Cancel, IAPErrorCode::SDK_Cancel},
                   {AliPay::Error::Error_ConnectFailed, IAPErrorCode::SDK_ConnectFailed}},
                  IAPErrorCode::SDK_Unknown);
}

void IAPUNION::SDKPurchase(int productId, bool isTestMode) {
    // The store takes the flag the other way round: a test purchase passes false.
    m_store->InitiatePurchase(productId, !isTestMode, {this, &IAPUNION::OnPurchaseResult});
}

void IAPUNION::OnPurchaseResult(const UnionPay::Store::Result& code) {
    using UnionPay::Code;
    // Error_GetOrder and Error_MissOrderInfo both become SDK_OrderError, so the scripts hear 4 for
    // either.
    DoStoreResult(code,
                  {{Code::Succeed, IAPErrorCode::None},
                   {Code::Error_SDKFailed, IAPErrorCode::SDK_Failed},
                   {Code::Error_SDKCall, IAPErrorCode::SDK_Error},
                   {Code::Error_SDKParam, IAPErrorCode::SDK_ParamError},
                   {Code::Error_SDKCancel, IAPErrorCode::SDK_Cancel},
                   {Code::Error_GetOrder, IAPErrorCode::SDK_OrderError},
                   {Code::Error_MissOrderInfo, IAPErrorCode::SDK_OrderError},
                   {Code::OpenSDK, IAPErrorCode::SDK_Open}},
                  IAPErrorCode::SDK_Unknown);
}

void IAPWX::SDKPurchase(int productId, bool) {
    // The app id goes along with each purchase, not with Open.
    m_store->InitiatePurchase(productId, storeAccounts->weChatAppId, {this, &IAPWX::OnPurchaseResult});
}

void IAPWX::OnPurchaseResult(const WxPay::Store::Result& code) {
    using WxPay::Code;
    // A version that is too low has a code of its own, 20001, so scripts can tell it from other
    // failures. What the table lacks becomes SDK_Unknown, 9.
    DoStoreResult(code,
                  {{Code::Succeed, IAPErrorCode::None},
                   {Code::Error_SDKError, IAPErrorCode::SDK_Error},
                   {Code::Error_SDKCancel, IAPErrorCode::SDK_Cancel},
                   {Code::Error_VersionLower, IAPErrorCode::WX_VersionLower},
                   {Code::Error_Params, IAPErrorCode::SDK_ParamError},
                   {Code::Error_MissOrderInfo, IAPErrorCode::SDK_OrderError},
                   {Code::OpenSDK, IAPErrorCode::SDK_Open}},
                  IAPErrorCode::SDK_Unknown);
}

}  // namespace DAvevorizi
