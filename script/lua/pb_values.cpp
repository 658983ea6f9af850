/*
 * Gives scripts functions that encode and decode one protocol buffer value at a time, listed in
 * singleValues. Encoders take a function first and hand it the finished bytes through Written.
 * Varint and tag decoders return a value and the position after it, so that a script can go on
 * from there, while struct_unpack returns the value alone.
 */
#include "script/lua/pb_values.h"

#include "script/lua/growing_text.h"
#include "script/lua/pb_wire.h"
#include "script/lua/value.h"

// `position` is the number of bytes before a value. What encodes gets a function, which it calls with the
// bytes.
namespace Lua::Pb {
namespace {

// Calls the script's function when no C++ object is left, for it may end with an error.
template <int (*encode)(lua_State*)>
int Written(lua_State* L) {
    // Leaves the bytes on top of the stack. The script's function, argument 1, is then put beneath
    // them for the call, so an encoder must push exactly one value and read its own arguments from
    // 2 on.
    Guarded<encode>(L);
    lua_pushvalue(L, 1);
    lua_insert(L, -2);
    lua_call(L, 1, 0);
    return 0;
}

int EncodeVarint(lua_State* L) {
    Writer writer;
    writer.Varint(ReadLowBits(L, 2));
    Push(L, writer.bytes);
    return 1;
}

std::string_view ReadBytes(lua_State* L, int at) {
    auto bytes = Value<std::string_view>::Read(L, at);
    std::uint64_t position = ReadLowBits(L, at + 1);
    // A position equal to the size passes and gives empty bytes, which the Reader then refuses
    // when a value is read.
    if (position > bytes.size()) throw Engine::ArgumentError("position is out of the data");
    return bytes.substr(position);
}

// Counts from the start of argument 1, not from the position given: with 10 bytes, position 3 and
// a varint of 2 bytes, 5 are left and the end is 5. The 2 results are the value pushed before and
// this end.
int PushEnd(lua_State* L, const Reader& reader) {
    Push(L, static_cast<double>(Value<std::string_view>::Read(L, 1).size() - reader.Left()));
    return 2;
}

// T decides the sign: 64 set bits are -1 as std::int64_t and the largest number as std::uint64_t.
template <class T>
int DecodeVarint(lua_State* L) {
    Reader reader(ReadBytes(L, 1));
    PushExact(L, static_cast<T>(reader.Varint()));
    return PushEnd(L, reader);
}

// Returns the tag's raw bytes, not its number; the varint is read just to find its end. Field 16
// with a varint has the key 128, thus the two bytes 80 01 in hex.
int ReadTag(lua_State* L) {
    auto bytes = ReadBytes(L, 1);
    Reader reader(bytes);
    reader.Varint();
    Push(L, bytes.substr(0, bytes.size() - reader.Left()));
    return PushEnd(L, reader);
}

[[noreturn]] void RefuseKind() { throw Engine::ArgumentError("unknown kind of number"); }

// The kind is a character's code, 105 for 'i'. Signed and unsigned share a case, since their low
// bits are the same.
int StructPack(lua_State* L) {
    Writer writer;
    switch (ReadLowBits(L, 2)) {
        case 'i':
        case 'I':
            writer.Fixed(ReadLowBits(L, 3), 4);
            break;
        case 'q':
        case 'Q':
            writer.Fixed(ReadLowBits(L, 3), 8);
            break;
        case 'f':
            // Rounded to a float first, as the 4 bytes are those of a float, not half of a double.
            writer.Fixed(std::bit_cast<std::uint32_t>(static_cast<float>(ReadAnyNumber(L, 3))), 4);
            break;
        case 'd':
            writer.Fixed(std::bit_cast<std::uint64_t>(ReadAnyNumber(L, 3)), 8);
            break;
        default:
            RefuseKind();
    }
    Push(L, writer.bytes);
    return 1;
}

// Here the kind comes first and the data second, so PushEnd, which measures argument 1, doesn't
// fit.
int StructUnpack(lua_State* L) {
    Reader reader(ReadBytes(L, 2));
    switch (ReadLowBits(L, 1)) {
        case 'i':
            Push(L, static_cast<std::int32_t>(reader.Fixed(4)));
            break;
        case 'I':
            Push(L, static_cast<std::uint32_t>(reader.Fixed(4)));
            break;
        case 'q':
            // A double holds every 32-bit integer but not every 64-bit one, hence PushExact here.
            PushExact(L, static_cast<std::int64_t>(reader.Fixed(8)));
            break;
        case 'Q':
            PushExact(L, reader.Fixed(8));
            break;
        case 'f':
            Push(L, std::bit_cast<float>(static_cast<std::uint32_t>(reader.Fixed(4))));
            break;
        case 'd':
            Push(L, std::bit_cast<double>(reader.Fixed(8)));
            break;
        default:
            RefuseKind();
    }
    return 1;
}

template <auto turn>
int Turn(lua_State* L) {
    PushExact(L, turn(ReadLowBits(L, 1)));
    return 1;
}

// Widens the low 32 bits with their sign first, so -1 gives 1 and the result fits in 32 bits.
std::uint64_t Zigzag32(std::uint64_t value) { return Zigzag(AsSigned32(value)); }
// Bits above the low 32 are dropped before turning: 1 gives -1, and 3 gives -2.
std::int64_t Unzigzag32(std::uint64_t bits) {
    return static_cast<std::int32_t>(Unzigzag(static_cast<std::uint32_t>(bits)));
}
std::int64_t Unzigzag64(std::uint64_t bits) { return static_cast<std::int64_t>(Unzigzag(bits)); }

}  // namespace

// Both varint encoders are one function, since the sign changes no bits; only the decoders differ.
const luaL_Reg singleValues[] = {{"varint_encoder", Written<EncodeVarint>},
                                 {"signed_varint_encoder", Written<EncodeVarint>},
                                 {"varint_decoder", Guarded<DecodeVarint<std::uint64_t>>},
                                 {"signed_varint_decoder", Guarded<DecodeVarint<std::int64_t>>},
                                 {"read_tag", Guarded<ReadTag>},
                                 {"struct_pack", Written<StructPack>},
                                 {"struct_unpack", Guarded<StructUnpack>},
                                 {"zig_zag_encode32", Guarded<Turn<Zigzag32>>},
                                 {"zig_zag_decode32", Guarded<Turn<Unzigzag32>>},
                                 {"zig_zag_encode64", Guarded<Turn<Zigzag>>},
                                 {"zig_zag_decode64", Guarded<Turn<Unzigzag64>>},
                                 {"new_iostring", Guarded<NewGrowingText>},
                                 {nullptr, nullptr}};

}  // namespace Lua::Pb
