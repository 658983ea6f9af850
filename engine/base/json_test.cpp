/*
 * Checks how JSON text becomes a Json value or a typed struct and turns back into text. The Json
 * tests parse and write plain values; the Fields tests mostly pass a small struct through ReadJson
 * and WriteValue, which share its one list of fields. Bad text comes back as an error value from
 * Parse, but as an exception from ReadJson.
 */
#include "engine/base/json.h"

#include <gmock/gmock.h>

#include <cmath>
#include <random>

#include "engine/base/fields.h"

using namespace Engine;

namespace {

struct Gift {
    int count = 1;
    std::string note;
    float weight = 0;
    std::vector<Vector2> places;
    std::optional<bool> open;
    void Fields(auto& io) {
        io("count", count);
        io("note", note);
        io("weight", weight);
        io("places", places);
        io("open", open);
    }
};

std::string ErrorOf(std::string_view text, const FieldRules& rules = {}) {
    try {
        ReadJson<Gift>(text, rules);
    } catch (const ArgumentError& error) {
        return error.what();
    }
    return "none";
}

}  // namespace

TEST(Json, KeepsOrderAndKindsThroughARoundTrip) {
    // 1 and 1.0 must each come back as written, and "z" must stay ahead of "a".
    std::string text = R"({"z":1,"a":[1.0,-2,0.1,true,null],"text":"喵\n\"","deep":{"b":{}}})";
    EXPECT_EQ(Json::Parse(text)->Write(), text);
    // These are the first two of the three UTF-8 bytes of 喵, and they must pass through unchanged.
    std::string cutOff = "\"\xe5\x96\"";  // Scripts cut texts anywhere.
    EXPECT_EQ(Json::Parse(cutOff)->Write(), cutOff);
    EXPECT_EQ(Json::Parse(R"({"a":[1],"b":{}})")->WriteIndented(2),
              "{\n  \"a\": [\n    1\n  ],\n  \"b\": {}\n}");
}

TEST(Json, KeepsEachBitOfAFraction) {
    std::mt19937_64 random(1);
    for (int i = 0; i < 2000; ++i) {
        auto number = std::bit_cast<double>(random());
        // JSON has no infinity or NaN, so those bit patterns are skipped.
        if (std::isfinite(number)) EXPECT_EQ(Json::Parse(Json(number).Write())->ToNumber(), number);
    }
}

TEST(Json, RefusesDamagedText) {
    for (const char* text : {"", "{", "[1,]", "{\"a\":1} x", "nul"}) EXPECT_FALSE(Json::Parse(text)) << text;
    // Deep nesting has to end in an ordinary error, not in an exhausted stack.
    EXPECT_FALSE(Json::Parse(std::string(100000, '[')));
}

TEST(Json, AnswersForAbsentMembersAndOtherKinds) {
    Json json = *Json::Parse(R"({"n":2.5,"t":"x"})");
    EXPECT_EQ(json["n"].ToInteger(), 2);
    EXPECT_EQ(json["t"].ToNumber(7), 7);
    // A missing member reads as null, and so does a member of null, so a chain needs no checks.
    EXPECT_TRUE(json["missing"]["deeper"].IsNull());
}

TEST(Fields, ReadAndWriteJsonByOneList) {
    // "count" is absent and keeps its 1; "extra" matches no field and is passed over.
    Gift gift = ReadJson<Gift>(R"({"note":"for you","places":[[1,2],[3,4.5]],"weight":0.1,"extra":0})");
    EXPECT_EQ(gift.count, 1);
    EXPECT_EQ(gift.places[1], (Vector2{3, 4.5}));
    EXPECT_EQ(WriteValue(gift).Write(),
              R"({"count":1,"note":"for you","weight":0.1,"places":[[1.0,2.0],[3.0,4.5]],"open":null})");
}

TEST(Fields, NameThePlaceOfAnError) {
    EXPECT_EQ(ErrorOf(R"({"places":[[1,2],[3]]})"), "places[1]: expected two numbers");
    // An int ends at 2147483647.
    EXPECT_EQ(ErrorOf(R"({"count":4000000000})"), "count: expected a smaller number");
    EXPECT_EQ(ErrorOf(R"({"cuont":1})", {.unknown = UnknownFields::Refuse}), "cuont: there is no such field");
}

TEST(Fields, ReadChoicesAndColorsByName) {
    enum class Side { Left, Right = 5 };
    EXPECT_EQ(ReadJson<Side>(R"("Right")"), Side::Right);
    EXPECT_EQ(ReadJson<Side>("5"), Side::Right);
    EXPECT_THROW(ReadJson<Side>(R"("Top")"), FieldError);

    // Three digits stand for six, and alpha is 1 unless given.
    for (auto [text, color] : {std::pair{"\"#f00\"", Color{1, 0, 0, 1}},
                               {"\"#00ff0000\"", {0, 1, 0, 0}},
                               {"\"Blue\"", {0, 0, 1, 1}},
                               {"[0, 1, 0, 0.5]", {0, 1, 0, 0.5f}}})
        EXPECT_EQ(ReadJson<Color>(text), color) << text;
    for (const char* text : {"\"#ff\"", "\"#gg0000\"", "\"cat\"", "[1, 2]"})
        EXPECT_THROW(ReadJson<Color>(text), FieldError) << text;
}
