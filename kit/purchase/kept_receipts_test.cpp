#include "kit/purchase/kept_receipts.h"

#include <gmock/gmock.h>

#include "kit/foundation/files/keychain.h"
#include "native/device/device_classes.h"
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
    app.storage.Write("keychain/in the way", "");  // No file replaces a folder.
    KeptReceipts kept("receipt", "order");
    kept.Add({"order 1", "猫"});
    EXPECT_FALSE(kept.Save());
    std::filesystem::remove_all(app.storage / "keychain");
    EXPECT_TRUE(kept.Save());
    EXPECT_EQ(KeptReceipts("receipt", "order").All(), kept.All());
    EXPECT_EQ(kept.All().size(), 1u);
}
