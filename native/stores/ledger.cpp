#include "native/stores/ledger.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/base/fields.h"
#include "engine/base/ordered_map.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "native/stores/article.h"

namespace Stores {
Ledger::Ledger()
    : file_(storeSettings->ledger ? Engine::Path(*storeSettings->ledger)
                                  : Engine::Application::StorageFolder() / "payments") {}

Payment Ledger::Add(Payment payment) const {
    payment.token = Engine::ToHex(Engine::RandomBytes(16));
    Write(payment);
    return payment;
}

void Ledger::Change(Payment payment, Payment::State state) const {
    payment.state = state;
    Write(payment);
}

// Each line begins anew, so that one which a full disk cut off spoils no other.
void Ledger::Write(const Payment& payment) const {
    std::string line = '\n' + Engine::WriteValue(payment).Write();
    int file = open(file_.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    bool written = file >= 0 && write(file, line.data(), line.size()) == static_cast<ssize_t>(line.size());
    if (file >= 0) close(file);
    if (!written) throw Engine::Error("can't write " + file_.string());
}

std::vector<Payment> Ledger::All() const {
    Engine::OrderedMap<std::string, Payment> latest;
    for (const std::string& line : Engine::Split(Engine::ReadFile(file_).value_or(""), "\n")) {
        auto json = Engine::Json::Parse(line);
        if (!json || !json->IsObject()) continue;
        Payment payment;
        Engine::ReadValue(*json, payment);
        auto* before = latest.Find(payment.token);
        if (before && before->state == Payment::State::Pending) latest.Remove(payment.token);  // Paid now.
        latest.Set(payment.token, payment);
    }
    std::vector<Payment> payments;
    for (const auto& [token, payment] : latest) payments.push_back(payment);
    return payments;
}

}  // namespace Stores
