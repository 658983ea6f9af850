#include "tools/money_trial/money_trial.h"

#include <signal.h>

#include <algorithm>
#include <thread>

#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "kit/purchase/kept_receipts.h"
#include "native/device/device_classes.h"
#include "native/stores/ledger.h"
#include "tools/game_server/records.h"
#include "tools/http_server/lead_host.h"
#include "tools/packed_content/packed_content.h"

namespace Tools {

using std::chrono::steady_clock;
using Stores::Payment;

namespace {

constexpr const char *gatewayHost = "gateway.brasko.example", *gameAddress = "game.brasko.example:9000";

// What somebody ordered with a payment of a store that knows only its price.
std::int64_t ProductAnnounced(const Engine::Json& orders, const Payment& payment) {
    for (const auto& [id, order] : orders.Members())
        if (order["payment"].ToText() == payment.order) return order["product"].ToInteger();
    return 0;
}

// Only the dog buys this one.
std::int64_t BuyerOf(std::int64_t product) { return product == 3 ? 8 : 7; }

}  // namespace

MoneyTrial::MoneyTrial(const Engine::Path& folder)
    : folder_(folder),
      gateway_(authority_.Issue(gatewayHost), {{gameAddress, port_}}),
      updates_(folder / "lead.json", PackedContent()) {
    LeadHost(folder / "lead.json", {{std::string(gatewayHost) + ":443", gateway_.Address()}}, authority_);

    Engine::Application::SetUp(phone_, {});
    Engine::Preferences::SetInt("#SplashOpenCount", 1);  // The splash of later starts is shorter.
    Engine::Preferences::Save();
    Java::RegisterDeviceClasses();
    InstallBuyer(true);
    StartServer();
    StartHost();
}

// Every other phone is a child's, whose parents approve each payment later, often after the next start. The
// stores say everything twice, or never answer, or only when the next thing is being paid.
void MoneyTrial::StartHost() {
    host_ = nullptr;
    childs_ = !childs_;
    Engine::Json::Object payment{
        {"approval", childs_ ? 0.7 : 0.0}, {"again", 0.3}, {"silent", 0.1}, {"slow", 0.5}},
        device{{"payment", payment}}, purchase{{"ledger", ledger_.string()}}, scripts{{"loose", true}};
    Engine::ReplaceFile(
        folder_ / "shared.json",
        Engine::Json(Engine::Json::Object{{"purchase", purchase}, {"device", device}, {"scripts", scripts}})
            .Write());
    host_ = std::make_unique<Process>(
        std::vector<std::string>{HOST_PROGRAM, "--headless", "--storage", phone_, "--package",
                                 PackedContent() / "package", "--settings", folder_ / "lead.json",
                                 "--settings", folder_ / "shared.json"},
        folder_ / "host.txt");
}

void MoneyTrial::StartServer() {
    server_ = nullptr;
    Engine::Path log = folder_ / "server.txt";
    server_ = std::make_unique<Process>(
        std::vector<std::string>{SHOP_PROGRAM, ledger_, records_, std::to_string(port_)}, log);
    while (!Engine::ReadFile(log).value_or("").starts_with("open")) {
        if (server_->Over()) throw Engine::Error(Engine::ReadFile(log).value());
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

void MoneyTrial::InstallBuyer(bool buying) const {
    std::string script = Engine::ReadFile("tools/money_trial/buyer.lua").value();
    if (!buying) script = Engine::ReplaceAll(script, "buying = true", "buying = false");
    Engine::ReplaceFile(Engine::Application::PersistentFolder() / "Android/Lua/Main.lua", script);
}

void MoneyTrial::Kill(Victim victim, std::chrono::milliseconds later) {
    auto end = steady_clock::now() + std::chrono::seconds(60);
    for (std::size_t before = Payments(); Payments() == before;) {
        if (host_->Over() || server_->Over() || steady_clock::now() > end)
            throw Engine::Error("nobody buys any more:\n" + Engine::ReadFile(folder_ / "host.txt").value() +
                                Engine::ReadFile(folder_ / "server.txt").value());
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    std::this_thread::sleep_for(later);
    if (victim == Victim::Host) StartHost();
    if (victim == Victim::Server) StartServer();
    if (victim == Victim::Connection) server_->Signal(SIGUSR1);
}

std::size_t MoneyTrial::Payments() const { return Stores::Ledger(ledger_).All().size(); }

bool MoneyTrial::Settled() const {
    return std::ranges::none_of(Stores::Ledger(ledger_).All(), [](const Payment& payment) {
        return payment.state == Payment::State::Owned || payment.state == Payment::State::Pending;
    });
}

std::vector<std::string> MoneyTrial::Settle() {
    InstallBuyer(false);
    StartHost();
    for (auto end = steady_clock::now() + std::chrono::seconds(60); !Settled() && steady_clock::now() < end;)
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    std::this_thread::sleep_for(std::chrono::seconds(2));  // The last confirmations are still on their way.
    host_ = nullptr;
    server_ = nullptr;

    std::vector<std::string> wrong;
    Records records(records_);
    auto payments = Stores::Ledger(ledger_).All();
    for (const Payment& payment : payments) {
        std::string name = payment.store + ' ' + payment.token;
        if (payment.state != Payment::State::Consumed) wrong.push_back("the store still holds " + name);
        const Engine::Json& delivery = records.Get("deliveries", payment.token);
        const Engine::Json& order = records.Get("orders", delivery["order"].ToText());
        std::int64_t product = order["product"].ToInteger();
        if (delivery.IsNull())
            wrong.push_back("nothing came for " + name);
        else if (payment.product.empty() && ProductAnnounced(records.All("orders"), payment) != product)
            wrong.push_back("other goods came for " + name);
        else if (delivery["role"].ToInteger() != BuyerOf(product))
            wrong.push_back("the other player got " + name);
    }
    if (records.All("deliveries").Members().size() > payments.size())
        wrong.push_back("more came than was paid for");
    std::string app = Engine::Application::Identifier();
    for (const auto& [receipt, order] : {std::pair{app + "_MyCard_Receipt", app + "_MyCard_OrderID"},
                                         {app + "_AppleApp_receiptr41", app + "_AppleApp_orderIDr41"}})
        for (const auto& kept : BKPublic::Purchasing::KeptReceipts(receipt, order).All())
            if (!kept.receipt.empty())
                wrong.push_back("the phone still keeps a receipt for the order " + kept.order);
    InstallBuyer(true);
    StartServer();
    StartHost();
    return wrong;
}

}  // namespace Tools
