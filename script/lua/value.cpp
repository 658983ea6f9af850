/*
 * Carries 64-bit integers, enum values and byte texts between C++ and Lua. The plain C API has no
 * calls for the runtime's 64-bit integers, so ReadBits and PushBits call functions of a base
 * script and exchange the bits with it through one shared slot. The other integer functions build
 * on these two and differ in whether they clamp, convert or keep the bits. OpenIntegers must have
 * stored the script's table before such an integer is read or pushed.
 */
#include "script/lua/value.h"

#include "engine/base/text.h"
#include "script/lua/libraries.h"
#include "script/lua/list.h"
#include "script/lua/module.h"

namespace Lua {
namespace {

constexpr int cdata = 10;  // The runtime's type number of its own kinds of data, among them 64-bit integers.

// Calls a function of the base script for integers and gives the slot through which it takes or tells the
// number.
std::uint64_t& Integers(lua_State* L, const char* function, int arguments) {
    lua_getfield(L, LUA_REGISTRYINDEX, "integers");
    lua_getfield(L, -1, "slot");
    // The table still holds the slot after the pop, so the address stays good.
    auto* slot = static_cast<std::uint64_t*>(const_cast<void*>(lua_topointer(L, -1)));
    lua_pop(L, 1);
    lua_getfield(L, -1, function);
    lua_replace(L, -2);
    // Puts the function below its arguments, as lua_call needs it: value, function becomes
    // function, value.
    lua_insert(L, -1 - arguments);
    return *slot;
}

void PushBits(lua_State* L, const char* kind, std::uint64_t bits) {
    Integers(L, kind, 0) = bits;
    lua_call(L, 0, 1);
}

// The base script's "read" returns these as numbers, so their order matters.
enum class Sign { None, Signed, Unsigned };

Sign ReadBits(lua_State* L, int at, std::uint64_t& bits) {
    if (lua_type(L, at) != cdata) return Sign::None;
    lua_pushvalue(L, at);
    std::uint64_t& slot = Integers(L, "read", 1);
    lua_call(L, 1, 1);
    auto sign = static_cast<Sign>(lua_tointeger(L, -1));
    lua_pop(L, 1);
    // Copied at once, since the next integer to be read or pushed overwrites the slot.
    bits = slot;
    return sign;
}

}  // namespace

bool IsBytes(lua_State* L, int at) {
    Box* box = BoxAt(L, at);
    return box && box->type == &typeOf<Bytes>;
}

// Nil reads as an empty text. Otherwise the view points into the boxed object and is good only
// while that lives.
std::string_view ReadBytes(lua_State* L, int at) {
    if (lua_isnil(L, at)) return {};
    if (!IsBytes(L, at)) ThrowWrongType(L, at, "string");
    return static_cast<const Bytes*>(BoxAt(L, at)->object)->text;
}

bool IsInteger64(lua_State* L, int at) {
    std::uint64_t bits;
    return ReadBits(L, at, bits) != Sign::None;
}

bool IsSigned64(lua_State* L, int at) {
    std::uint64_t bits;
    return ReadBits(L, at, bits) == Sign::Signed;
}

std::int64_t ReadInteger64(lua_State* L, int at) {
    std::uint64_t bits;
    Sign sign = ReadBits(L, at, bits);
    if (sign == Sign::None) return ToInteger<std::int64_t>(ReadNumber(L, at));
    constexpr std::uint64_t most = std::numeric_limits<std::int64_t>::max();
    // An unsigned number above 2^63 - 1 becomes 2^63 - 1 instead of turning negative.
    return static_cast<std::int64_t>(sign == Sign::Unsigned ? std::min(bits, most) : bits);
}

std::uint64_t ReadUnsigned64(lua_State* L, int at) {
    std::uint64_t bits;
    Sign sign = ReadBits(L, at, bits);
    if (sign == Sign::None) return ToInteger<std::uint64_t>(ReadNumber(L, at));
    // A negative number becomes 0 instead of a huge one.
    return sign == Sign::Signed && static_cast<std::int64_t>(bits) < 0 ? 0 : bits;
}

void PushInteger64(lua_State* L, std::int64_t value) {
    PushBits(L, "signed", static_cast<std::uint64_t>(value));
}
void PushUnsigned64(lua_State* L, std::uint64_t value) { PushBits(L, "unsigned", value); }

void PushExact(lua_State* L, std::int64_t value) {
    // Up to 2^53 a double holds each whole number exactly; beyond that, neighbours would merge.
    constexpr std::int64_t most = std::int64_t{1} << 53;
    if (value >= -most && value <= most)
        lua_pushnumber(L, static_cast<double>(value));
    else
        PushInteger64(L, value);
}

void PushExact(lua_State* L, std::uint64_t value) {
    if (value <= std::numeric_limits<std::int64_t>::max())
        PushExact(L, static_cast<std::int64_t>(value));
    else
        PushUnsigned64(L, value);
}

std::uint64_t ReadLowBits(lua_State* L, int at) {
    if (lua_type(L, at) == cdata)
        return IsSigned64(L, at) ? static_cast<std::uint64_t>(ReadInteger64(L, at)) : ReadUnsigned64(L, at);
    if (lua_type(L, at) == LUA_TSTRING) {
        auto text = Value<std::string_view>::Read(L, at);  // A double holds only 53 bits of it.
        if (auto number = Engine::ParseNumber<std::int64_t>(text)) return static_cast<std::uint64_t>(*number);
        if (auto number = Engine::ParseNumber<std::uint64_t>(text)) return *number;
    }
    double number = ReadAnyNumber(L, at);
    // The way through a signed number keeps the two's complement, so -1 sets all 64 bits. A
    // fraction is cut off.
    if (std::abs(number) < 0x1p63) return static_cast<std::uint64_t>(static_cast<std::int64_t>(number));
    // NaN fails the comparison above and ends here, together with the infinities.
    if (!std::isfinite(number)) return 0;
    // Larger numbers wrap around at 2^64: 2^64 + 4096 gives 4096.
    auto bits = static_cast<std::uint64_t>(std::fmod(std::abs(number), 0x1p64));
    return number < 0 ? -bits : bits;
}

double ReadAnyNumber(lua_State* L, int at) {
    if (lua_isnumber(L, at)) return lua_tonumber(L, at);
    if (lua_type(L, at) != cdata) ThrowWrongType(L, at, "number");
    return IsSigned64(L, at) ? static_cast<double>(ReadInteger64(L, at))
                             : static_cast<double>(ReadUnsigned64(L, at));
}

void OpenIntegers(lua_State* L) {
    RunBaseScript(L, "integers", nullptr);
    lua_setfield(L, LUA_REGISTRYINDEX, "integers");
}

int ReadEnum(lua_State* L, int at, Type& type) {
    Box* box = BoxAt(L, at);
    if (box && box->type == &type) return box->number;
    if (lua_isnil(L, at))
        throw Engine::NullReferenceError(Engine::Format(ErrorText::wrongType, type.ScriptName(), "nil"));
    ThrowWrongType(L, at, type.ScriptName());
}

// Keeps one userdata for each number in the class's "known" table, so equal values are the same
// object and also work as table keys.
void PushEnum(lua_State* L, Type& type, int number) {
    PushMeta(L, type);
    lua_getfield(L, -1, "known");
    lua_rawgeti(L, -1, number);
    if (lua_isnil(L, -1)) {
        lua_pop(L, 1);
        new (lua_newuserdata(L, sizeof(Box))) Box{.type = &type, .number = number};
        lua_pushvalue(L, -3);
        lua_setmetatable(L, -2);
        lua_pushvalue(L, -1);
        lua_rawseti(L, -3, number);
    }
    // Puts the value in the metatable's place, and the pop then removes "known", so that just the
    // value remains.
    lua_replace(L, -3);
    lua_pop(L, 1);
}

}  // namespace Lua
