/*
 * Leads the scripts' requests to the adapter of the pay channel they name. Init comes first: it
 * connects the purchase code to the network and makes the scene object that carries the adapters.
 * A request then goes through AddChannel, which creates and opens an adapter on first use and
 * keeps it in m_iapDic. The adapter answers through the callback it is given, and ResetPay walks
 * those opened so far.
 */
#include "game/purchase/iap_mgr.h"

#include <algorithm>

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "frame/base/log.h"
#include "game/purchase/iap_apple.h"
#include "game/purchase/iap_google.h"
#include "game/purchase/iap_hua_wei.h"
#include "game/purchase/iap_my_card.h"
#include "game/purchase/iap_services.h"
#include "kit/foundation/device/system_util.h"
#include "kit/net/net_client_mgr.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/purchase/net_helper.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {
namespace {

template <class Adapter>
Engine::Ref<IAPBase> Add(Engine::SceneObject& adapters) {
    return adapters.Add<Adapter>();
}
// Same signature as Add, so that the table can name a channel which is known but has no adapter.
Engine::Ref<IAPBase> AddNone(Engine::SceneObject&) { return nullptr; }

struct Channel {
    EPayChannel number;
    Engine::Ref<IAPBase> (*add)(Engine::SceneObject& adapters);
};
constexpr Channel channels[] = {
    {EPayChannel::IAPApple, &Add<IAPApple>},   {EPayChannel::IAPAli, &Add<IAPAli>},
    {EPayChannel::IAPSZF, &AddNone},           {EPayChannel::IAPUNION, &Add<IAPUNION>},
    {EPayChannel::IAPGoogle, &Add<IAPGoogle>}, {EPayChannel::IAPMyCard, &Add<IAPMyCard>},
    {EPayChannel::IAPWX, &Add<IAPWX>},         {EPayChannel::IAPHuaWei, &Add<IAPHuaWei>},
};

}  // namespace

void IAPMgr::Init() {
    Log::Warning("------------- Init IAP -------------");
    // The wrapper shares this forwarder, so SetNetObj can change the connection behind it and
    // needn't make or register a new wrapper.
    forwarder = std::make_shared<XBNetObj>();
    NetHelper::SetNetObj(std::make_shared<XBNetWrapper>(forwarder));
    XBPublicProtocol::Instance()->RegisterMsgHandler(BKPublic::XB::C2GS::GetOrder::path[0],
                                                     &XBNetWrapper::S2CGamePublic);
    NetHelper::DeviceType = GetDeviceType();
    forwarder->SetNetObj(BKPublic::XB::NetClientMgr::Instance()->GetNetInstance());

    // Old adapters go with the object that carries them. The map is cleared below for the same
    // reason: it would otherwise hand out destroyed ones.
    if (adapters) adapters->Destroy();
    adapters = Engine::SceneObject::Create("IAPMgr");
    adapters->KeepAcrossScenes();
    m_iapDic.Clear();
}

void IAPMgr::SetNetObj(std::shared_ptr<BKPublic::XB::NetInterface> netObj) {
    // Before Init there is nothing to change, and Init fetches the current connection itself.
    if (!forwarder) return;
    forwarder->SetNetObj(std::move(netObj));
    NetHelper::ConnectionReplaced();
}

bool IAPMgr::IsSandBoxMode() {
    auto constants = GameConstant::Instance();
    return constants && constants->isSandBoxMode;
}

// Throws for a platform or model it doesn't know. A first Init then ends before it makes the
// object for the adapters, and AddChannel answers null.
DeviceType IAPMgr::GetDeviceType() {
    using Engine::Application, Engine::Platform;
    if (Application::Platform() == Platform::IPhone) {
        // The platform is IPhone on a tablet too, so the model decides: "iPad13,4" gives ApplePad.
        std::string model = Engine::DeviceFacts::Read().model;
        if (model.contains("iPad")) return DeviceType::ApplePad;
        if (model.contains("iPhone")) return DeviceType::ApplePhone;
        throw Engine::Error("Unknown deviceModel -> " + model);
    }
    if (Application::Platform() != Platform::Android)
        throw Engine::Error("Unknown DeviceType --> " +
                            std::string(Engine::EnumName(Application::Platform())));
    return BKPublic::SystemUtil::Native::IsTablet() ? DeviceType::AndroidPad : DeviceType::AndroidPhone;
}

Engine::Ref<IAPBase> IAPMgr::AddChannel(int payChannel) {
    // Find points to the entry, so a null kept for a channel without an adapter counts as found
    // and is returned as it is.
    if (auto* opened = m_iapDic.Find(payChannel)) return *opened;
    if (!adapters) return nullptr;
    auto known = std::ranges::find(channels, EPayChannel(payChannel), &Channel::number);
    if (known == std::end(channels)) {
        Log::Error("Unknown Pay Channel --> " + std::to_string(payChannel));
        return nullptr;
    }
    auto adapter = known->add(*adapters);
    // Open comes before the entry in the map: if it throws, the channel stays unentered and the
    // next request tries again.
    if (adapter) adapter->Open();
    return m_iapDic.Set(payChannel, adapter);
}

void IAPMgr::SDKInitProducts(int channel, const OnInitProductCallback& action) {
    auto adapter = AddChannel(channel);
    // An unknown channel gets no second error here, since AddChannel has logged it and entered
    // nothing. The error is for channels that are entered but can't tell their products.
    if (auto products = adapter.As<ISDKInitProduct>())
        products->InitProducts(action);
    else if (m_iapDic.Contains(channel))
        Log::Error("渠道id = {0} 通过SDK初始化商品信息失败！", channel);
}

// One body for both ways to buy: the type of the product, a number or a text, picks the overload
// of Purchase in the adapter.
void IAPMgr::DoPurchase(const auto& product, int payChannel, bool isTestMode,
                        const OnPurchCallback& callback) {
    if (auto adapter = AddChannel(payChannel))
        adapter->Purchase(product, isTestMode, callback);
    else if (callback)
        callback(static_cast<int>(IAPErrorCode::ChannelNotExits));
}

void IAPMgr::Purchase(int productId, int payChannel, bool isTestMode,
                      const OnPurchCallback& onPurchCallback) {
    DoPurchase(productId, payChannel, isTestMode, onPurchCallback);
}

void IAPMgr::PurchaseByStringData(const std::string& purchaseData, int payChannel, bool isTestMode,
                                  const OnPurchCallback& onPurchCallback) {
    DoPurchase(purchaseData, payChannel, isTestMode, onPurchCallback);
}

void IAPMgr::ResetPay() {
    for (const auto& [channel, adapter] : m_iapDic) {
        // A channel without an adapter is in the map as null.
        if (!adapter) continue;
        adapter->LetGo();
        adapter->Reset();
    }
}

}  // namespace DAvevorizi
