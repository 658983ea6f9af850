#pragma once

#include <string>
#include <vector>

namespace BKPublic::Purchasing {

// Orders and their receipts, until the server has confirmed them. They lie in the device's key store, where
// they outlive the app. While it can't be used, as on a full disk, they are only here, and each change and
// each Save tries again.
class KeptReceipts {
public:
    struct Entry {
        std::string order, receipt;
        std::string product = "";  // Where the store needs to know it.

        void Fields(auto& io) {
            io("order", order);
            io("receipt", receipt);
            io("product", product);
        }
        bool operator==(const Entry&) const = default;
    };

    // Earlier versions kept a single receipt, with its order under a key of its own. It is taken over.
    KeptReceipts(std::string receiptKey, std::string orderKey);

    const std::vector<Entry>& All() const { return entries_; }
    void Add(const Entry& entry);
    void Remove(const std::string& order);
    void Replace(std::vector<Entry> entries);
    bool Save();  // Whether all of them are safe now.

private:
    void Load();

    std::string receiptKey_, orderKey_;
    std::vector<Entry> entries_;
    bool loaded_ = false, saved_ = true;
};

}  // namespace BKPublic::Purchasing
