/*
 * Checks which order a payment gets and what survives in the key store. To see what was really
 * written, and not just held in memory, the tests open a second KeptReceipts on the same keys. The
 * key and the device classes have to be set up before the first access.
 */
#include "kit/purchase/kept_receipts.h"

#include <gmock/gmock.h>

#include "kit/foundation/files/keychain.h"
#include "native/device/device_classes.h"
#include "tests/support/full_disk.h"
#include "tests/support/test_app.h"

using BKPublic::Keychain::Keychain;
using BKPublic::Purchasing::KeptReceipts;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(KeptReceipts, TakeOverWhatAnEarlierVersionKeptAndLoseNone) {
    TestApp app;
    Engine::Settings::Set("device.keychainKey", "phone");
    Java::RegisterDeviceClasses();
    Keychain::SaveUserData("order", "old order");
    Keychain::SaveUserData("receipt", R"({"ReturnCode": "1"})");

    KeptReceipts kept("receipt", "order");
    // The old order must already be in the list by now, so changing its former key has no effect
    // on it.
    Keychain::SaveUserData("order", "the next order");
    kept.Add({"new order", "猫"});
    using Entry = KeptReceipts::Entry;
    EXPECT_THAT(KeptReceipts("receipt", "order").All(),
                ElementsAre(Entry{"old order", R"({"ReturnCode": "1"})"}, Entry{"new order", "猫"}));
    kept.Remove("nobody's order");
    kept.Remove("old order");
    EXPECT_THAT(kept.All(), ElementsAre(Entry{"new order", "猫"}));
    kept.Remove("new order");
    EXPECT_THAT(kept.All(), IsEmpty());
    EXPECT_EQ(Keychain::LoadUserData("receipt"), "");
}

TEST(KeptReceipts, AreWrittenOnceThereIsRoomAgain) {
    TestApp app;
    Engine::Settings::Set("device.keychainKey", "phone");
    Java::RegisterDeviceClasses();
    KeptReceipts kept("receipt", "order");
    {
        const FullDisk full;
        kept.Add({"order 1", "猫"});
        EXPECT_FALSE(kept.Save());
    }
    EXPECT_TRUE(kept.Save());
    EXPECT_EQ(KeptReceipts("receipt", "order").All(), kept.All());
    EXPECT_EQ(kept.All().size(), 1u);
}

// Several are open at once: a card takes long, a parent approves days later, and some are never paid.
TEST(KeptReceipts, GiveAPaymentTheLatestOrderOfItsGoods) {
    TestApp app;
    Engine::Settings::Set("device.keychainKey", "phone");
    Java::RegisterDeviceClasses();
    KeptReceipts kept("receipt", "order");
    for (const char* order : {"boat 1", "fish 1", "boat 2", "boat 3", "fish 2"})
        kept.Add({order, "", std::string(order).substr(0, 4)});
    // Boat 3 moves to the front of the open orders. So A goes to boat 2, B to boat 1 and C to boat
    // 3. D finds no open boat, and without a name it takes the latest open order, fish 2.
    kept.Cancel("boat");
    for (const char* receipt : {"A", "B", "C"}) EXPECT_TRUE(kept.Pay(receipt, "boat"));
    EXPECT_FALSE(kept.Pay("D", "boat"));
    EXPECT_TRUE(kept.Pay("D"));
    using Entry = KeptReceipts::Entry;
    EXPECT_THAT(
        KeptReceipts("receipt", "order").All(),
        ElementsAre(Entry{"boat 3", "C", "boat"}, Entry{"boat 1", "B", "boat"}, Entry{"fish 1", "", "fish"},
                    Entry{"boat 2", "A", "boat"}, Entry{"fish 2", "D", "fish"}));

    // With fish 1 that makes 61 open orders, of which the last 50 stay. Together with the four
    // paid ones, 54 are left.
    for (int order = 0; order < 60; ++order) kept.Add({std::to_string(order), "", "fish"});
    EXPECT_LT(kept.All().size(), 60u);
    EXPECT_EQ(kept.All().front().order, "boat 3") << "it is paid";

    kept.SetOpenAside();
    kept.Add({"boat 4", "", "boat"});
    // Boat 4 stays behind the orders set aside, as it is the only one with goods. Adding fish 3
    // exceeds the limit again and drops the first of those. Had boat 4 been moved to the very
    // front, it would be lost and E would find no boat.
    kept.Cancel("boat");
    kept.Add({"fish 3", "", "fish"});
    EXPECT_TRUE(kept.Pay("E", "boat")) << "another one was canceled";
}
