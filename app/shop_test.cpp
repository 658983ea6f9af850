/*
 * Runs the sample game against local game, gateway and update servers and buys fish in it. Play
 * starts a Host, lets a test act in it and ends it again, while the phone's folder, the payments
 * and the servers outlast it, so two calls in one test are a restart of the game. The tests wait
 * for labels by the beginning of their text and press the buttons around them.
 */
#include <gmock/gmock.h>

#include <thread>

#include "app/host.h"
#include "engine/base/settings.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "kit/foundation/pub_core.h"
#include "native/stores/ledger.h"
#include "presentation/language/language_mgr.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/http_server/lead_host.h"
#include "tools/packed_content/packed_content.h"
#include "tools/update_server/update_server.h"

using Engine::SceneObject;

namespace {

// The sample game as it ships, beside all servers that it needs.
class ShopTest : public testing::Test {
protected:
    ShopTest() {
        updates = std::make_unique<Tools::UpdateServer>(folder / "lead.json", PackedContent());
        // The game knows its server by a public name and port. The gateway leads them to the port
        // on which the test's own server listens.
        gateway = std::make_unique<Tools::Gateway>(
            authority.Issue("gateway.brasko.example"),
            Tools::Relay::Goals{{"game.brasko.example:9000", server.Port()}});
        Tools::LeadHost(folder / "lead.json", {{"gateway.brasko.example:443", gateway->Address()}},
                        authority);
        // Loaded after the update server and LeadHost have been given the path of this file, and
        // after the shipped settings, which the member below loads before this body runs.
        Engine::Settings::Load(folder / "lead.json");
        std::filesystem::create_directory(folder / "phone");
    }
    ~ShopTest() override { Engine::Settings::Clear(); }

    // The player comes, does something and leaves.
    void Play(auto visit) {
        {
            Options options;
            options.headless = true;
            options.storage = folder / "phone";
            options.package = PackedContent() / "package";
            Host host(options);
            // The host ends with the inner block, before the language manager is told to forget.
            // That one lives outside the host and would otherwise reach into the next visit.
            visit(host);
        }
        DAvevorizi::LanguageMgr::Forget();
    }
    static void WaitFor(Host& host, const std::string& text) {
        // Gives up after 10,000 frames, which are 200 seconds of game time. The short sleep gives
        // the servers and other threads time to work between the frames.
        for (int frame = 0; frame < 10'000 && !Label(text); ++frame) {
            host.Step(0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(Label(text)) << "nothing says " << text;
    }
    // The object whose text begins like this.
    static Engine::Ref<SceneObject> Label(const std::string& text) {
        // The first match wins, so a text that begins several labels may find another one than was
        // meant.
        for (const auto& label : Engine::World::Current().FindAll<Engine::Label>())
            if (label->Text().starts_with(text)) return label->Owner();
        return nullptr;
    }
    static Engine::Button& Button(const std::string& text) {
        // The text has to be on the screen already and to lie in a button, so wait for it first.
        return *Label(text)->GetAbove<Engine::Button>();
    }
    // Calls the handlers directly, without a touch. Whether a player could press the button is
    // therefore asked separately with CanInteract.
    static void Click(const std::string& text) { Button(text).onClick(); }

    struct ShippedSettings {
        explicit ShippedSettings(const std::string& ledger) {
            Engine::Settings::Load("settings/host");
            Engine::Settings::Set("purchase.ledger", ledger);
            Engine::Settings::Set("device.language", "English");
        }
    };

    LogCapture log;
    TempFolder folder;
    // The order of these members matters: the settings need the folder for the path of the
    // payments, and they are in place before the servers below are built.
    ShippedSettings settings{(folder / "payments").string()};
    Tools::GameServer server;
    Tools::CertificateAuthority authority;
    std::unique_ptr<Tools::UpdateServer> updates;
    std::unique_ptr<Tools::Gateway> gateway;
};

}  // namespace

TEST_F(ShopTest, SellsFishThatAreStillThereAfterARestart) {
    Play([](Host& host) {
        WaitFor(host, "Logged in as role");
        Click("Fish shop");
        WaitFor(host, "$4.99");
        Click("$4.99");
        // While one purchase is under way, no other may begin, not even at another price.
        for (const char* price : {"$4.99", "$0.99"}) EXPECT_FALSE(Button(price).CanInteract()) << price;
        WaitFor(host, "Your cat has 30 fish");
        Click("UnionPay");
        WaitFor(host, "¥6");
        Click("¥6");
        // The second store adds 5 to the 30 fish of the first, so both pay into one account.
        WaitFor(host, "Your cat has 35 fish");
    });
    Play([](Host& host) {
        WaitFor(host, "Fish shop");
        Click("Fish shop");
        // Still 35: the restart neither loses the fish nor brings a finished payment again.
        WaitFor(host, "Your cat has 35 fish");
    });
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty());
}

// An earlier version of the game ended before the store answered.
TEST_F(ShopTest, BringsWhatWasPaidInAnEarlierVersion) {
    Play([](Host& host) {
        WaitFor(host, "Logged in as role");
        // Set by hand, because this visit begins no purchase that could leave a trace of its
        // store.
        BKPublic::PubCore::Instance()->SetString("shop_stores", "App Store;");
    });
    // The payment is added while no game runs. The next visit has to find it by itself, as nobody
    // presses a price there.
    Stores::Ledger().Add({.store = "AppleAppStore", .product = "fish_5"});
    Play([](Host& host) {
        WaitFor(host, "Fish shop");
        Click("Fish shop");
        WaitFor(host, "Your cat has 5 fish");
    });
}

// A canceled purchase, and a login after it, which brings the same fish as before. Then a payment that a
// parent approves.
TEST_F(ShopTest, ThanksOnlyForFishThatCame) {
    // Set before the host starts, so it holds from the first purchase on.
    Engine::Settings::Set("device.payment.answer", "Cancel");
    Play([this](Host& host) {
        WaitFor(host, "Logged in as role");
        Click("Fish shop");
        Click("MyCard");
        WaitFor(host, "NT$ 30");
        Click("NT$ 30");
        WaitFor(host, "The fish come once");
        server.DropClients();
        WaitFor(host, "The connection was lost");
        WaitFor(host, "Logged in as role");
        // One more second of game time after the login, in which a wrong thanks for the fish would
        // have replaced the text.
        for (int frame = 0; frame < 50; ++frame) host.Step(0.02f);
        EXPECT_TRUE(Label("The fish come once"));

        Engine::Settings::Set("device.payment.approval", 1);
        Click("App Store");
        // The price may be readable before its button can be pressed, so the loop after this waits
        // for that as well.
        WaitFor(host, "$0.99");
        while (!Button("$0.99").CanInteract()) host.Step(0.02f);
        Click("$0.99");
        WaitFor(host, "A parent has to approve it");
        WaitFor(host, "Your cat has 5 fish");
        EXPECT_TRUE(Label("Thank you"));
    });
}
