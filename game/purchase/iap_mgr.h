#pragma once

#include "engine/base/ordered_map.h"
#include "frame/base/game_constant.h"
#include "game/purchase/iap_base.h"
#include "kit/net/xb_net_obj.h"
#include "kit/purchase/bk_store.h"

namespace DAvevorizi {

// Where scripts buy: they name a pay channel and a product, and hear an IAPErrorCode.
class IAPMgr {
public:
    static void Init();  // Starts anew. Nothing can be bought before.
    static void SetNetObj(std::shared_ptr<BKPublic::XB::NetInterface> netObj);

    static int GetDefaultChannel() { return static_cast<int>(GameConstant::PayChannel()); }
    static int GetPayChannelValue(EPayChannel channel) { return static_cast<int>(channel); }
    static bool IsSandBoxMode();

    static void SDKInitProducts(int channel, const OnInitProductCallback& action);
    static void Purchase(int productId, int payChannel, bool isTestMode,
                         const OnPurchCallback& onPurchCallback);
    static void PurchaseByStringData(const std::string& purchaseData, int payChannel, bool isTestMode,
                                     const OnPurchCallback& onPurchCallback);
    // Brings purchases to an end that were paid before, and frees the stores that wait for an answer: after a
    // login, after a lost connection.
    static void ResetPay();

private:
    static Engine::Ref<IAPBase> AddChannel(int payChannel);
    static BKPublic::Purchasing::DeviceType GetDeviceType();
    static void DoPurchase(const auto& product, int payChannel, bool isTestMode,
                           const OnPurchCallback& callback);

    static inline std::shared_ptr<XBNetObj> forwarder;
    static inline Engine::Ref<Engine::SceneObject> adapters;               // Carries them all.
    static inline Engine::OrderedMap<int, Engine::Ref<IAPBase>> m_iapDic;  // One channel has none.
};

}  // namespace DAvevorizi
