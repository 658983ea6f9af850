#include "kit/purchase/net_helper.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "engine/scene/world.h"
#include "kit/net/bk_net_client.h"
#include "kit/purchase/define.h"
#include "tests/support/log_capture.h"

using namespace BKPublic::Purchasing;
using BKPublic::Cryptography::Des;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ConnectedNet : BKNetClient {
    bool IsGreeted() override { return true; }
};

// The test is the server: its answers come one after the other, as on a real connection.
class OrderFlow : public testing::Test {
protected:
    OrderFlow() {
        Engine::Settings::Load("settings/host");
        auto net = std::make_shared<XBNetObj>();
        net->SetNetObj(std::make_shared<ConnectedNet>());
        NetHelper::SetNetObj(std::make_shared<XBNetWrapper>(net));
    }
    ~OrderFlow() override {
        NetHelper::SetNetObj(nullptr);
        Engine::Settings::Clear();
    }

    void Ask(const std::string& name, BKStore store = BKStore::GooglePlay,
             NetHelper::Paid paid = NetHelper::Paid::No) {
        NetHelper::GetOrder(
            store, Product(++products),
            [=, this](const auto& order) { told.push_back(name + " gets " + order.order); },
            [=, this](OrderError error) {
                told.push_back(name + " is refused with " + std::to_string(static_cast<int>(error)));
            },
            paid);
    }
    static void Grant(const std::string& order, BKStore store = BKStore::GooglePlay) {
        NetHelper::OnS2CGetOrderSucceed(
            {.payType = static_cast<int>(store), .order = Des::Encrypt(order, Define::DEC_STR())});
    }
    static std::string ForReceipts(const std::string& order) {
        return Des::Encrypt(order, Define::ENC_STR());
    }
    void Wait(float seconds) {
        for (float passed = 0; passed <= seconds; passed += 0.1f) world.Step(0.1f);
    }

    LogCapture log;
    Engine::World world;
    std::vector<std::string> told;
    int products = 0;
};

}  // namespace

// No answer tells its request. This server needs 11.5 seconds for each, and says everything twice.
TEST_F(OrderFlow, NeverGivesOneRequestTheAnswerOfAnother) {
    for (std::string order : {"1", "2", "3", "4"}) {
        told.clear();
        Ask("fish");
        Wait(11.5f);
        Ask("boat");
        Grant(order);
        EXPECT_THAT(told, ElementsAre("fish is refused with 95"));
        Grant(order);
        Grant(order + " for the boat");
        EXPECT_EQ(told.back(), "boat gets " + ForReceipts(order + " for the boat"));
        EXPECT_EQ(told.size(), 2u);
    }
    for (std::string name : {"card", "another card"}) {
        Ask(name, BKStore::WxPay);
        NetHelper::OnS2CGetOrderSucceed({.payType = static_cast<int>(BKStore::WxPay)});
        EXPECT_EQ(told.back(), name + " gets ");
    }
    Ask("paid already", BKStore::GooglePlay, NetHelper::Paid::Yes);
    Wait(11.5f);
    Grant("5");
    EXPECT_EQ(told.back(), "paid already gets " + ForReceipts("5"));
}

TEST_F(OrderFlow, RecoversFromAServerThatLeavesARequestUnanswered) {
    Ask("lost");
    Wait(10);
    Ask("fish");
    Wait(10);
    EXPECT_THAT(told, ElementsAre("lost is refused with 95", "fish is refused with 95"));
    Wait(35);
    Ask("boat");
    Wait(5);
    Grant("1");
    EXPECT_EQ(told.back(), "boat gets " + ForReceipts("1"));
    told.clear();

    Ask("bucket");
    Ask("net");
    NetHelper::ConnectionReplaced();
    Ask("can", BKStore::HuaWei);
    Grant("2", BKStore::HuaWei);
    EXPECT_THAT(told, ElementsAre("bucket is refused with 95", "net is refused with 95", "can gets 2"));

    Ask("line");
    NetHelper::SetNetObj(nullptr);
    EXPECT_EQ(told.back(), "line is refused with 95") << "or its store would wait for ever";
}

TEST_F(OrderFlow, RefusesAnOrderThatCantBeReadAndGoesOn) {
    Ask("fish");
    Ask("card", BKStore::MyCard);
    NetHelper::OnS2CGetOrderSucceed({.payType = 5, .order = "rubbish"});
    NetHelper::OnS2CGetOrderFailed(BKStore::MyCard, OrderError(124));
    EXPECT_THAT(told, ElementsAre("fish is refused with 0", "card is refused with 124"));
}
