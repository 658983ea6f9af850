/*
 * Holds orders and receipts as one list and writes it whole to the key store. A change is made on
 * a copy, which Replace puts in place and Save writes. Save first loads what lies there if that
 * hasn't worked yet, so the constructor needs no more than a Save. The list runs from oldest to
 * latest, except where Cancel has moved an order forward.
 */
#include "kit/purchase/kept_receipts.h"

#include <algorithm>

#include "engine/base/fields.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/log/pub_log.h"

namespace BKPublic::Purchasing {

using Keychain::Keychain;

namespace {

using Entries = std::vector<KeptReceipts::Entry>;

bool IsOpen(const KeptReceipts::Entry& entry) { return entry.receipt.empty(); }

// The end when there is none.
Entries::iterator LatestOpen(Entries& entries, const std::string& told) {
    auto latest = std::find_if(entries.rbegin(), entries.rend(), [&](const auto& entry) {
        return IsOpen(entry) && (told.empty() || entry.order == told || entry.goods == told);
    });
    // base() stands one behind the match: for a match at index 2 it points to 3, and prev leads
    // back to 2.
    return latest == entries.rend() ? entries.end() : std::prev(latest.base());
}

}  // namespace

KeptReceipts::KeptReceipts(std::string receiptKey, std::string orderKey)
    : receiptKey_(std::move(receiptKey)), orderKey_(std::move(orderKey)) {
    Save();
}

// What came before the key store could be read stands behind what lies there.
void KeptReceipts::Load() {
    std::string kept = Keychain::LoadUserData(receiptKey_);
    std::vector<Entry> entries;
    // A list is written with a leading bracket, so any other text is a single receipt. Marked as
    // unsaved, it is written back as a list.
    if (kept.starts_with('['))
        entries = Engine::ReadJson<std::vector<Entry>>(kept);
    else if (!kept.empty())
        entries = {{Keychain::LoadUserData(orderKey_), kept}}, saved_ = false;
    entries_.insert(entries_.begin(), entries.begin(), entries.end());
    // Set last: if reading throws, Save stops before it writes, and what lies there isn't
    // overwritten by a list that lacks it.
    loaded_ = true;
}

void KeptReceipts::Add(const Entry& entry) {
    constexpr int mostOpen = 50;  // Some are never paid, and no store tells that.
    auto entries = entries_;
    entries.push_back(entry);
    // Paid ones don't count and are never dropped here. With 50 open, the next makes 51, and the
    // first open one goes.
    if (std::ranges::count_if(entries, IsOpen) > mostOpen)
        entries.erase(std::ranges::find_if(entries, IsOpen));
    Replace(entries);
}

bool KeptReceipts::Pay(const std::string& receipt, const std::string& told) {
    auto entries = entries_;
    auto order = LatestOpen(entries, told);
    if (order == entries.end()) return false;
    order->receipt = receipt;
    Replace(entries);
    return true;
}

void KeptReceipts::Cancel(const std::string& goods) {
    auto entries = entries_;
    auto order = LatestOpen(entries, goods);
    if (order == entries.end()) return;
    // Behind those that were set aside, which are the first to be dropped: it may be another one that was
    // canceled.
    auto isUnderWay = [](const Entry& entry) { return IsOpen(entry) && !entry.goods.empty(); };
    // Boat 1, boat 2, boat 3 become boat 3, boat 1, boat 2, so the next payment for a boat takes
    // boat 2.
    std::rotate(std::find_if(entries.begin(), order, isUnderWay), order, std::next(order));
    Replace(entries);
}

void KeptReceipts::SetOpenAside() {
    auto entries = entries_;
    for (Entry& entry : entries)
        if (IsOpen(entry)) entry.goods = "";
    if (entries != entries_) Replace(entries);
}

void KeptReceipts::Remove(const std::string& order) {
    auto entries = entries_;
    if (std::erase_if(entries, [&](const Entry& entry) { return entry.order == order; })) Replace(entries);
}

void KeptReceipts::Replace(std::vector<Entry> entries) {
    entries_ = std::move(entries);
    saved_ = false;
    Save();
}

bool KeptReceipts::Save() try {
    if (!loaded_) Load();
    // An empty list becomes an empty text, which Load takes as nothing kept. If writing throws,
    // saved_ stays false and the next Save writes again.
    if (!saved_)
        Keychain::SaveUserData(receiptKey_, entries_.empty() ? "" : Engine::WriteValue(entries_).Write());
    return saved_ = true;
} catch (const std::exception& error) {
    PubLog("iap.base").Error("the receipts can't be kept now: {0}", error.what());
    return false;
}

}  // namespace BKPublic::Purchasing
