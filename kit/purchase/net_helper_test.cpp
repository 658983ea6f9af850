#include "kit/purchase/net_helper.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "kit/net/bk_net_client.h"
#include "kit/purchase/define.h"
#include "tests/support/log_capture.h"

using namespace BKPublic::Purchasing;
using BKPublic::Cryptography::Des;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ConnectedNet : BKNetClient {
    bool IsConnected() override { return true; }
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

    void Ask(const std::string& name, BKStore store = BKStore::GooglePlay) {
        NetHelper::GetOrder(
            store, Product(1),
            [=, this](const auto& order) { told.push_back(name + " gets " + order.order); },
            [=, this](OrderError error) {
                told.push_back(name + " is refused with " + std::to_string(static_cast<int>(error)));
            });
    }
    static void Grant(const std::string& order, BKStore store = BKStore::GooglePlay) {
        NetHelper::OnS2CGetOrderSucceed(
            {.payType = static_cast<int>(store), .order = Des::Encrypt(order, Define::DEC_STR())});
    }
    static std::string ForReceipts(const std::string& order) {
        return Des::Encrypt(order, Define::ENC_STR());
    }
    void Wait(int seconds) {
        for (int i = 0; i <= seconds * 10; ++i) world.Step(0.1f);
    }

    LogCapture log;
    Engine::World world;
    std::vector<std::string> told;
};

}  // namespace

TEST_F(OrderFlow, NeverGivesOneRequestTheAnswerOfAnother) {
    Ask("fish");
    Ask("boat");
    Grant("1");
    EXPECT_THAT(told, ElementsAre("fish gets " + ForReceipts("1")));
    Wait(10);
    EXPECT_EQ(told.back(), "boat is refused with 95") << "nobody answers";
    told.clear();

    Ask("bucket");
    Grant("2");
    EXPECT_THAT(told, IsEmpty()) << "this is the boat's, and too late";
    Grant("3");
    EXPECT_THAT(told, ElementsAre("bucket gets " + ForReceipts("3")));
}

TEST_F(OrderFlow, RecoversFromAServerThatLeavesARequestUnanswered) {
    Ask("lost");
    Wait(10);
    Ask("fish");
    Grant("1");
    Wait(10);
    told.clear();
    Ask("boat");
    Grant("2");
    EXPECT_THAT(told, ElementsAre("boat gets " + ForReceipts("2")));

    Ask("bucket");
    Ask("net");
    told.clear();
    NetHelper::ConnectionReplaced();
    Ask("can", BKStore::HuaWei);
    Grant("3", BKStore::HuaWei);
    EXPECT_THAT(told, ElementsAre("bucket is refused with 95", "net is refused with 95", "can gets 3"));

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
