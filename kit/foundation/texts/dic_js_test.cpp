/*
 * Takes one map through repeated, clashing and escaped entries.
 */
#include "kit/foundation/texts/dic_js.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"

TEST(DicJs, KeepsOneTextForEachKeyInOrder) {
    BKPublic::DicJs map;
    EXPECT_EQ(map.GetJson(), "{}");
    map.Add("b", "1");
    map.Update({{"b", "1"}, {"a", "\"猫\""}});
    // "c" comes before the clash, yet must be missing from the JSON below.
    EXPECT_THROW(map.Update({{"c", "1"}, {"b", "2"}}), Engine::ArgumentError);
    EXPECT_THROW(map.Add("a", "1"), Engine::ArgumentError);
    EXPECT_EQ(map.GetJson(), R"({"b":"1","a":"\"猫\""})");
}
