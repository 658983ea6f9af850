/*
 * Adapters for three payment services, each around a store object that Open makes and that
 * purchases and LetGo need, so Open has to come first. None of them is an ISDKInitProduct, so
 * asking for products on their channels ends in a logged error in IAPMgr.
 */
#pragma once

#include "game/purchase/iap_base.h"
#include "kit/purchase/services/ali_pay.h"
#include "kit/purchase/services/union_pay.h"
#include "kit/purchase/services/wx_pay.h"

// The payment services. They tell the server of a payment themselves, so there is never one to bring to an
// end.
namespace DAvevorizi {

class IAPAli : public IAPBase {
public:
    void Open() override { m_store = BKPublic::Purchasing::AliPay::Store::Open(); }
    // Empty but needed: IAPBase demands it, and IAPMgr::ResetPay calls it on every adapter it has
    // opened.
    void Reset() override {}
    void LetGo() override { m_store->Clear(); }

private:
    using Result = BKPublic::Purchasing::AliPay::Store::Result;

    void SDKPurchase(int productId, bool isTestMode) override;
    void OnPurchaseResult(const Result& code);
    // Takes the code by value, since the routine runs on for two frames after the callback that
    // received the reference has returned.
    Engine::Routine TellLater(Result code);

    Engine::Ref<BKPublic::Purchasing::AliPay::Store> m_store;
};

class IAPUNION : public IAPBase {
public:
    void Open() override { m_store = BKPublic::Purchasing::UnionPay::Store::Open(); }
    void Reset() override {}
    void LetGo() override { m_store->Clear(); }

private:
    void SDKPurchase(int productId, bool isTestMode) override;
    void OnPurchaseResult(const BKPublic::Purchasing::UnionPay::Store::Result& code);

    Engine::Ref<BKPublic::Purchasing::UnionPay::Store> m_store;
};

class IAPWX : public IAPBase {
public:
    void Open() override { m_store = BKPublic::Purchasing::WxPay::Store::Open(); }
    void Reset() override {}
    void LetGo() override { m_store->Clear(); }

private:
    void SDKPurchase(int productId, bool isTestMode) override;
    void OnPurchaseResult(const BKPublic::Purchasing::WxPay::Store::Result& code);

    Engine::Ref<BKPublic::Purchasing::WxPay::Store> m_store;
};

}  // namespace DAvevorizi
