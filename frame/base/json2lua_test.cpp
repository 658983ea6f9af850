/*
 * Pins the exact script text that Json2Lua gives, for one line, for number names and for the
 * pretty layout, and the input it refuses. Each check uses a converter of its own.
 */
#include "frame/base/json2lua.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/support/log_capture.h"

using DAvevorizi::Json2Lua;

TEST(Json2Lua, WritesTheTableOnOneLine) {
    struct Case {
        std::string json, lua;
    };
    for (const auto& [json, lua] : {
             // Only the first item names Case; the type of the whole list is deduced from it.
             Case{R"({"id": 3, "list": [1, 2], "sub": {"x": true}})",
                  "return {id=3,list={1,2},sub={x=true}}"},
             {R"([{"a": 1}, {"b": 2}])", "return {{a=1},{b=2}}"},
             {R"({"a b": 1, "end": 2, "5": 3, "é": 4, "_x1": 5})",
              R"(return {["a b"]=1,["end"]=2,["5"]=3,["é"]=4,_x1=5})"},
             {R"({"t": "a\"\\\r\n]]é"})", "return {t=\"a\\\"\\\\\\r\\n]]é\"}"},
             {"[2.0, 0.1, 1e20, -5, 9007199254740993, false, {}, []]",
              "return {2,0.1,1e+20,-5,9007199254740993,false,{},{}}"},
         })
        EXPECT_EQ(Json2Lua().Convert(json, false, false), lua);
    EXPECT_EQ(Json2Lua().ConvertRaw("[1]", false, false), "{1}");
}

// "+2" loses its sign, "name" and the number too large for an int lose their names, and the inner
// "3" stays a quoted text.
TEST(Json2Lua, TakesNumbersForOutermostNames) {
    EXPECT_EQ(Json2Lua().Convert(R"({"1": 10, "+2": 20, "name": {"3": 4}, "99999999999": 5})", false, true),
              R"(return {[1]=10,[2]=20,{["3"]=4},5})");
}

// The second "a" gets two spaces because "bb" has widened the column by then; the first was
// already written. The name appears twice and both are kept.
TEST(Json2Lua, LaysTheTableOutForPeople) {
    EXPECT_EQ(Json2Lua().Convert(R"({"a": 1, "bb": [1, 2], "a": {}})", true, false),
              "return \n{\n    a = 1,\n    bb = {\n        1,\n        2\n    },\n    a  = {\n    }\n}\n");
}

TEST(Json2Lua, RefusesWhatNoTableCanHold) {
    // Catches the warning, so that a null member is seen to be reported as well as written.
    LogCapture log;
    EXPECT_EQ(Json2Lua().Convert(R"({"a": null})", false, false), "return {a=nil}");
    EXPECT_THAT(log.Texts(), testing::ElementsAre("object data is null:a"));
    for (auto json : {"[null]", "null", "{", ""})
        EXPECT_THROW(Json2Lua().Convert(json, false, false), Engine::ArgumentError);
}
