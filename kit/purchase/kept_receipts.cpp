#include "kit/purchase/kept_receipts.h"

#include "engine/base/fields.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/log/pub_log.h"

namespace BKPublic::Purchasing {

using Keychain::Keychain;

KeptReceipts::KeptReceipts(std::string receiptKey, std::string orderKey)
    : receiptKey_(std::move(receiptKey)), orderKey_(std::move(orderKey)) {
    Save();
}

// What came before the key store could be read stands behind what lies there.
void KeptReceipts::Load() {
    std::string kept = Keychain::LoadUserData(receiptKey_);
    std::vector<Entry> entries;
    if (kept.starts_with('['))
        entries = Engine::ReadJson<std::vector<Entry>>(kept);
    else if (!kept.empty())
        entries = {{Keychain::LoadUserData(orderKey_), kept}}, saved_ = false;
    entries_.insert(entries_.begin(), entries.begin(), entries.end());
    loaded_ = true;
}

void KeptReceipts::Add(const Entry& entry) {
    auto entries = entries_;
    entries.push_back(entry);
    Replace(entries);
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
    if (!saved_)
        Keychain::SaveUserData(receiptKey_, entries_.empty() ? "" : Engine::WriteValue(entries_).Write());
    return saved_ = true;
} catch (const std::exception& error) {
    PubLog("iap.base").Error("the receipts can't be kept now: {0}", error.what());
    return false;
}

}  // namespace BKPublic::Purchasing
