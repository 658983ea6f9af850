/*
 * Turns Lua tables into protocol buffer bytes and back, guided by a schema that scripts load at
 * run time. Open puts one Schema in an upvalue that load, encode, decode and enum share, so load
 * must have brought a message's descriptors before the others can find it. Encoder and Decoder
 * both work on the table on top of the Lua stack and leave it there, and call themselves with a
 * greater depth for messages inside messages. Each step has to restore the stack, or the next
 * field is looked up in the wrong table.
 */
#include "engine/base/text.h"
#include "script/lua/extensions.h"
#include "script/lua/pb_schema.h"
#include "script/lua/pb_values.h"
#include "script/lua/value.h"

// Protocol buffers for scripts:
//
//     assert(pb.load(descriptorSet))               what protoc writes with --descriptor_set_out
//     bytes = pb.encode('shop.Order', {id = 5})
//     order = pb.decode('shop.Order', bytes)       with a table behind them, it is filled and returned
//     pb.enum('shop.State', 'PAID')                2, and 'PAID' for 2
//
// A repeated field is a table, a map field too. An enum is its value's name; its number is taken as well.
// Numbers of 64 bits are plain ones as long as they are exact, and 123LL beyond.
namespace Lua::Pb {
namespace {

constexpr int deepest = 100;  // Messages inside messages.

class Encoder {
public:
    Encoder(lua_State* L, const Schema& schema) : L(L), schema_(schema) {}

    // The table on top of the stack.
    std::string Encode(const Message& message, int depth = 0) {
        if (!lua_istable(L, -1)) ThrowWrongType(L, -1, message.name);
        // The outermost message has depth 0, so 100 levels pass and the 101st is refused. A table
        // that contains itself ends here too.
        if (depth == deepest) throw Engine::ArgumentError("the message is too deep");
        // Each level leaves values on the stack while the inner ones run, and Lua promises a C
        // function only 20 free slots.
        luaL_checkstack(L, 8, "the message is too deep");
        Writer writer;
        for (const auto& [number, field] : message.fields) {
            lua_getfield(L, -1, field.name.c_str());
            try {
                if (!lua_isnil(L, -1)) Write(writer, field, depth);
            } catch (const TypeError& error) {
                // Each level puts its own name in front, so a bad id inside an item reads
                // "shop.Order.item: shop.Item.id: " and then the error.
                throw TypeError(0, message.name + '.' + field.name + ": " + error.what());
            }
            lua_pop(L, 1);
        }
        return std::move(writer.bytes);
    }

private:
    void Write(Writer& writer, const Field& field, int depth) {
        if (!field.repeated) {
            // Written aside first, to see whether it is zero. In an alwaysThere field, the number
            // 0 or an empty string gives only zero bytes and is left out; a string of one zero
            // byte has its length 1 in front and stays.
            Writer value;
            WriteValue(value, field, depth);
            if (field.alwaysThere && value.bytes.find_first_not_of('\0') == std::string::npos) return;
            writer.Key(field.number, field.WireType());
            writer.bytes += value.bytes;
            return;
        }
        if (!lua_istable(L, -1)) ThrowWrongType(L, -1, "table");
        if (field.kind == Kind::Message && schema_.Find(field.typeName).isMapEntry) {
            WriteMap(writer, field, depth);
            return;
        }
        // Packed values share one key and one length. For an int32 list in field 4, {1, 300}
        // becomes the hex bytes 22 03 01 AC 02 when packed, and 20 01 20 AC 02 when not.
        Writer packed;
        int count = static_cast<int>(lua_objlen(L, -1));
        for (int i = 1; i <= count; ++i) {
            lua_rawgeti(L, -1, i);
            if (!field.packed) writer.Key(field.number, field.WireType());
            WriteValue(field.packed ? packed : writer, field, depth);
            lua_pop(L, 1);
        }
        if (packed.bytes.empty()) return;
        writer.Key(field.number, Wire::Bytes);
        writer.Bytes(packed.bytes);
    }

    // Each entry is a message of its own, with the key and the value always there.
    void WriteMap(Writer& writer, const Field& field, int depth) {
        const Message& entry = schema_.Find(field.typeName);
        // lua_next promises no order, so equal tables may give different bytes.
        lua_pushnil(L);
        while (lua_next(L, -2)) {
            Writer pair;
            for (int number : {1, 2}) {
                const Field& part = entry.fields.at(number);
                // A copy is read, not the original: reading a number key as a string can change it
                // in place, and lua_next would then lose its way.
                lua_pushvalue(L, number == 1 ? -2 : -1);
                pair.Key(number, part.WireType());
                WriteValue(pair, part, depth);
                lua_pop(L, 1);
            }
            writer.Key(field.number, Wire::Bytes);
            writer.Bytes(pair.bytes);
            lua_pop(L, 1);
        }
    }

    void WriteValue(Writer& writer, const Field& field, int depth) {
        switch (field.kind) {
            case Kind::Double:
                return writer.Fixed(std::bit_cast<std::uint64_t>(ReadAnyNumber(L, -1)), 8);
            case Kind::Float:
                return writer.Fixed(std::bit_cast<std::uint32_t>(static_cast<float>(ReadAnyNumber(L, -1))),
                                    4);
            case Kind::Int64:
            case Kind::Uint64:
                return writer.Varint(ReadLowBits(L, -1));
            case Kind::Int32:
                return writer.Varint(AsSigned32(ReadLowBits(L, -1)));
            case Kind::Uint32:
                return writer.Varint(static_cast<std::uint32_t>(ReadLowBits(L, -1)));
            case Kind::Sint64:
                return writer.Varint(Zigzag(ReadLowBits(L, -1)));
            case Kind::Sint32:
                return writer.Varint(Zigzag(AsSigned32(ReadLowBits(L, -1))));
            case Kind::Fixed64:
            case Kind::Sfixed64:
                return writer.Fixed(ReadLowBits(L, -1), 8);
            case Kind::Fixed32:
            case Kind::Sfixed32:
                return writer.Fixed(ReadLowBits(L, -1), 4);
            case Kind::Bool:
                return writer.Varint(Value<bool>::Read(L, -1));
            case Kind::Enum:
                return writer.Varint(AsSigned32(ReadEnum(field)));
            case Kind::String:
            case Kind::Bytes:
                return writer.Bytes(Value<std::string_view>::Read(L, -1));
            case Kind::Message:
                return writer.Bytes(Encode(schema_.Find(field.typeName), depth + 1));
            case Kind::Group:
                throw Engine::ArgumentError("groups are not supported");
        }
    }

    std::uint64_t ReadEnum(const Field& field) {
        if (lua_type(L, -1) == LUA_TSTRING) {
            const auto& numbers = schema_.FindEnum(field.typeName).numbers;
            auto found = numbers.find(Value<std::string_view>::Read(L, -1));
            if (found != numbers.end()) return static_cast<std::uint64_t>(found->second);
            // A string such as "2" that names no value but reads as a number goes on to
            // ReadLowBits; other unknown strings are refused.
            if (!lua_isnumber(L, -1)) ThrowWrongType(L, -1, field.typeName);
        }
        return ReadLowBits(L, -1);
    }

    lua_State* L;
    const Schema& schema_;
};

// As C writes them: \n, \" and the like, and other bytes as three octal digits.
std::string Unescape(std::string_view text) {
    constexpr std::string_view letters = "nrt", meant = "\n\r\t";
    std::string bytes;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // The ++i steps over the backslash. One at the very end has nothing behind it and is kept
        // as it is.
        if (text[i] != '\\' || ++i == text.size()) {
            bytes += text[i < text.size() ? i : i - 1];
        } else if (text[i] >= '0' && text[i] <= '3' && i + 2 < text.size()) {
            // The digits 101 give 1 * 64 + 0 * 8 + 1 = 65, an A. A first digit of at most 3 keeps
            // the sum within a byte: 377 gives 255.
            bytes += static_cast<char>((text[i] - '0') * 64 + (text[i + 1] - '0') * 8 + text[i + 2] - '0');
            i += 2;
        } else {
            // The two strings match by place, n to a newline and so on. A character not among the
            // letters stands for itself, as a quote or a backslash does.
            auto letter = letters.find(text[i]);
            bytes += letter == letters.npos ? text[i] : meant[letter];
        }
    }
    return bytes;
}

class Decoder {
public:
    Decoder(lua_State* L, const Schema& schema) : L(L), schema_(schema) {}

    // Into the table on top of the stack. What comes twice counts as one message in two pieces.
    void Decode(const Message& message, std::string_view bytes, int depth = 0) {
        Reader reader(bytes);
        if (depth == deepest) reader.Refuse();
        luaL_checkstack(L, 10, "the message is too deep");
        while (reader.Next()) {
            auto place = message.fields.find(reader.number);
            bool known = place != message.fields.end();
            // A known field is taken in its own wire form. A repeated one is also taken packed,
            // whatever the schema says, by reading values until the piece ends. Everything else is
            // skipped, so a message with fields the schema lacks can still be read.
            if (known && reader.wire == place->second.WireType())
                Read(reader, place->second, depth);
            else if (known && place->second.repeated && reader.wire == Wire::Bytes)
                for (Reader packed(reader.Bytes()); !packed.AtEnd();) Read(packed, place->second, depth);
            else
                reader.Skip();
        }
        // Only after the last byte is it known what was left out. Such a field gets its preset or
        // zero, and a repeated one an empty table, so scripts can loop over it without a check for
        // nil.
        for (const auto& [number, field] : message.fields)
            if (field.alwaysThere || field.repeated || field.preset) FillIn(field);
    }

private:
    void Read(Reader& reader, const Field& field, int depth) {
        if (!field.repeated) {
            PushValue(reader, field, depth);
            lua_setfield(L, -2, field.name.c_str());
            return;
        }
        PushTable(field);
        if (field.kind == Kind::Message && schema_.Find(field.typeName).isMapEntry) {
            lua_newtable(L);
            Decode(schema_.Find(field.typeName), reader.Bytes(), depth + 1);
            lua_getfield(L, -1, "key");
            lua_getfield(L, -2, "value");
            // The entry's own table only carries the pair over. With entry, key and value on the
            // stack, the map's table is at -4. If a key comes twice, the later entry wins.
            lua_rawset(L, -4);
            lua_pop(L, 2);
        } else {
            PushValue(reader, field, depth);
            // The new value goes behind the last one, so a list in a table that the script passed
            // in is continued, not replaced.
            lua_rawseti(L, -2, static_cast<int>(lua_objlen(L, -2)) + 1);
            lua_pop(L, 1);
        }
    }

    // The table that lies in that field of the one on top of the stack.
    void PushTable(const Field& field) {
        lua_getfield(L, -1, field.name.c_str());
        if (lua_istable(L, -1)) return;
        lua_pop(L, 1);
        lua_newtable(L);
        lua_pushvalue(L, -1);
        lua_setfield(L, -3, field.name.c_str());
    }

    void FillIn(const Field& field) {
        if (field.repeated) {
            PushTable(field);
            lua_pop(L, 1);
            return;
        }
        lua_getfield(L, -1, field.name.c_str());
        // False and 0 are not nil, so what was read, or lay in the script's table before, stays.
        bool missing = lua_isnil(L, -1);
        lua_pop(L, 1);
        if (!missing) return;
        if (field.preset) {
            PushPreset(field.kind, *field.preset);
        } else {
            // Eight zero bytes serve numbers and strings alike: a fixed number takes 4 or 8 of
            // them, and a varint or a length reads a single 0. The size is given because the text
            // would otherwise end at its first zero byte.
            Reader zero(std::string_view("\0\0\0\0\0\0\0\0", 8));
            PushValue(zero, field, 0);
        }
        lua_setfield(L, -2, field.name.c_str());
    }

    void PushPreset(Kind kind, const std::string& text) {
        switch (kind) {
            case Kind::String:
            case Kind::Enum:
                return Push(L, text);
            case Kind::Bytes:
                // Descriptors hold the preset of a bytes field escaped, but that of a string field
                // as it is.
                return Push(L, Unescape(text));
            case Kind::Bool:
                return Push(L, text == "true");
            case Kind::Uint64:
            case Kind::Fixed64:
                // Parsed as an integer, since a double holds every whole number only up to 2 to
                // the 53rd.
                return PushExact(L, Engine::ParseNumber<std::uint64_t>(text).value_or(0));
            case Kind::Int64:
            case Kind::Sint64:
            case Kind::Sfixed64:
                return PushExact(L, Engine::ParseNumber<std::int64_t>(text).value_or(0));
            default:
                return Push(L, Engine::ParseNumber<double>(text).value_or(0));
        }
    }

    void PushValue(Reader& reader, const Field& field, int depth) {
        switch (field.kind) {
            case Kind::Double:
                return Push(L, std::bit_cast<double>(reader.Fixed(8)));
            case Kind::Float:
                return Push(L, std::bit_cast<float>(static_cast<std::uint32_t>(reader.Fixed(4))));
            case Kind::Int64:
                return PushExact(L, static_cast<std::int64_t>(reader.Varint()));
            case Kind::Int32:
                // The cast keeps the low 32 bits. A negative int32 is sent as a 64-bit varint, so
                // the ten bytes of -1 give -1 again.
                return Push(L, static_cast<std::int32_t>(reader.Varint()));
            case Kind::Uint64:
                return PushExact(L, reader.Varint());
            case Kind::Uint32:
                return Push(L, static_cast<std::uint32_t>(reader.Varint()));
            case Kind::Sint64:
                return PushExact(L, static_cast<std::int64_t>(Unzigzag(reader.Varint())));
            case Kind::Sint32:
                return Push(L, static_cast<std::int32_t>(Unzigzag(reader.Varint())));
            case Kind::Fixed64:
                return PushExact(L, reader.Fixed(8));
            case Kind::Sfixed64:
                return PushExact(L, static_cast<std::int64_t>(reader.Fixed(8)));
            case Kind::Fixed32:
                return Push(L, static_cast<std::uint32_t>(reader.Fixed(4)));
            case Kind::Sfixed32:
                return Push(L, static_cast<std::int32_t>(reader.Fixed(4)));
            case Kind::Bool:
                return Push(L, reader.Varint() != 0);
            case Kind::Enum: {
                int number = static_cast<int>(reader.Varint());
                const auto& names = schema_.FindEnum(field.typeName).names;
                auto name = names.find(number);
                // A number that the schema has no name for reaches the script as a number, which
                // the encoder takes back.
                return name == names.end() ? Push(L, number) : Push(L, name->second);
            }
            case Kind::String:
            case Kind::Bytes:
                return Push(L, reader.Bytes());
            case Kind::Message:
                // In a list, each message is a new element. Elsewhere PushTable gives the table
                // already there, so that a second piece of the message is added to the first.
                if (field.repeated)
                    lua_newtable(L);
                else
                    PushTable(field);
                return Decode(schema_.Find(field.typeName), reader.Bytes(), depth + 1);
            case Kind::Group:
                reader.Refuse();
        }
    }

    lua_State* L;
    const Schema& schema_;
};

// What a state has loaded lies beside its functions.
Schema& SchemaOf(lua_State* L) { return Value<Schema>::Read(L, lua_upvalueindex(1)); }

// Gives whether the descriptors are whole, and where they end or are damaged.
int Load(lua_State* L) {
    auto bytes = Value<std::string_view>::Read(L, 1);
    const char* end = bytes.data() + bytes.size();
    bool whole = true;
    try {
        SchemaOf(L).Load(bytes);
    } catch (const DamagedError& error) {
        end = error.place;
        whole = false;
    }
    Push(L, whole);
    // Places count from 1, as in Lua strings: ten whole bytes give true and 11, and damage at the
    // fifth byte gives false and 5.
    Push(L, static_cast<double>(end - bytes.data()) + 1);
    return 2;
}

int Encode(lua_State* L) {
    const Message& message = SchemaOf(L).Find(Value<std::string_view>::Read(L, 1));
    // Brings the table to the top and drops further arguments; a missing table becomes nil, which
    // the Encoder refuses.
    lua_settop(L, 2);
    Push(L, Encoder(L, SchemaOf(L)).Encode(message));
    return 1;
}

int Decode(lua_State* L) {
    const Message& message = SchemaOf(L).Find(Value<std::string_view>::Read(L, 1));
    auto bytes = Value<std::string_view>::Read(L, 2);
    if (lua_isnoneornil(L, 3))
        lua_newtable(L);
    else if (lua_istable(L, 3))
        lua_settop(L, 3);
    else
        ThrowWrongType(L, 3, "table");
    Decoder(L, SchemaOf(L)).Decode(message, bytes);
    return 1;
}

int Enum(lua_State* L) {
    const EnumNames& values = SchemaOf(L).FindEnum(Value<std::string_view>::Read(L, 1));
    if (lua_type(L, 2) == LUA_TSTRING) {
        auto number = values.numbers.find(Value<std::string_view>::Read(L, 2));
        if (number != values.numbers.end()) return Push(L, number->second), 1;
    } else {
        auto name = values.names.find(static_cast<int>(ReadLowBits(L, 2)));
        if (name != values.names.end()) return Push(L, name->second), 1;
    }
    // An unknown name or number gives no result at all, which a script sees as nil.
    return 0;
}

}  // namespace

int Open(lua_State* L) {
    static constexpr luaL_Reg functions[] = {{"load", Guarded<Load>},
                                             {"encode", Guarded<Encode>},
                                             {"decode", Guarded<Decode>},
                                             {"enum", Guarded<Enum>},
                                             {nullptr, nullptr}};
    luaL_register(L, "pb", singleValues);
    // This Schema becomes the one upvalue that the functions registered next share. luaL_openlib
    // takes it off the stack again, which leaves the pb table on top as the result. The
    // singleValues are registered before it and do not get it.
    Push(L, Schema());
    luaL_openlib(L, nullptr, functions, 1);
    return 1;
}

}  // namespace Lua::Pb
