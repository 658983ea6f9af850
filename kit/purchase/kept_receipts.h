#pragma once

#include <string>
#include <vector>

namespace BKPublic::Purchasing {

// Orders and their receipts, until the server has confirmed them. They lie in the device's key store, where
// they outlive the app.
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
    KeptReceipts(std::string receiptKey, const std::string& orderKey);

    std::vector<Entry> All() const;
    void Add(const Entry& entry) const;
    void Remove(const std::string& order) const;
    void Save(const std::vector<Entry>& entries) const;

private:
    std::string key_;
};

}  // namespace BKPublic::Purchasing
