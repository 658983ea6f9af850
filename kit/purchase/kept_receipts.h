#pragma once

#include <string>
#include <vector>

namespace BKPublic::Purchasing {

// Receipts that the server hasn't confirmed yet. They lie in the device's key store, where they outlive the
// app.
class KeptReceipts {
public:
    struct Entry {
        std::string order, receipt;

        void Fields(auto& io) {
            io("order", order);
            io("receipt", receipt);
        }
        bool operator==(const Entry&) const = default;
    };

    // Earlier versions kept a single receipt, with its order under a key of its own. It is taken over.
    KeptReceipts(std::string receiptKey, const std::string& orderKey);

    std::vector<Entry> All() const;
    void Add(const Entry& entry) const;
    void Remove(const std::string& order) const;

private:
    void Save(const std::vector<Entry>& entries) const;

    std::string key_;
};

}  // namespace BKPublic::Purchasing
