#include "kit/purchase/apple/receipt_keeper.h"

#include <algorithm>

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/pub_core.h"
#include "kit/purchase/define.h"
#include "kit/purchase/net_helper.h"
#include "native/stores/zave.h"

namespace BKPublic::Purchasing::Apple {

using Keychain::Keychain;

void ReceiptKeeper::SetChannel(const std::string& channel) {
    std::string app = Engine::Application::Identifier();
    orderKey = app + "_AppleApp_orderID" + channel;
    receiptKey = app + "_AppleApp_receipt" + channel;
}

void ReceiptKeeper::KeepOrder(const std::string& order) const {
    (void)Kept();  // An earlier version's receipt first takes its own order along.
    Keychain::SaveUserData(orderKey, order);
}

// The library may tell of a payment that it told of before the app ended.
void ReceiptKeeper::ToConsume(const std::string& productID, const std::string& receipt) {
    std::string hidden = Cryptography::Des::Encrypt(receipt, Define::ENC_STR());
    auto entries = Kept().All();
    auto known = std::ranges::find(entries, hidden, &KeptReceipts::Entry::receipt);
    auto entry =
        known != entries.end() ? *known : KeptReceipts::Entry{Keychain::LoadUserData(orderKey), hidden};
    if (entry.order.empty()) return Logger.Log("there is no order for a payment of {0}", productID);
    if (known == entries.end()) {
        Kept().Add(entry);
        Keychain::SaveUserData(orderKey, "");
    }
    waitForDetails.push_back(entry);
    zave::querySingleProductInfo(productID.c_str());
}

void ReceiptKeeper::OnDetails(const std::optional<DetailItem>& detail) {
    if (detail) Logger.Log("ConsumeHandler OnQuerySucceed productid={0}", detail->productID);
    if (waitForDetails.empty()) return;
    Send(waitForDetails.front(), detail);
    waitForDetails.pop_front();
}

void ReceiptKeeper::ToConsumeLocal() {
    for (const auto& entry : Kept().All()) Send(entry, std::nullopt);
}

void ReceiptKeeper::Send(const KeptReceipts::Entry& entry, const std::optional<DetailItem>& detail) {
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
