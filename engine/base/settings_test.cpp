/*
 * Checks the settings end to end with two global groups that share the name "bakery": files are
 * written to a temporary folder and loaded, then the records and the error texts are compared. The
 * groups and the settings outlive each test, so the fixture clears them when it goes.
 */
#include "engine/base/settings.h"

#include <gmock/gmock.h>

#include "tests/support/temp_folder.h"

using namespace Engine;
using testing::HasSubstr;

namespace {

struct Bakery {
    struct Oven {
        int heat = 180;
        void Fields(auto& io) { io("heat", heat); }
    };
    std::string key = "none";
    Oven oven;
    std::optional<std::string> motto;
    std::vector<std::string> breads;

    void Fields(auto& io) {
        io("key", key);
        io("oven", oven);
        io("motto", motto);
        io("breads", breads);
    }
};
const SettingsGroup<Bakery> bakery("bakery");

struct Shop {
    int tables = 4;
    void Fields(auto& io) { io("tables", tables); }
};
const SettingsGroup<Shop> shop("bakery", Gaps::Allowed);

struct SettingsTest : testing::Test {
    ~SettingsTest() override { Settings::Clear(); }

    // The text of the error, or an empty one when the file was taken.
    std::string Load(const std::string& name, const std::string& text) {
        return ErrorOf([&] { Settings::Load(folder.Write(name, text)); });
    }
    static std::string ErrorOf(auto action) {
        try {
            action();
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    }
    TempFolder folder;
};

}  // namespace

TEST_F(SettingsTest, LayOneFileOverAnother) {
    Load("1.json", R"({"bakery": {"key": "old", "oven": {"heat": 200}, "breads": ["rye", "oat"]}})");
    Load("2.json", R"({"bakery": {"key": "new", "breads": ["bun"], "tables": 2}})");
    Settings::Set("bakery.motto", "Warm!");
    // The heat stays from the first file, as the second doesn't tell it; the list is replaced, not
    // lengthened.
    EXPECT_EQ(bakery->key + std::to_string(bakery->oven.heat) + bakery->breads.at(0) + *bakery->motto,
              "new200bunWarm!");
    EXPECT_EQ(bakery->breads.size(), 1u);
    EXPECT_EQ(shop->tables, 2);
    Settings::Clear();
    EXPECT_EQ(bakery->key + std::to_string(shop->tables), "none4");
}

TEST_F(SettingsTest, NameWhatIsWrongAndItsFile) {
    EXPECT_THAT(Load("missing/../none.json", "{"), HasSubstr("none.json"));
    EXPECT_THAT(Load("a.json", R"({"bakery": {"oven": {"heat": "hot"}}})"),
                HasSubstr("a.json: bakery.oven.heat: expected a whole number"));
    Settings::Clear();
    // A misspelt name passes here, since loading runs only the readers of known names; Check finds
    // it.
    EXPECT_EQ(Load("a.json", R"({"bakery": {"key": "k", "oven": {"haet": 1}, "breads": []}})"), "");
    EXPECT_EQ(Load("b.json", R"({"bakery": {"oven": 5, "tables": 1}, "shop": {"x": 1}})"), "");
    std::string error = ErrorOf(Settings::Check);
    for (const char* fault :
         {"a.json: there is no setting bakery.oven.haet", "b.json: there is no setting shop",
          "b.json: the setting bakery.oven is no group", "a.json: the setting bakery.oven.heat is missing"})
        EXPECT_THAT(error, HasSubstr(fault));
    // Four faults on four lines have three breaks between them, so there is no fifth: the motto is
    // optional and may be missing.
    EXPECT_EQ(std::ranges::count(error, '\n'), 3) << error;
}
