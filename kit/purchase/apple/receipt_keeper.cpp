#include "kit/purchase/apple/receipt_keeper.h"

#include <algorithm>

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/pub_core.h"
#include "kit/purchase/define.h"
#include "kit/purchase/net_helper.h"
#include "native/stores/zave.h"

namespace BKPublic::Purchasing::Apple {

namespace {

// What was ordered last of a product and isn't paid yet, or a new entry.
KeptReceipts::Entry& Unpaid(std::vector<KeptReceipts::Entry>& entries, const std::string& productID) {
    for (auto& entry : entries)
        if (entry.product == productID && entry.receipt.empty()) return entry;
    return entries.emplace_back(KeptReceipts::Entry{.product = productID});
}

}  // namespace

void ReceiptKeeper::SetChannel(const std::string& channel) {
    std::string app = Engine::Application::Identifier();
    orderKey = app + "_AppleApp_orderID" + channel;
    receiptKey = app + "_AppleApp_receipt" + channel;
}

void ReceiptKeeper::KeepOrder(const std::string& productID, const std::string& order) const {
    auto entries = Kept().All();
    Unpaid(entries, productID).order = order;
    Kept().Save(entries);
}

// The library may tell of a payment that it told of before the app ended.
void ReceiptKeeper::ToConsume(const std::string& productID, const std::string& receipt) {
    std::string hidden = Cryptography::Des::Encrypt(receipt, Define::ENC_STR());
    auto entries = Kept().All();
    if (!std::ranges::count(entries, hidden, &Entry::receipt)) {
        Unpaid(entries, productID).receipt = hidden;
        Kept().Save(entries);
    }
    waitForDetails.push_back(hidden);
    zave::querySingleProductInfo(productID.c_str());
}

void ReceiptKeeper::OnDetails(const std::optional<DetailItem>& detail) {
    if (detail) Logger.Log("ConsumeHandler OnQuerySucceed productid={0}", detail->productID);
    if (waitForDetails.empty()) return;
    for (const Entry& entry : Kept().All())
        if (entry.receipt == waitForDetails.front()) Send(entry, detail);
    waitForDetails.pop_front();
}

void ReceiptKeeper::ToConsumeLocal() {
    for (const Entry& entry : Kept().All())
        if (!entry.receipt.empty()) Send(entry, std::nullopt);
}

void ReceiptKeeper::RegainOrders() {
    for (const Entry& entry : Kept().All())
        if (entry.order.empty()) RegainOrder(entry, std::nullopt);
}

void ReceiptKeeper::RegainOrder(const Entry& entry, const std::optional<DetailItem>& detail) {
    auto product = std::ranges::find(AllProducts, entry.product, &Product::ProductID);
    if (product == AllProducts.end() || !regaining.insert(entry.receipt).second) return;
    Logger.Log("RegainOrder productID:{0}", entry.product);
    Engine::Ref<ReceiptKeeper> self = this;
    NetHelper::GetOrder(
        BKStore::AppleAppStore, **product,
        [=](const NetHelper::Order& order) {
            if (!self) return;
            self->regaining.erase(entry.receipt);
            auto entries = self->Kept().All();
            auto paid = std::ranges::find(entries, entry.receipt, &Entry::receipt);
            if (paid == entries.end()) return;
            paid->order = order.order;
            self->Kept().Save(entries);
            self->Send(*paid, detail);
        },
        [=](OrderError error) {
            if (!self) return;
            self->Logger.Log("RegainOrderFailed errCode:{0}", static_cast<int>(error));
            self->regaining.erase(entry.receipt);
        });
}

void ReceiptKeeper::Send(const Entry& entry, const std::optional<DetailItem>& detail) {
    if (entry.order.empty()) return RegainOrder(entry, detail);
    std::optional<ExtraInfo> info;
    if (detail) {
        auto core = PubCore::Instance();
        info = {.killapp = IsKill ? "1" : "0",
                .symbol = detail->currencySymbol,
                .currencycode = detail->currencyCode,
                .country = detail->countryCode,
                .lang = detail->language,
                .root = NetHelper::IsJailbroken ? "1" : "0",
                .device = core->GetSystemInfo([] { return Engine::DeviceFacts::Read().model; }),
                .osver = core->GetSystemInfo([] { return Engine::DeviceFacts::Read().system; })};
    }
    NetHelper::SendPayResult(BKStore::AppleAppStore, entry.receipt, entry.order, info,
                             {this, &ReceiptKeeper::OnSendPayResultReply});
}

void ReceiptKeeper::OnSendPayResultReply(const std::string& orderID) {
    Logger.Log("OnSendPayResultReply Clear");
    Kept().Remove(orderID);
}

}  // namespace BKPublic::Purchasing::Apple
