#include "kit/purchase/kept_receipts.h"

#include "engine/base/fields.h"
#include "kit/foundation/files/keychain.h"

namespace BKPublic::Purchasing {

using Keychain::Keychain;

KeptReceipts::KeptReceipts(std::string receiptKey, const std::string& orderKey)
    : key_(std::move(receiptKey)) {
    std::string kept = Keychain::LoadUserData(key_);
    if (!kept.empty() && !kept.starts_with('[')) Save({{Keychain::LoadUserData(orderKey), kept}});
}

std::vector<KeptReceipts::Entry> KeptReceipts::All() const {
    std::string kept = Keychain::LoadUserData(key_);
    return kept.empty() ? std::vector<Entry>() : Engine::ReadJson<std::vector<Entry>>(kept);
}

void KeptReceipts::Add(const Entry& entry) const {
    auto entries = All();
    entries.push_back(entry);
    Save(entries);
}

void KeptReceipts::Remove(const std::string& order) const {
    auto entries = All();
    if (std::erase_if(entries, [&](const Entry& entry) { return entry.order == order; })) Save(entries);
}

void KeptReceipts::Save(const std::vector<Entry>& entries) const {
    Keychain::SaveUserData(key_, entries.empty() ? "" : Engine::WriteValue(entries).Write());
}

}  // namespace BKPublic::Purchasing
