/*
 * Takes each purchase from its order to the server's confirmation. KeepOrder stores the order
 * before payment, ToConsume adds the encrypted receipt and asks for the product's details, and
 * OnDetails sends both through PaidReceipts. Its answers come back to OnFreshOrder, which rewrites
 * the kept order, and to OnDelivered, which closes the purchase. The encrypted receipt is what
 * identifies a payment in these steps. SetChannel has to run first, since it creates the list that
 * the others work on.
 */
#include "kit/purchase/apple/receipt_keeper.h"

#include <algorithm>

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/pub_core.h"
#include "kit/purchase/define.h"
#include "native/stores/zave.h"

namespace BKPublic::Purchasing::Apple {

ReceiptKeeper::ReceiptKeeper() {
    receipts.onFreshOrder = {this, &ReceiptKeeper::OnFreshOrder};
    receipts.onDelivered = {this, &ReceiptKeeper::OnDelivered};
}

void ReceiptKeeper::SetChannel(const std::string& name) {
    // The same channel keeps its open list. Another one opens a list under keys made of the app's
    // identifier and the channel's name.
    if (kept && channel == name) return;
    std::string app = Engine::Application::Identifier();
    kept.emplace(app + "_AppleApp_receipt" + name, app + "_AppleApp_orderID" + name);
    channel = name;
}

void ReceiptKeeper::KeepOrder(const std::string& productID, const std::string& order) {
    kept->Add({.order = order, .receipt = "", .goods = productID});
}

// After each start the library tells again of what the server hasn't confirmed.
bool ReceiptKeeper::ToConsume(const std::string& productID, const std::string& receipt) {
    std::string hidden = Cryptography::Des::Encrypt(receipt, Define::ENC_STR());
    // A receipt counts as old if it was told in this run or lies in the kept list, so a repeated
    // message starts no second query.
    if (!heard.insert(hidden).second || std::ranges::count(kept->All(), hidden, &Entry::receipt))
        return false;
    // Pay tries to join the receipt to a kept order for the product. Failing that, it is kept with
    // an empty order.
    if (!kept->Pay(hidden, productID)) kept->Add({.order = "", .receipt = hidden, .goods = productID});
    waitForDetails.push_back(hidden);
    zave::querySingleProductInfo(productID.c_str());
    return true;
}

void ReceiptKeeper::OnDetails(const std::optional<DetailItem>& detail) {
    if (detail) Logger.Log("ConsumeHandler OnQuerySucceed productid={0}", detail->productID);
    if (waitForDetails.empty()) return;
    // The loop runs over a copy, as Send may lead to callbacks that replace the kept list.
    for (const Entry& entry : std::vector(kept->All()))
        if (entry.receipt == waitForDetails.front()) Send(entry, detail);
    // Answers are matched in the order of asking: with receipts A and B waiting, the first goes to
    // A and the second to B.
    waitForDetails.pop_front();
}

void ReceiptKeeper::ToConsumeLocal() {
    kept->Save();
    for (const Entry& entry : std::vector(kept->All()))
        if (!entry.receipt.empty()) Send(entry, std::nullopt);
}

void ReceiptKeeper::Send(const Entry& entry, const std::optional<DetailItem>& detail) {
    PaidReceipts::Payment payment{
        .id = entry.receipt, .product = entry.goods, .order = entry.order, .receipt = entry.receipt};
    if (detail) {
        auto core = PubCore::Instance();
        payment.details = {.killapp = IsKill ? "1" : "0",
                           .symbol = detail->currencySymbol,
                           .currencycode = detail->currencyCode,
                           .country = detail->countryCode,
                           .lang = detail->language,
                           .root = NetHelper::IsJailbroken ? "1" : "0",
                           .device = core->GetSystemInfo([] { return Engine::DeviceFacts::Read().model; }),
                           .osver = core->GetSystemInfo([] { return Engine::DeviceFacts::Read().system; })};
    }
    receipts.Report(payment);
}

void ReceiptKeeper::OnFreshOrder(const PaidReceipts::Payment& payment) {
    auto entries = kept->All();
    for (Entry& entry : entries)
        if (entry.receipt == payment.receipt) entry.order = payment.order;
    kept->Replace(entries);
}

void ReceiptKeeper::OnDelivered(const PaidReceipts::Payment& payment) {
    Logger.Log("OnSendPayResultReply Clear");
    // The library gets the receipt decrypted. The entry goes only afterwards, so a stop in between
    // leaves it to be sent again.
    zave::finishPurchase(Cryptography::Des::Decrypt(payment.receipt, Define::ENC_STR()).c_str());
    auto entries = kept->All();
    std::erase_if(entries, [&](const Entry& entry) { return entry.receipt == payment.receipt; });
    kept->Replace(entries);
}

}  // namespace BKPublic::Purchasing::Apple
