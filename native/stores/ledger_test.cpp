#include "native/stores/ledger.h"

#include <gmock/gmock.h>

#include <fstream>

#include "tests/support/temp_folder.h"

using Stores::Payment;

// Phone and server write the same file, and one of them may be killed or find the disk full.
TEST(Ledger, KeepsTheLatestOfEachPaymentThroughDamage) {
    TempFolder folder;
    Stores::Ledger phone(folder / "payments"), server(folder / "payments");
    Payment fish = phone.Add({.store = "GooglePlay", .product = "fish"});
    std::ofstream(folder / "payments", std::ios::app) << "\n{\"token\": \"half a li";
    Payment boat = server.Add({.store = "HuaWei", .product = "boat"});
    server.Change(fish, Payment::State::Refunded);

    auto all = phone.All();
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0].token, fish.token);
    EXPECT_EQ(all[0].state, Payment::State::Refunded);
    EXPECT_EQ(all[1].product, "boat");
    EXPECT_NE(fish.token, boat.token);
}
