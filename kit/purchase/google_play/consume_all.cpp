#include "kit/purchase/google_play/consume_all.h"

#include <algorithm>

#include "kit/purchase/define.h"
#include "kit/purchase/net_helper.h"

using Engine::Json;

namespace BKPublic::Purchasing::GooglePlay {
namespace {

// A receipt holds the purchase's data as a text of its own.
bool IsPending(const std::string& receipt, const LogUtil& logger) {
    constexpr int pending = 4;
    auto data = Json::Parse(Json::Parse(receipt).value_or(Json())["data"].ToText());
    if (!data) {
        logger.Log("Try to get purchaseState Failed");
        return false;
    }
    const Json& state = (*data)["purchaseState"];
    return state.ToInteger(Engine::ParseNumber<int>(state.ToText()).value_or(0)) == pending;
}

}  // namespace

void ConsumeAll::ToConsume() {
    IsRunning = true;
    NativeObj.Call("QueryAll");
}

void ConsumeAll::OnQueryResult(const std::vector<QueryItem>& items) {
    IsRunning = false;
    for (const QueryItem& item : items) {
        if (item.receipt.empty() || IsPending(item.receipt, Logger)) continue;
        if (item.order.empty())
            RegainOrder(item);
        else
            Report(item, item.order);
    }
}

void ConsumeAll::RegainOrder(const QueryItem& item) {
    auto product = std::ranges::find(AllProduct, item.sku, &Product::ProductID);
    if (product == AllProduct.end() || !regaining.insert(item.token).second) return;
    Logger.Log("RegainOrder productID:{0}", item.sku);
    Engine::Ref<ConsumeAll> self = this;
    NetHelper::GetOrder(
        BKStore::GooglePlay, **product,
        [=](const NetHelper::Order& order) {
            if (!self) return;
            self->Logger.Log("RegainOrder Success!");
            self->regaining.erase(item.token);
            self->Report(item, order.order);
        },
        [=](OrderError error) {
            if (!self) return;
            self->Logger.Log("RegainOrderFailed payType:{0} errCode:{1}",
                             static_cast<int>(BKStore::GooglePlay), static_cast<int>(error));
            self->regaining.erase(item.token);
        });
}

void ConsumeAll::Report(const QueryItem& item, const std::string& order) {
    reported[order] = item;
    NetHelper::SendPayResult(BKStore::GooglePlay, Cryptography::Des::Encrypt(item.receipt, Define::ENC_STR()),
                             order, std::nullopt, {this, &ConsumeAll::OnWebValidFinish});
}

void ConsumeAll::OnWebValidFinish(const std::string& orderID) {
    auto confirmed = reported.extract(orderID);
    if (!confirmed) return;
    const QueryItem& item = confirmed.mapped();
    NativeObj.Call("Consume", Java::TextList{item.sku}, Java::TextList{item.token});
}

}  // namespace BKPublic::Purchasing::GooglePlay
