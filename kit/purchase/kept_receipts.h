#pragma once

#include <string>
#include <vector>

namespace BKPublic::Purchasing {

// The orders of a store that doesn't give them back, and the receipts of those that were paid, until the
// server has confirmed them. They lie in the device's key store, where they outlive the app. While it can't
// be used, as on a full disk, they are only here, and each change and each Save tries again.
//
// An order belongs to the player who placed it, so a payment needs its own. Some name it, others tell only
// what was paid: those take the latest open order of the same goods. They may come late, when others were
// placed since.
class KeptReceipts {
public:
    struct Entry {
        std::string order, receipt;  // It is open until it has a receipt.
        std::string goods = "";      // What a payment tells of them: the product, or its price.

        void Fields(auto& io) {
            io("order", order);
            io("receipt", receipt);
            io("product", goods);
        }
        bool operator==(const Entry&) const = default;
    };

    // Earlier versions kept a single receipt, with its order under a key of its own. It is taken over.
    KeptReceipts(std::string receiptKey, std::string orderKey);

    const std::vector<Entry>& All() const { return entries_; }
    void Add(const Entry& entry);
    // The payment tells its order or its goods. Otherwise any order will do. False when there is none.
    bool Pay(const std::string& receipt, const std::string& told = "");
    // A payment takes the latest order of these goods only if there is no other.
    void Cancel(const std::string& goods);
    // Nobody pays for any of the open orders now. So their goods no longer tell which one a payment is for.
    void SetOpenAside();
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
