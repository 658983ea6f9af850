/*
 * The adapter for Google Play: the store object does the work, IAPBase talks to the scripts and
 * StoreProducts keeps the products.
 */
#pragma once

#include "game/purchase/iap_base.h"
#include "kit/purchase/google_play/store.h"

namespace DAvevorizi {

class IAPGoogle : public IAPBase, public StoreProducts {
public:
    void Open() override;
    // Needs the m_IAPCore that Open sets; IAPMgr opens an adapter before it enters it in its map.
    void Reset() override { m_IAPCore->InitiateConsumeAll(); }
    void LetGo() override { m_IAPCore->ResetPurchase(); }

private:
    void SDKPurchase(int productId, bool isTestMode) override;

    void OnInitializeSucceed();
    Engine::Routine AskForProducts();
    void OnPurchaseSucceed(int buyID);
    void OnResultCode(const BKPublic::Purchasing::GooglePlay::Result& code);

    Engine::Ref<BKPublic::Purchasing::GooglePlay::Store> m_IAPCore;
    bool isWaitPurchaseCallback =
        false;  // Until the first result; a payment that succeeds later still counts.
};

}  // namespace DAvevorizi
