#include <algorithm>
#include <limits>

#include "engine/base/crypto.h"
#include "engine/base/fields.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/purchase/bk_store.h"
#include "kit/purchase/define.h"
#include "kit/purchase/purchase_messages.h"
#include "native/stores/article.h"
#include "native/stores/receipt.h"
#include "tools/game_server/game_state.h"

using BKPublic::Cryptography::Des;
using BKPublic::Purchasing::BKStore;
using BKPublic::Purchasing::Define;
using Engine::Json;
using Stores::Article;
using Stores::Payment;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using std::chrono::steady_clock;
using namespace BKPublic::XB;

namespace {

// The sample game's own message: how much fish the player's cat has.
struct FishBowl {
    static constexpr int path[] = {210, 1};
    int fish = 0;
    void Wire(auto& io) { io.I32(fish); }
};

std::string NewOrder() { return Engine::ToHex(Engine::RandomBytes(8)); }

std::string NameOf(int payType) { return std::string(Engine::EnumName(BKStore(payType))); }

// Sells fish. Each payment brings its goods once, whatever is reported and how often: what was delivered lies
// in the server's records under the payment's own name, and what a role owns is the sum of that.
class Shop {
public:
    explicit Shop(GameState& game) : game_(game) {}

    void TakeWish(Peer& peer, const Session& session, const C2GS::GetOrder& wish) {
        game_.DoLater(peer, delay_, [=, this, &peer, &session] { GrantOrder(peer, session, wish); });
    }
    void GrantOrder(Peer& peer, const Session& session, const C2GS::GetOrder& wish) {
        if (answer_ < 0) return;
        auto* article = ArticleOf(wish.product);
        int refusal = session.role == 0 ? nobody : !article ? soldOut : answer_;
        if (refusal > 0xFF) return game_.Send(peer, GS2C::PurchaseFailedNew{wish.payType, refusal});
        if (refusal) return game_.Send(peer, GS2C::PurchaseFailed{wish.payType, refusal});

        std::string order = NewOrder(), announced = NewOrder();
        if (BKStore(wish.payType) == BKStore::MyCard)
            announced = order + '-' + std::to_string(article->cardPrice);
        game_.records.Set(
            "orders", order,
            Json::Object{{"role", session.role}, {"product", wish.product}, {"payment", announced}});
        GS2C::OrderGranted grant{.payType = wish.payType, .order = Des::Encrypt(order, orderKey_)};
        switch (BKStore(wish.payType)) {
            case BKStore::UnionPay:
                grant.Msg = announced;
                break;
            case BKStore::AliPay:
                grant.AliPay = Engine::ToBase64(announced);
                break;
            case BKStore::MyCard:
                grant.MyCardAuthCode = announced;
                break;
            case BKStore::WxPay:
                grant.PrepayID = announced;
                grant.Stamp = grant.Nonce = grant.Sign = NewOrder();
                grant.WXPartner = Des::Encrypt("fish-shop", orderKey_);
                break;
            default:
                break;
        }
        game_.Send(peer, grant);
    }

    // The confirmation may get lost, so the same receipt comes again, and is confirmed again.
    void TakeReceipt(Peer& peer, const C2GS::SendPayResult& result) {
        constexpr int refused = 1;
        auto payment = PaymentOf(result);
        std::string order = OrderOf(result);
        if (!payment || payment->state == Payment::State::Refunded || !Deliver(*payment, order))
            return game_.Send(peer, GS2C::OrderResult{result.payType, refused, result.order});
        game_.Send(peer, GS2C::OrderReceived{result.payType, result.order});
    }

    // Payment services tell of what they took. For a prepaid card that is only needed when its receipt got
    // lost.
    void AskServices() {
        auto now = steady_clock::now();
        if (now < nextQuestion_) return;
        nextQuestion_ = now + std::chrono::milliseconds(200);
        for (const Payment& payment : ledger_.All()) {
            if (payment.state != Payment::State::Owned) continue;
            bool card = payment.store == "MyCard";
            if (!card && payment.store != "AliPay" && payment.store != "UnionPay" && payment.store != "WxPay")
                continue;
            auto firstSeen = seen_.emplace(payment.token, now).first->second;
            if (!card || now - firstSeen > std::chrono::seconds(5)) Deliver(payment, AnnouncedOrder(payment));
        }
    }

    void TellFish(Peer& peer, int role) {
        std::int64_t fish = 0;  // A game master may give more than a cat can have.
        for (const auto& [token, delivery] : game_.records.All("deliveries").Members())
            if (delivery["role"].ToInteger() == role) fish += delivery["fish"].ToInteger();
        using Bowl = std::numeric_limits<int>;
        game_.Send(peer,
                   FishBowl{static_cast<int>(std::clamp<std::int64_t>(fish, Bowl::min(), Bowl::max()))});
    }

    void SetAnswer(int answer, std::chrono::milliseconds delay) {
        answer_ = answer;
        delay_ = delay;
    }
    void Refund() {
        auto payments = ledger_.All();
        if (!payments.empty()) ledger_.Change(payments.back(), Payment::State::Refunded);
    }

private:
    static constexpr int soldOut = 95, nobody = 100;

    const Article* ArticleOf(std::int64_t product) const {
        auto article = std::ranges::find(articles_, product, &Article::buyId);
        return article == articles_.end() ? nullptr : &*article;
    }

    std::optional<Payment> PaymentOf(const C2GS::SendPayResult& result) const try {
        return Stores::PaymentOf(ledger_, NameOf(result.payType),
                                 Des::DecryptWithUtf8(result.receipt, receiptKey_));
    } catch (const Engine::ArgumentError&) {
        return std::nullopt;
    }

    // Each store gives orders back in another form.
    std::string OrderOf(const C2GS::SendPayResult& result) const try {
        switch (BKStore(result.payType)) {
            case BKStore::HuaWei:
                return result.order;
            case BKStore::MyCard:
                return Des::Decrypt(result.order, orderKey_);
            default:
                return Des::Decrypt(result.order, receiptKey_);
        }
    } catch (const Engine::ArgumentError&) {
        return "";
    }

    std::string AnnouncedOrder(const Payment& payment) const {
        for (const auto& [id, order] : game_.records.All("orders").Members())
            if (order["payment"].ToText() == payment.order) return id;
        return "";
    }

    // Each payment needs an order of its own, for what was paid.
    bool IsFor(const Payment& payment, const std::string& orderId, const Json& order) const {
        auto* article = ArticleOf(order["product"].ToInteger());
        if (!article || (!payment.product.empty() && article->id != payment.product)) return false;
        return std::ranges::none_of(game_.records.All("deliveries").Members(), [&](const auto& delivery) {
            return delivery.second["order"].ToText() == orderId;
        });
    }

    // Believes the one who reports the payment. False when nobody ordered it.
    bool Deliver(const Payment& payment, const std::string& orderId) {
        Json order = game_.records.Get("orders", orderId);
        if (order.IsNull()) return false;
        if (game_.records.Get("deliveries", payment.token).IsNull()) {
            if (!IsFor(payment, orderId, order)) return false;
            int fish = ArticleOf(order["product"].ToInteger())->fish;
            game_.records.Set("deliveries", payment.token,
                              Json::Object{{"role", order["role"]}, {"order", orderId}, {"fish", fish}});
            game_.network.ForEach([&](Peer& peer) {
                if (int role = game_.sessions[&peer].role; role == order["role"].ToInteger())
                    TellFish(peer, role);
            });
        }
        if (payment.product.empty() && payment.state == Payment::State::Owned)
            ledger_.Change(payment, Payment::State::Consumed);
        return true;
    }

    GameState& game_;
    // Settings belong to another thread, so they are read once.
    const std::string orderKey_ = Define::DEC_STR(), receiptKey_ = Define::ENC_STR();
    const std::vector<Article> articles_ = Stores::storeSettings->products;
    const Stores::Ledger ledger_{Stores::storeSettings->ledger.value_or("")};
    int answer_ = 0;
    std::chrono::milliseconds delay_{0};
    steady_clock::time_point nextQuestion_{};
    std::map<std::string, steady_clock::time_point> seen_;  // Payments, and since when they are known.
};

}  // namespace

namespace Answers {

void purchases(GameState& game) {
    if (Define::DEC_STR().empty()) return;  // A server without a shop.
    auto shop = std::make_shared<Shop>(game);
    game.On<C2GS::GetOrder>([=](Peer& peer, Session& session, const C2GS::GetOrder& wish) {
        shop->TakeWish(peer, session, wish);
    });
    game.On<C2GS::SendPayResult>(
        [=](Peer& peer, Session&, const C2GS::SendPayResult& result) { shop->TakeReceipt(peer, result); });
    game.On<C2GS::SetBirthInfo>(
        [&game](Peer& peer, Session&, const auto&) { game.Send(peer, GS2C::BirthInfo{}); });
    game.Ignore<C2GS::FinishTransaction>();
    game.Ignore<C2GS::SendFailedLog>();
    game.Ignore<C2GS::SendOrderError>();
    game.Ignore<C2GS::CompleteOrderSteam>();
    game.tick.push_back([=] { shop->AskServices(); });
    game.startedPlay.push_back([=](Peer& peer, Session& session) { shop->TellFish(peer, session.role); });

    game.commands.push_back({"orders", "CODE [MS]",
                             "refuses all orders with it; 0 grants them, -1 answers none; so late",
                             [=](Tools::GameServer&, std::istream& line) {
                                 int code = 0, delay = 0;
                                 line >> code >> delay;
                                 shop->SetAnswer(code, std::chrono::milliseconds(delay));
                             }});
    game.commands.push_back({"refund", "", "gives back the money of the last payment",
                             [=](Tools::GameServer&, std::istream&) { shop->Refund(); }});
}

}  // namespace Answers
