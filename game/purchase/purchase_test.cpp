#include <gmock/gmock.h>

#include <thread>

#include "game/purchase/iap_mgr.h"
#include "kit/foundation/files/keychain.h"
#include "kit/net/net_login.h"
#include "kit/purchase/define.h"
#include "kit/ui/tips_manager.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "native/device/device_classes.h"
#include "native/stores/receipt.h"
#include "script/lua_manager.h"
#include "tests/support/fake_game.h"
#include "tests/support/framework_log.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/set_up.h"
#include "tests/support/test_app.h"

using namespace DAvevorizi;
using BKPublic::Cryptography::Des;
using BKPublic::Purchasing::Define;
using Engine::Settings;
using Stores::Payment;
using testing::AnyOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// A phone with the shipped settings and product lists. Payments take no time.
struct Phone : TestApp {
    Phone() {
        Settings::Load("settings/host");
        Settings::Set("purchase.ledger", (storage / "payments").string());
        Settings::Set("device.payment.seconds", 0);
    }
};

// A player in the game, beside a server that sells fish.
class PurchaseTest : public testing::Test {
protected:
    PurchaseTest() {
        Java::RegisterDeviceClasses();
        SetUp::native_stores();
        SetUp::game_purchase();
        BKPublic::UI::TipsManager::ActShowPrompt = [this](const std::string& text) {
            toasts.push_back(text);
        };
        ResourceMgr::Instance()->Init();
        std::string lists[4];
        for (int i = 0; i < 4; ++i)
            lists[i] = Engine::ReadFile("content/features/shop/bundles/IAP/" + std::string(names[i]) + ".txt")
                           .value();
        InstallBundle("IAP", {{"TextAsset", names[0], lists[0]},
                              {"TextAsset", names[1], lists[1]},
                              {"TextAsset", names[2], lists[2]},
                              {"TextAsset", names[3], lists[3]}});
        InstallManifest({});
        ResourceMgr::Instance()->InitManifest();
        phone.WriteScript("Main", R"(
            LoginManager = {IsOnlineLogin = function() return true end}
            function Main() end)");
        Engine::SceneObject::Create("LuaManager").Add<LuaManager>().Init();

        game.server.AddAccount("cat", {.password = "meow", .roles = {{7, "Mimi"}}});
        game.server.AddAccount("dog", {.password = "woof", .roles = {{8, "Rex"}}});
        IAPMgr::Init();
        constexpr int fishMessage = 210;
        XBPublicProtocol::Instance()->RegisterMsgHandler(fishMessage, [this](const auto& net) {
            net->UnpackInt(1);
            fish = net->UnpackInt(4);
        });
        Play("cat", "meow");
    }
    ~PurchaseTest() override {
        Java::PhoneThread::Finish();
        BKPublic::UI::TipsManager::ActShowPrompt = nullptr;
        ResourceMgr::DestroyInstance();
    }

    void Play(const std::string& account, const std::string& password) {
        using BKPublic::XB::Login::NetLogin;
        bool playing = false;
        auto login = NetLogin::Instance();
        NetLogin::OnConnectedGameServerHandler = [=] { login->C2SLoginAccount(account, password, 1, "{}"); };
        NetLogin::OnBriefInfoCallback = [=](int role, std::string) { login->C2SAccountLogin(role); };
        NetLogin::OnLoginSucceedCallback = [&](int) { playing = true; };
        game.Connect();
        ASSERT_TRUE(game.StepUntil([&] { return playing; }));
    }

    // Longer than a store's screen needs to open.
    void Wait() {
        game.StepUntil([frames = 0]() mutable { return ++frames > 250; });
    }
    // Buys five fish. The scripts hear codes, and this one last.
    void Buy(EPayChannel channel, int lastCode) {
        codes.clear();
        IAPMgr::Purchase(1, static_cast<int>(channel), true, [this](int code) { codes.push_back(code); });
        EXPECT_TRUE(game.StepUntil([&] { return !codes.empty() && codes.back() == lastCode; }))
            << testing::PrintToString(codes);
    }
    void OpenStore(EPayChannel channel) {
        if (channel == EPayChannel::IAPAli || channel == EPayChannel::IAPUNION ||
            channel == EPayChannel::IAPWX)
            return;
        products.clear();
        IAPMgr::SDKInitProducts(static_cast<int>(channel), [this](auto answer) { products = answer; });
        ASSERT_TRUE(game.StepUntil([&] { return products.size() == 3; }));
    }
    // What was paid and isn't settled between store, phone and server.
    std::vector<std::string> Unsettled() const {
        std::vector<std::string> left;
        for (const Payment& payment : ledger.All())
            if (payment.state == Payment::State::Owned) left.push_back(payment.product);
        return left;
    }
    void AnswerOrders(int code) { game.server.Obey("orders " + std::to_string(code)); }

    static constexpr const char* names[] = {"google", "apple", "huawei", "mycard"};
    LogCapture log;
    Phone phone;
    FakeGame host;
    OnlineGame game;
    FrameworkLog frameworkLog;
    Stores::Ledger ledger;
    std::vector<std::string> toasts;
    std::vector<int> codes;
    BKPublic::Purchasing::Products products;
    int fish = 0;
};

constexpr EPayChannel everyStore[] = {EPayChannel::IAPApple,  EPayChannel::IAPAli,    EPayChannel::IAPUNION,
                                      EPayChannel::IAPGoogle, EPayChannel::IAPMyCard, EPayChannel::IAPWX,
                                      EPayChannel::IAPHuaWei};

}  // namespace

// Whatever the scripts hear, the goods come once for each payment, and then the same can be bought again.
TEST_F(PurchaseTest, BringsWhatIsPaidOnceInEveryStore) {
    for (EPayChannel channel : everyStore) {
        SCOPED_TRACE(static_cast<int>(channel));
        OpenStore(channel);
        for (int again = 0; again < 2; ++again) {
            int before = fish;
            Buy(channel, channel == EPayChannel::IAPMyCard ? 11 : 0);
            EXPECT_TRUE(game.StepUntil([&] { return fish == before + 5 && Unsettled().empty(); })) << fish;
        }
    }
    EXPECT_EQ(fish, 70);
    EXPECT_EQ(ledger.All().size(), 14u);
    for (const Payment& payment : ledger.All()) {
        EXPECT_THAT(log.Texts(), Not(Contains(HasSubstr(payment.token))));
        if (payment.product.empty()) EXPECT_THAT(log.Texts(), Not(Contains(HasSubstr(payment.order))));
    }
}

// The store still holds purchases from before: one whose order got lost, one whose order the server refuses,
// one whose product the game no longer sells, and one that isn't paid yet.
TEST_F(PurchaseTest, BringsOldPurchasesThatOthersMustNotHoldUp) {
    ledger.Add({.store = "GooglePlay", .product = "no_longer_sold"});
    ledger.Add({.store = "GooglePlay", .product = "fish_100", .order = "unknown"});
    ledger.Add({.store = "GooglePlay", .product = "fish_30"});
    ledger.Add({.store = "GooglePlay", .product = "fish_5", .state = Payment::State::Pending});
    ledger.Add({.store = "HuaWei", .product = "fish_100", .order = "unknown"});
    OpenStore(EPayChannel::IAPGoogle);
    OpenStore(EPayChannel::IAPHuaWei);
    Engine::World::PostMessage("HuaWeiIAPListener", "OnResultCallback",
                               R"({"code": 10500, "msg": "{\"price_type\": -1}"})");  // Of a newer service.
    IAPMgr::ResetPay();
    EXPECT_TRUE(game.StepUntil([&] { return fish == 230 && Unsettled().size() == 1; })) << fish;
    EXPECT_THAT(Unsettled(), ElementsAre("no_longer_sold"));

    ledger.Add({.store = "HuaWei", .product = "fish_5"});
    Buy(EPayChannel::IAPHuaWei, 10);  // It is paid already,
    EXPECT_TRUE(game.StepUntil([&] { return fish == 235; })) << "and comes now: " << fish;
}

TEST_F(PurchaseTest, BringsWhatIsPaidWhileTheDiskIsFull) {
    phone.storage.Write("keychain/in the way", "");  // No file replaces a folder.
    OpenStore(EPayChannel::IAPApple);
    Buy(EPayChannel::IAPApple, 0);
    Buy(EPayChannel::IAPMyCard, 11);
    EXPECT_TRUE(game.StepUntil([&] { return fish == 10; })) << fish;
}

// The player taps the next item at once, and cancels that.
TEST_F(PurchaseTest, BringsWhatIsPaidThoughTheNextPurchaseIsCanceled) {
    OpenStore(EPayChannel::IAPGoogle);
    IAPMgr::Purchase(1, 5, true, [](int code) {
        if (code != 0) return;
        Settings::Set("device.payment.answer", "Cancel");
        IAPMgr::Purchase(2, 5, true, nullptr);
    });
    EXPECT_TRUE(game.StepUntil([&] { return fish == 5 && Unsettled().empty(); })) << fish;

    Buy(EPayChannel::IAPMyCard, 11);  // Its screen is open,
    Java::PhoneThread::Finish();
    game.world.Step(0.01f);  // and canceled.
    Settings::Set("device.payment.answer", "Pay");
    IAPMgr::Purchase(2, static_cast<int>(EPayChannel::IAPMyCard), true, nullptr);
    EXPECT_TRUE(game.StepUntil([&] { return fish == 35; })) << "not what was canceled: " << fish;
}

// A store says everything twice, or its screen never answers.
TEST_F(PurchaseTest, EndsEachPurchaseByItsOwnAnswer) {
    for (EPayChannel channel : everyStore) {
        SCOPED_TRACE(static_cast<int>(channel));
        OpenStore(channel);
        // The answers of services don't tell their payment, so late ones can't be told apart.
        bool isService = products.empty();
        Settings::Set("device.payment.again", isService ? 0.001 : 0.1);
        int last = channel == EPayChannel::IAPMyCard ? 11 : 0;
        Buy(channel, last);
        Settings::Set("device.payment.answer", "Silent");
        codes.clear();
        IAPMgr::Purchase(2, static_cast<int>(channel), true, [this](int code) { codes.push_back(code); });
        Wait();
        EXPECT_THAT(codes, Not(Contains(0)));
        IAPMgr::ResetPay();
        Settings::Set("device.payment.answer", "Pay");
        Buy(channel, last);
        products.clear();
    }
    EXPECT_TRUE(game.StepUntil([&] { return fish == 7 * 10 && Unsettled().empty(); })) << fish;
}

// This shop takes each tap for the player's return from the store's screen, and the player taps until the
// money is gone.
TEST_F(PurchaseTest, PaysOnceForTapsWhileTheStoreOpens) {
    Settings::Set("device.payment.seconds", 0.2);
    std::size_t payments = 0;
    for (EPayChannel channel : everyStore) {
        SCOPED_TRACE(static_cast<int>(channel));
        OpenStore(channel);
        ++payments;
        game.StepUntil([&, frames = 0]() mutable {
            if (ledger.All().size() == payments) return true;
            if (frames++ % 10 == 0) {
                IAPMgr::ResetPay();
                IAPMgr::Purchase(1, static_cast<int>(channel), true, nullptr);
            }
            return false;
        });
        EXPECT_TRUE(game.StepUntil([&] { return fish == 5 * static_cast<int>(payments); })) << fish;
        EXPECT_EQ(ledger.All().size(), payments);
    }
}

// The player looks away while the order is on its way. The next time another price is tapped then, also in
// another store.
TEST_F(PurchaseTest, OpensTheStoreForTheLatestTapThoughOrdersAreSlow) {
    OpenStore(EPayChannel::IAPApple);
    game.server.Obey("orders 0 200");
    auto tap = [](int product, EPayChannel channel) {
        IAPMgr::Purchase(product, static_cast<int>(channel), true, nullptr);
        IAPMgr::ResetPay();
    };
    tap(3, EPayChannel::IAPApple);
    EXPECT_TRUE(game.StepUntil([&] { return fish == 100; })) << fish;
    for (EPayChannel next : {EPayChannel::IAPApple, EPayChannel::IAPWX}) {
        Wait();
        tap(3, EPayChannel::IAPApple);
        tap(1, next);
        int before = fish;
        EXPECT_TRUE(game.StepUntil([&] { return fish > before; }));
    }
    Wait();
    EXPECT_EQ(fish, 110);
    EXPECT_EQ(ledger.All().size(), 3u);
}

// A parent approves a payment after the child bought something else, or the same again, or while it does.
TEST_F(PurchaseTest, BringsWhatIsApprovedLateInAnyOrder) {
    OpenStore(EPayChannel::IAPApple);
    auto buyOnApproval = [this](int product, float seconds) {
        Settings::Set("device.payment.approval", seconds);
        codes.clear();
        IAPMgr::Purchase(product, 1, true, [this](int code) { codes.push_back(code); });
        Wait();
        ASSERT_FALSE(codes.empty());
        // On a slow machine the payment before is approved just then.
        EXPECT_THAT(IAPErrorCode(codes.front()), AnyOf(IAPErrorCode::SDK_Open, IAPErrorCode::None));
        Settings::Set("device.payment.approval", 0);
    };
    buyOnApproval(1, 1.5f);
    buyOnApproval(1, 0.8f);
    Buy(EPayChannel::IAPApple, 0);
    buyOnApproval(2, 0.1f);
    EXPECT_TRUE(game.StepUntil([&] { return fish == 3 * 5 + 30 && Unsettled().empty(); })) << fish;
    EXPECT_EQ(ledger.All().size(), 4u);

    // The receipt waits for the server, and for a list of products after the next start.
    AnswerOrders(95);
    ledger.Add({.store = "AppleAppStore", .product = "fish_100"});
    Engine::SceneObject::Find("AppleStoreIAPListener")->Destroy();
    game.StepUntil([] { return !Engine::SceneObject::Find("AppleStoreIAPListener"); });
    IAPMgr::ResetPay();
    Wait();
    EXPECT_EQ(fish, 45);
    EXPECT_THAT(Unsettled(), ElementsAre("fish_100")) << "the phone may be put back to an older copy";
    AnswerOrders(0);
    IAPMgr::ResetPay();
    EXPECT_TRUE(game.StepUntil([&] { return fish == 145 && Unsettled().empty(); })) << fish;
}

// A parent approves what two children ordered, and who plays by then gets only their own.
TEST_F(PurchaseTest, BringsEachPlayerOfAPhoneWhatTheyOrdered) {
    OpenStore(EPayChannel::IAPApple);
    Settings::Set("device.payment.approval", 2);
    Buy(EPayChannel::IAPApple, 11);
    Wait();
    Play("dog", "woof");
    Buy(EPayChannel::IAPApple, 11);
    Wait();
    Settings::Set("device.payment.approval", 0);
    Settings::Set("device.payment.answer", "Cancel");
    Buy(EPayChannel::IAPApple, 10);
    EXPECT_TRUE(game.StepUntil([this] {
        auto settled = Payment::State::Consumed;
        return std::ranges::count(ledger.All(), settled, &Payment::state) == 2;
    }));
    Wait();
    EXPECT_EQ(fish, 5);
    fish = 0;
    Play("cat", "meow");
    EXPECT_TRUE(game.StepUntil([&] { return fish == 5; })) << fish;
}

// The first card takes long, and the store is free again before. No script ever asked for the prices.
TEST_F(PurchaseTest, BringsWhatEachOfTwoCardsPaid) {
    auto buy = [this](int product, float seconds, const char* answer) {
        Settings::Set("device.payment.seconds", seconds);
        Settings::Set("device.payment.answer", answer);
        IAPMgr::Purchase(product, static_cast<int>(EPayChannel::IAPMyCard), true, nullptr);
        Wait();
        IAPMgr::ResetPay();
    };
    buy(3, 1, "Pay");
    buy(1, 0, "Pay");
    EXPECT_TRUE(game.StepUntil([&] { return fish == 105 && Unsettled().empty(); })) << fish;
    buy(3, 1, "Pay");
    buy(1, 0, "Silent");
    EXPECT_TRUE(game.StepUntil([&] { return fish == 205 && Unsettled().empty(); })) << fish;
}

// In a sale, something costs what the player was about to pay for something else.
TEST_F(PurchaseTest, BringsWhatACardPaidWithADiscount) {
    InstallBundle("IAP", {{"TextAsset", "mycard", "1,390\n3,1000"}});
    Settings::Set("device.payment.answer", "Cancel");
    Buy(EPayChannel::IAPMyCard, 11);
    Wait();
    Settings::Set("device.payment.answer", "Pay");
    IAPMgr::Purchase(3, static_cast<int>(EPayChannel::IAPMyCard), true, nullptr);
    EXPECT_TRUE(game.StepUntil([&] { return fish > 0; }));
    EXPECT_EQ(fish, 100);
}

// The first card takes long, and the player cancels something else meanwhile. The list lacks one of the
// prices.
TEST_F(PurchaseTest, BringsWhatACardPaidLateThoughTheNextPurchaseIsCanceled) {
    InstallBundle("IAP", {{"TextAsset", "mycard", "2,150"}});
    auto buy = [](int product, float seconds, const char* answer) {
        Settings::Set("device.payment.seconds", seconds);
        Settings::Set("device.payment.answer", answer);
        IAPMgr::Purchase(product, static_cast<int>(EPayChannel::IAPMyCard), true, nullptr);
    };
    for (auto [paid, canceled, wanted] : {std::tuple{3, 2, 100}, {2, 1, 130}}) {
        const int before = fish;
        buy(paid, 2, "Pay");
        Wait();
        IAPMgr::ResetPay();
        buy(canceled, 0, "Cancel");
        EXPECT_TRUE(game.StepUntil([&] { return fish > before; }));
        EXPECT_EQ(fish, wanted);
    }
}

// Each thing costs what the list tells of another. Two cards take long, and the player gives the third
// purchase up.
TEST_F(PurchaseTest, BringsWhatEachCardPaidInASale) {
    InstallBundle("IAP", {{"TextAsset", "mycard", "1,150\n2,390\n3,30"}});
    for (auto [product, seconds, answer] : {std::tuple{1, 4, "Pay"}, {2, 3, "Pay"}, {3, 0, "Cancel"}}) {
        Settings::Set("device.payment.seconds", seconds);
        Settings::Set("device.payment.answer", answer);
        IAPMgr::Purchase(product, static_cast<int>(EPayChannel::IAPMyCard), true, nullptr);
        Wait();
        IAPMgr::ResetPay();
    }
    EXPECT_TRUE(game.StepUntil([&] { return Unsettled().empty() && fish > 30; }));
    EXPECT_EQ(fish, 35);
}

// This server tells the card service other names than its orders have.
TEST_F(PurchaseTest, BringsWhatCardsPaidThatNameNoOrder) {
    std::vector<std::string> announced;
    auto keepScreenOpen = [&](const Java::Object&, const std::string&, bool, const std::string& code) {
        announced.push_back("another" + code);
    };
    Java::Register("com.brasko.mycard.MyCardActivity", {{"StartPayment", keepScreenOpen}});
    auto tap = [&](int product) {
        const std::size_t before = announced.size();
        IAPMgr::Purchase(product, static_cast<int>(EPayChannel::IAPMyCard), true, nullptr);
        ASSERT_TRUE(game.StepUntil([&] { return announced.size() > before; }));
        Wait();
        IAPMgr::ResetPay();
    };
    auto expectFish = [&](const std::string& code, int wanted) {
        auto payment = ledger.Add({.store = "MyCard", .order = code});
        Engine::World::PostMessage("MyCardPay_GameObject", "PayCompleted", Stores::ReceiptOf(payment));
        EXPECT_TRUE(game.StepUntil([&] { return fish == wanted; })) << fish << " instead of " << wanted;
    };
    tap(3);
    tap(1);
    expectFish(announced[0], 100);
    expectFish(announced[1], 105);

    auto cancel = [&] {
        Engine::World::PostMessage("MyCardPay_GameObject", "PayCancel", "");
        game.world.Step(0.01f);
    };
    tap(3);
    cancel();
    tap(2);
    expectFish("at the price of what was canceled-390", 135);

    tap(1);  // The card takes long, so the player taps again and gives that up.
    tap(1);
    cancel();
    tap(3);
    expectFish(announced[4], 140);
    expectFish(announced[6], 240);
}

TEST_F(PurchaseTest, SellsByCardWithoutAPriceList) {
    InstallBundle("IAP", {{"TextAsset", "google", ""}});
    Buy(EPayChannel::IAPMyCard, 11);
    EXPECT_TRUE(game.StepUntil([&] { return fish == 5; })) << fish;
}

TEST_F(PurchaseTest, BeginsAnewWhileAStoreTellsItsPrices) {
    auto step = [&](int frames) { game.StepUntil([&] { return --frames < 0; }); };
    for (int frames = 0; frames < 10; ++frames) {
        IAPMgr::SDKInitProducts(static_cast<int>(EPayChannel::IAPGoogle), [](const auto&) {});
        step(frames);
        IAPMgr::Init();
        step(10);
    }
    OpenStore(EPayChannel::IAPGoogle);
}

TEST_F(PurchaseTest, AsksForPricesOnceThereIsANetwork) {
    Settings::Set("device.network", "none");
    std::map<EPayChannel, std::size_t> prices;
    for (int visit = 0; visit < 3; ++visit) {
        for (auto channel : {EPayChannel::IAPApple, EPayChannel::IAPGoogle, EPayChannel::IAPHuaWei})
            IAPMgr::SDKInitProducts(static_cast<int>(channel),
                                    [&prices, channel](auto answer) { prices[channel] = answer.size(); });
        IAPMgr::ResetPay();
        Wait();
    }
    auto askedAgain = [&] { return std::ranges::count(log.Texts(), "[IAP Apple]重新请求商品信息"); };
    EXPECT_EQ(askedAgain(), 0);
    EXPECT_THAT(prices, testing::IsEmpty());
    Settings::Set("device.network", "local");
    EXPECT_TRUE(game.StepUntil([&] { return prices.size() == 3; }));
    EXPECT_THAT(prices, testing::Each(testing::Pair(testing::_, 3)));
    EXPECT_EQ(askedAgain(), 1);
}

// A store takes few products at a time, or one kind, and some of the questions fail.
TEST_F(PurchaseTest, SellsOnWhileItAsksForMissingPrices) {
    const std::string kinds = "1,fish_5,Consumable\n2,fish_30,NonConsumable\n3,fish_100,Subscription";
    InstallBundle("IAP", {{"TextAsset", "google", kinds}, {"TextAsset", "huawei", kinds}});
    for (auto [channel, listener, operation, failure] :
         {std::tuple{EPayChannel::IAPGoogle, "GooglePlayIAPListener", "OnGetDetailsError", R"({"code": 2})"},
          {EPayChannel::IAPHuaWei, "HuaWeiIAPListener", "OnResultCallback",
           R"({"code": 20400, "msg": "{\"code\": 30005}"})"}}) {
        SCOPED_TRACE(listener);
        OpenStore(channel);
        products.clear();
        Engine::World::PostMessage(listener, operation, failure);
        Settings::Set("device.payment.seconds", 4);
        Wait();
        Settings::Set("device.payment.seconds", 0);
        Engine::World::PostMessage(listener, operation, failure);
        Buy(channel, 0);
        EXPECT_THAT(codes, ElementsAre(11, 0)) << "prices that fail end no purchase";
        EXPECT_TRUE(game.StepUntil([&] { return products.size() == 3; })) << products.size();
    }
}

// Its connection to the phone's service is gone, and only a new one helps.
TEST_F(PurchaseTest, OpensGooglesStoreAnewUntilItTellsPrices) {
    int opened = 0;
    const std::string name = "com.brasko.vessel.googleplay.GoogleIAPForVessel",
                      listener = "GooglePlayIAPListener";
    auto refuse = [=](const Java::TextList&) {
        Engine::World::PostMessage(listener, "OnGetDetailsError", R"({"code": -1})");
    };
    auto open = [&](const std::string&) {
        ++opened;
        Engine::World::PostMessage(listener, "OnInitSucceed", "");
        return Java::Object(name, {{"GetDetails", refuse}, {"QueryAll", [] {}}});
    };
    Java::Register(name, {{"New", open}});
    IAPMgr::SDKInitProducts(static_cast<int>(EPayChannel::IAPGoogle), nullptr);
    EXPECT_TRUE(game.StepUntil([&] { return opened == 2; }));
}

TEST_F(PurchaseTest, LooksForPaidGoodsOnceGooglesServiceIsBack) {
    int opened = 0, questions = 0;
    const std::string name = "com.brasko.vessel.googleplay.GoogleIAPForVessel",
                      listener = "GooglePlayIAPListener";
    auto open = [&](const std::string&) {
        if (++opened == 1)
            Engine::World::PostMessage(listener, "OnInitError", R"({"code": -1})");
        else
            Engine::World::PostMessage(listener, "OnInitSucceed", "");
        return Java::Object(
            name, {{"GetDetails", [](const Java::TextList&) {}}, {"QueryAll", [&] { ++questions; }}});
    };
    Java::Register(name, {{"New", open}});
    IAPMgr::SDKInitProducts(static_cast<int>(EPayChannel::IAPGoogle), nullptr);
    EXPECT_TRUE(game.StepUntil([&] { return questions == 1; }));
}

TEST_F(PurchaseTest, AsksForALoginOnlyWhenPricesAreWanted) {
    int questions = 0;
    auto ask = [&] {
        ++questions;
        Engine::World::PostMessage("HuaWeiIAPListener", "OnResultCallback",
                                   R"({"code": 20100, "msg": "{\"has_resolution\": true}"})");
    };
    const std::string name = "com.brasko.vevoz.VEVoz";
    Java::Register(name, {{"New", [=] { return Java::Object(name, {{"QueryIsReady", ask}}); }}});
    for (int visit = 1; visit <= 2; ++visit) {
        IAPMgr::SDKInitProducts(static_cast<int>(EPayChannel::IAPHuaWei), nullptr);
        Wait();
        IAPMgr::ResetPay();
        Wait();
        EXPECT_EQ(questions, visit);
    }
}

TEST_F(PurchaseTest, TellsTheScriptsWhyNothingWasBought) {
    struct Case {
        const char* answer;
        EPayChannel channel;
        int code;
    };
    for (auto [answer, channel, code] : {Case{"Cancel", EPayChannel::IAPApple, 10},
                                         {"Cancel", EPayChannel::IAPHuaWei, 10},
                                         {"Cancel", EPayChannel::IAPAli, 1},
                                         {"Cancel", EPayChannel::IAPUNION, 1},
                                         {"Cancel", EPayChannel::IAPWX, 1},
                                         {"Refuse", EPayChannel::IAPAli, 4},
                                         {"Refuse", EPayChannel::IAPUNION, 10},
                                         {"Refuse", EPayChannel::IAPWX, 7}}) {
        SCOPED_TRACE(std::string(answer) + ' ' + std::to_string(static_cast<int>(channel)));
        Settings::Set("device.payment.answer", answer);
        OpenStore(channel);
        Buy(channel, code);
    }
    OpenStore(EPayChannel::IAPGoogle);
    for (auto [refusal, code] :
         {std::pair{124, 10108}, {126, 10110}, {10112, 10112}, {100, 100}, {251, 251}, {96, 99999}}) {
        AnswerOrders(refusal);
        Buy(EPayChannel::IAPGoogle, code);
    }
    Buy(EPayChannel::IAPUNION, 4);
    for (int unknownChannel : {0, 3, 6, 9, -1, 11}) Buy(EPayChannel(unknownChannel), 203);
    EXPECT_THAT(ledger.All(), testing::IsEmpty());
}
