#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "script/lua/extensions.h"
#include "script/lua/state.h"
#include "tests/support/temp_folder.h"

using testing::HasSubstr;

namespace {

class ExtensionsTest : public testing::Test {
protected:
    ExtensionsTest() {
        for (auto open : {Lua::OpenStruct, Lua::Pb::Open}) open(state.L());
        lua_settop(state.L(), 1);
        state.RunText(R"(function All(...)
            local texts = {...}
            for i = 1, select('#', ...) do texts[i] = tostring(texts[i]) end
            return table.concat(texts, ' ')
        end)");
    }
    std::string Run(const std::string& expression) {
        state.RunText("function Script() return " + expression + " end");
        try {
            return state.FindFunction("Script").operator()<std::string>();
        } catch (const Lua::ScriptError& error) {
            return error.what();
        }
    }
    Lua::State state{nullptr};
};

}  // namespace

TEST_F(ExtensionsTest, StructPacksAndUnpacksRecords) {
    struct Case {
        std::string expression, result;
    };
    for (const auto& [expression, result] : {
             Case{"struct.pack('<I2>I2', 258, 258)", std::string("\2\1\1\2", 4)},
             {"struct.pack('bc3sx', -1, 'abcd', 'e')", std::string("\xff"
                                                                   "abce\0\0",
                                                                   7)},
             {"struct.pack('!4bi', 1, 2)", std::string("\1\0\0\0\2\0\0\0", 8)},
             {"struct.size('!4bi') .. struct.size('bi')", "85"},
             {"table.concat({struct.unpack('bBh>H', struct.pack('bBh>H', -1, 255, -2, 3))}, ' ')",
              "-1 255 -2 3 7"},
             {"table.concat({struct.unpack('fdi3', struct.pack('fdi3', 0.5, 0.1, -70000))}, ' ')",
              "0.5 0.1 -70000 16"},
             {"table.concat({struct.unpack('Bc0s', '\\3abcde\\0')}, ' ')", "abc de 8"},
             {"tostring(struct.unpack('l', struct.pack('l', -9007199254740995LL)))", "-9007199254740995LL"},
             {"tostring(struct.unpack('L', struct.pack('L', 18446744073709551615ULL)))",
              "18446744073709551615ULL"},
             {"struct.pack('<I4i2>I2', bit.bnot(0), '-2', 65538.9)",
              std::string("\xff\xff\xff\xff\xfe\xff\0\2", 8)},
             {"struct.pack('Lf', '18446744073709551615', 2LL)",
              std::string("\xff\xff\xff\xff\xff\xff\xff\xff\0\0\0@", 12)},
             {"struct.unpack('i4', 'abc')", "data string too short"},
             {"struct.unpack('c0', 'abc')", "format 'c0' needs a previous size"},
             {"struct.unpack('s', 'abc')", "unfinished string in data"},
             {"struct.unpack('b', 'abc', 9)", "position is out of the data"},
             {"struct.pack('i9', 1)", "a number has 1 to 8 bytes"},
             {"struct.pack('q', 1)", "invalid format option 'q'"},
             {"struct.size('s')", "variable-size format in size"},
         })
        EXPECT_EQ(Run(expression), result) << expression;
    EXPECT_THAT(Run("struct.pack('i', 'x')"), HasSubstr("number expected, got string"));
}

TEST_F(ExtensionsTest, PbWritesAndReadsSingleValues) {
    state.RunText(R"(
        function Bytes(encode, ...)
            local bytes = ''
            local function write(text) bytes = bytes .. text end
            assert(select('#', pb[encode](write, ...)) == 0)
            return (bytes:gsub('.', function(byte) return ('%02x'):format(byte:byte()) end))
        end
        text = pb.new_iostring())");
    struct Case {
        std::string expression, result;
    };
    for (const auto& [expression, result] : {
             Case{"Bytes('varint_encoder', 300)", "ac02"},
             {"Bytes('varint_encoder', 18446744073709551615ULL)", "ffffffffffffffffff01"},
             {"Bytes('signed_varint_encoder', -2)", "feffffffffffffffff01"},
             {"All(pb.varint_decoder('x\\172\\2y', 1))", "300 3"},
             {"All(pb.varint_decoder('\\254' .. ('\\255'):rep(8) .. '\\1', 0))",
              "18446744073709551614ULL 10"},
             {"All(pb.signed_varint_decoder('\\254' .. ('\\255'):rep(8) .. '\\1', 0))", "-2 10"},
             {"pb.varint_decoder('\\172', 0)", "the message is damaged"},
             {"pb.varint_decoder('a', 2)", "position is out of the data"},
             {"pb.varint_decoder('a', -1)", "position is out of the data"},
             {"All(pb.read_tag('x\\172\\2y', 1))", "\xac\2 3"},
             {"Bytes('struct_pack', ('i'):byte(), -2) .. Bytes('struct_pack', ('I'):byte(), '258')",
              "feffffff02010000"},
             {"Bytes('struct_pack', ('q'):byte(), -2LL) .. Bytes('struct_pack', ('Q'):byte(), 1)",
              "feffffffffffffff0100000000000000"},
             {"Bytes('struct_pack', ('f'):byte(), 0.5) .. Bytes('struct_pack', ('d'):byte(), 2)",
              "0000003f0000000000000040"},
             {"Bytes('struct_pack', ('x'):byte(), 1)", "unknown kind of number"},
             {"All(pb.struct_unpack(('i'):byte(), 'x\\254\\255\\255\\255', 1))", "-2"},
             {"All(pb.struct_unpack(('I'):byte(), '\\254\\255\\255\\255', 0))", "4294967294"},
             {"All(pb.struct_unpack(('q'):byte(), '\\254' .. ('\\255'):rep(7), 0))", "-2"},
             {"All(pb.struct_unpack(('Q'):byte(), '\\254' .. ('\\255'):rep(7), 0))",
              "18446744073709551614ULL"},
             {"All(pb.struct_unpack(('f'):byte(), '\\0\\0\\0\\63', 0))", "0.5"},
             {"All(pb.struct_unpack(('d'):byte(), '\\0\\0\\0\\0\\0\\0\\0\\64', 0))", "2"},
             {"pb.struct_unpack(('i'):byte(), 'abcd', 1)", "the message is damaged"},
             {"pb.struct_unpack(('x'):byte(), 'abcd', 0)", "unknown kind of number"},
             {"All(pb.zig_zag_encode32(-3), pb.zig_zag_encode32(2147483647), pb.zig_zag_encode64(-3))",
              "5 4294967294 5"},
             {"All(pb.zig_zag_decode32(5), pb.zig_zag_decode32(4294967295), pb.zig_zag_decode64(5))",
              "-3 -2147483648 -3"},
             {"All(text:write('cat'), text:write('fish'), #text, tostring(text), text:sub(3, 4))",
              "nil nil 7 catfish tf"},
             {"text:sub(5, 4)", "this part is not inside the text"},
             {"text:sub(1, 8)", "this part is not inside the text"},
             {"All(text:clear(), #text, text)", "nil 0 "},
         })
        EXPECT_EQ(Run(expression), result) << expression;
    EXPECT_THAT(Run("text:sub(1)"), HasSubstr("number expected"));
    EXPECT_THAT(Run("text.sub('cat', 1, 1)"), HasSubstr("growing text expected, got string"));
    EXPECT_THAT(Run("pb.varint_encoder(function() error('full') end, 1)"), HasSubstr("full"));
}

class PbTest : public ExtensionsTest {
protected:
    PbTest() {
        files.Write("shop.proto", R"(
            syntax = "proto3";
            package shop;
            enum State { OPEN = 0; PAID = 2; }
            message Item { string name = 1; repeated sint32 sizes = 2; }
            message Order {
                int64 id = 1; uint64 key = 2; sint64 change = 3; fixed64 stamp = 4; sfixed32 low = 5;
                double price = 6; float rate = 7; bool gift = 8; bytes seal = 9; State state = 10;
                Item main = 11; repeated Item items = 12; map<string, int32> stock = 13;
                optional int32 note = 14; oneof way { int32 post = 15; string shop = 16; }
                repeated string tags = 17; int32 debt = 18;
            })");
        Protoc("--descriptor_set_out=shop.pb");
        Lua::Push(state.L(), files.Read("shop.pb"));
        lua_setglobal(state.L(), "descriptors");
        state.RunText("pb.load(descriptors)");
    }
    void Protoc(const std::string& options) {
        ASSERT_EQ(
            std::system(("cd " + files.Path().string() + " && protoc " + options + " shop.proto").c_str()),
            0);
    }

    TempFolder files;
};

TEST_F(PbTest, WritesAndReadsWhatTheCompilerDoes) {
    files.Write("order.txt", R"(
        id: -9007199254740995 key: 18446744073709551615 change: -5 stamp: 7 low: -1 price: 0.1 rate: 0.5 gift: true
        seal: "a\000b" state: PAID main { name: "cat" sizes: -1 sizes: 300 } items { name: "x" } items {}
        stock { key: "fish" value: 0 } note: 0 post: 0 tags: "a" tags: "" debt: -3)");
    Protoc("--encode=shop.Order <order.txt >order.bin");
    Lua::Push(state.L(), files.Read("order.bin"));
    lua_setglobal(state.L(), "known");
    state.RunText(R"(order = {
        id = -9007199254740995LL, key = 18446744073709551615ULL, change = -5, stamp = 7, low = -1, price = 0.1,
        rate = 0.5, gift = true, seal = 'a\0b', state = 'PAID', main = {name = 'cat', sizes = {-1, 300}},
        items = {{name = 'x'}, {}}, stock = {fish = 0}, note = 0, post = 0, tags = {'a', ''}, debt = -3})");
    EXPECT_EQ(Run("pb.encode('shop.Order', order)"), files.Read("order.bin"));
    EXPECT_EQ(Run("pb.encode('shop.Order', pb.decode('shop.Order', known))"), files.Read("order.bin"));
    EXPECT_EQ(Run("tostring(pb.decode('shop.Order', known).id)"), "-9007199254740995LL");

    // What is missing reads as its zero, unless it can be told apart.
    state.RunText("empty = pb.decode('shop.Order', '')");
    EXPECT_EQ(Run("empty.id .. empty.state .. #empty.items .. tostring(empty.note) .. tostring(empty.main)"),
              "0OPEN0nilnil");
}

TEST_F(PbTest, TakesTypesAndNumbersAsScriptsGiveThem) {
    state.RunText("order = {mine = 'yes'}");
    for (const auto& [expression, result] : {
             std::pair<std::string, std::string>{"All(pb.load(descriptors))",
                                                 "true " + std::to_string(files.Read("shop.pb").size() + 1)},
             {"All(pb.load('\\10\\5abc'))", "false 3"},
             {"All(pb.enum('.shop.State', 'PAID'), pb.enum('shop.State', 2), pb.enum('shop.State', 1))",
              "2 PAID"},
             {"pb.encode('.shop.Order', {key = '5', stamp = -1, debt = 2 ^ 32 + 1.9, low = 4294967295, rate "
              "= '0.5', state = '2'})",
              std::string("\x10\x05\x21\xff\xff\xff\xff\xff\xff\xff\xff\x2d\xff\xff\xff\xff\x3d\0\0\0\x3f\x50"
                          "\2\x90\1\1",
                          26)},
             {"All(pb.decode('.shop.Order', '\\16\\5', order) == order, order.key, order.mine)",
              "true 5 yes"},
         })
        EXPECT_EQ(Run(expression), result) << expression;
}

TEST_F(PbTest, ReadsWhatIsMissingAsItsPreset) {
    files.Write("shop.proto", R"(
        syntax = "proto2";
        enum Mood { CALM = 0; HUNGRY = 3; }
        message Cat {
            optional string name = 1 [default = "Mimi"]; optional int32 lives = 2 [default = -9];
            optional uint64 hairs = 3 [default = 18446744073709551615]; optional bool asleep = 4 [default = true];
            optional Mood mood = 5 [default = HUNGRY]; optional bytes mark = 6 [default = "a\001\n\""];
            optional float weight = 7 [default = 4.5]; optional int32 owner = 8;
        })");
    Protoc("--descriptor_set_out=cat.pb");
    Lua::Push(state.L(), files.Read("cat.pb"));
    lua_setglobal(state.L(), "descriptors");
    state.RunText("pb.load(descriptors) cat = pb.decode('Cat', pb.encode('Cat', {lives = 0}))");
    EXPECT_EQ(
        Run("cat.name .. cat.lives .. tostring(cat.hairs) .. tostring(cat.asleep) .. cat.mood .. cat.mark .. "
            "cat.weight .. tostring(cat.owner)"),
        "Mimi018446744073709551615ULLtrueHUNGRYa\1\n\"4.5nil");
}

TEST_F(PbTest, RefusesDamagedMessagesAndWrongValues) {
    files.Write("order.txt", R"(id: 300 main { name: "cat" sizes: 300 } stock { key: "fish" value: 5 })");
    Protoc("--encode=shop.Order <order.txt >order.bin");
    std::string whole = files.Read("order.bin");
    int refused = 0;
    for (std::size_t length = 0; length < whole.size(); ++length) {
        Lua::Push(state.L(), whole.substr(0, length));
        lua_setglobal(state.L(), "piece");
        refused += Run("type(pb.decode('shop.Order', piece))") == "the message is damaged";
    }
    EXPECT_EQ(refused, static_cast<int>(whole.size()) - 3);  // Three pieces end between two fields.

    for (auto damaged :
         {"\\0\\1", "\\11\\255\\255\\255\\255\\255\\255\\255\\255\\255\\255\\1", "\\15", "\\12"})
        EXPECT_EQ(Run("pb.decode('shop.Order', '" + std::string(damaged) + "')"), "the message is damaged")
            << damaged;
    EXPECT_EQ(Run("pb.encode('shop.None', {})"), "the type shop.None was not loaded");
    EXPECT_EQ(Run("pb.encode('shop.Order', {main = {sizes = {'a'}}})"),
              "shop.Order.main: shop.Item.sizes: number expected, got string");
    EXPECT_EQ(Run("pb.encode('shop.Order', {state = 'LOST'})"),
              "shop.Order.state: shop.State expected, got string");
}
