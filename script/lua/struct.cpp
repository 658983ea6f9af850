/*
 * Gives scripts the library `struct`, which packs values into binary records, unpacks them and
 * tells a record's size. StructFormat walks through the format one item at a time and remembers
 * byte order and alignment, so an option acts only on the items after it. Pack, Unpack and Size
 * each hand it their current offset, from which it works out the padding, and go on until it has
 * no more items. ReadBits and PushBits turn numbers into bits and back, while the loops around
 * them put the bytes in order.
 */
#include <bit>
#include <cctype>

#include "script/lua/extensions.h"
#include "script/lua/value.h"

// Binary records by format letters:
//
//     < > =      little, big or the machine's own byte order from here on
//     !n         align numbers to at most n bytes (8 without n); nothing is aligned before
//     b B h H    signed and unsigned numbers of 1 and 2 bytes
//     i I l L T  of 4 and 8 bytes; i and I take another width: i3
//     f d        float, double
//     s          a text up to its zero byte
//     c          n characters (1 without n); c0 takes the length from the number before it
//     x          a byte without meaning
namespace Lua {
namespace {

[[noreturn]] void Refuse(const std::string& reason) { throw Engine::ArgumentError(reason); }

// Only views the format, so the Lua string must stay on the stack as long as this is used.
class StructFormat {
public:
    explicit StructFormat(std::string_view text) : rest_(text) {}

    // The size is 0 for 's' and 'c0', whose length isn't known from the format.
    struct Item {
        char letter = 0;
        int size = 0;
        std::size_t padding = 0;  // Before it.
    };

    // The next thing that stands in the record at `offset`; nothing at the end.
    std::optional<Item> Next(std::size_t offset) {
        while (!rest_.empty()) {
            Item item{.letter = rest_.front()};
            rest_.remove_prefix(1);
            switch (item.letter) {
                case ' ':
                    continue;
                // Both set little-endian order.
                case '<':
                case '=':
                    big_ = false;
                    continue;
                case '>':
                    big_ = true;
                    continue;
                case '!':
                    alignment_ = Number(8);
                    // Zero has no bit set, so "!0" is refused as well.
                    if (!std::has_single_bit(static_cast<unsigned>(alignment_)))
                        Refuse("alignment is not a power of 2");
                    continue;
                // Single bytes and texts return at once and so skip the padding below.
                case 'x':
                case 'b':
                case 'B':
                    item.size = 1;
                    return item;
                case 's':
                    return item;
                case 'c':
                    item.size = Number(1);
                    return item;
                case 'h':
                case 'H':
                    item.size = 2;
                    break;
                case 'f':
                    item.size = 4;
                    break;
                case 'i':
                case 'I':
                    item.size = Number(4);
                    // PushBits shifts by 64 - 8 * size, which this range keeps between 0 and 56.
                    if (item.size < 1 || item.size > 8) Refuse("a number has 1 to 8 bytes");
                    break;
                case 'l':
                case 'L':
                case 'T':
                case 'd':
                    item.size = 8;
                    break;
                default:
                    Refuse(std::string("invalid format option '") + item.letter + '\'');
            }
            // With "!4" a double at offset 6 has the unit min(8, 4) = 4 and gets (4 - 2) % 4 = 2
            // bytes of padding. At offset 8 the outer remainder turns 4 into 0. Sizes like 3 that
            // are no power of 2 aren't aligned.
            std::size_t unit = std::min(item.size, alignment_);
            if (unit > 1 && std::has_single_bit(unit)) item.padding = (unit - offset % unit) % unit;
            return item;
        }
        return std::nullopt;
    }
    bool Big() const { return big_; }

private:
    int Number(int fallback) {
        if (rest_.empty() || !std::isdigit(static_cast<unsigned char>(rest_.front()))) return fallback;
        int number = 0;
        while (!rest_.empty() && std::isdigit(static_cast<unsigned char>(rest_.front()))) {
            number = number * 10 + (rest_.front() - '0');
            // Checked after each digit, so the next step reaches at most 1,000,000,009 and can't
            // overflow an int.
            if (number > 100'000'000) Refuse("a number in the format is too large");
            rest_.remove_prefix(1);
        }
        return number;
    }

    std::string_view rest_;
    bool big_ = false;
    int alignment_ = 1;
};

bool IsSigned(char letter) { return letter == 'b' || letter == 'h' || letter == 'i' || letter == 'l'; }

std::uint64_t ReadBits(lua_State* L, int at, const StructFormat::Item& item) {
    switch (item.letter) {
        case 'f':
            return std::bit_cast<std::uint32_t>(static_cast<float>(ReadAnyNumber(L, at)));
        case 'd':
            return std::bit_cast<std::uint64_t>(ReadAnyNumber(L, at));
        default:
            return ReadLowBits(L, at);
    }
}

void PushBits(lua_State* L, const StructFormat::Item& item, std::uint64_t bits) {
    // Moving the number's top bit up to bit 63 and back down spreads its sign: for 'h' the bits
    // 0xFFFE go 48 places each way and become -2.
    int unused = 64 - 8 * item.size;
    if (item.letter == 'f')
        Push(L, std::bit_cast<float>(static_cast<std::uint32_t>(bits)));
    else if (item.letter == 'd')
        Push(L, std::bit_cast<double>(bits));
    else if (IsSigned(item.letter))
        PushExact(L, static_cast<std::int64_t>(bits << unused) >> unused);
    else
        PushExact(L, bits);
}

int Pack(lua_State* L) {
    StructFormat format(Value<std::string_view>::Read(L, 1));
    std::string record;
    // Values start at argument 2, and only items that take one move on. Padding is counted from
    // the start of the record.
    for (int at = 2; auto item = format.Next(record.size());) {
        record.append(item->padding, '\0');
        if (item->letter == 'x') {
            record += '\0';
        } else if (item->letter == 's' || item->letter == 'c') {
            auto text = Value<std::string_view>::Read(L, at++);
            // "c3" cuts "hello" to "hel" and refuses "hi", while 's' and "c0" write the whole
            // text.
            auto length = item->letter == 'c' && item->size ? item->size : text.size();
            if (text.size() < length) Refuse("string too short");
            record += text.substr(0, length);
            if (item->letter == 's') record += '\0';
        } else {
            std::uint64_t bits = ReadBits(L, at++, *item);
            // 258 is 0x0102: "<H" writes the bytes 2, 1 and ">H" writes 1, 2. Bits beyond the
            // item's size are dropped, so 'B' turns 300 into 44.
            for (int i = 0; i < item->size; ++i)
                record += static_cast<char>(bits >> 8 * (format.Big() ? item->size - 1 - i : i));
        }
    }
    Push(L, record);
    return 1;
}

// struct.unpack(format, record, first) gives the values and the place behind them.
int Unpack(lua_State* L) {
    StructFormat format(Value<std::string_view>::Read(L, 1));
    auto record = Value<std::string_view>::Read(L, 2);
    double first = lua_isnoneornil(L, 3) ? 1 : ReadAnyNumber(L, 3);
    // Put this way round, the test refuses NaN too. One past the end is allowed: 4 bytes take the
    // places 1 to 5.
    if (!(first >= 1 && first <= static_cast<double>(record.size()) + 1))
        Refuse("position is out of the data");
    auto offset = static_cast<std::size_t>(first) - 1;
    auto take = [&](std::size_t size) {
        // The offset never exceeds the record's size, so the difference can't wrap around, and
        // comparing with it avoids a sum that could.
        if (size > record.size() - offset) Refuse("data string too short");
        offset += size;
        return record.substr(offset - size, size);
    };

    // With exactly three arguments below them, results start at slot 4. Both the 'c0' check and
    // the final count rely on it.
    lua_settop(L, 3);
    while (auto item = format.Next(offset)) {
        // One slot for this item's value and one for the place that is pushed after the loop.
        luaL_checkstack(L, 2, "too many results");
        take(item->padding);
        if (item->letter == 'x') {
            take(1);
        } else if (item->letter == 's') {
            auto length = record.substr(offset).find('\0');
            if (length == record.npos) Refuse("unfinished string in data");
            Push(L, take(length));
            take(1);
        } else if (item->letter == 'c') {
            std::size_t length = item->size;
            if (!length) {
                // The length is the result just before and is taken off the results: "Bc0" on the
                // bytes 3, 'a', 'b', 'c' gives "abc" and the place 5, but not the 3.
                if (lua_gettop(L) == 3 || !lua_isnumber(L, -1)) Refuse("format 'c0' needs a previous size");
                length = ToInteger<std::uint32_t>(lua_tonumber(L, -1));
                lua_pop(L, 1);
            }
            Push(L, take(length));
        } else {
            auto bytes = take(item->size);
            std::uint64_t bits = 0;
            // The most significant byte goes in first, which is the last one in little-endian
            // order.
            for (int i = 0; i < item->size; ++i)
                bits = bits << 8 | static_cast<std::uint8_t>(bytes[format.Big() ? i : item->size - 1 - i]);
            PushBits(L, *item, bits);
        }
    }
    lua_pushnumber(L, static_cast<double>(offset) + 1);
    return lua_gettop(L) - 3;
}

int Size(lua_State* L) {
    StructFormat format(Value<std::string_view>::Read(L, 1));
    std::size_t size = 0;
    while (auto item = format.Next(size)) {
        if (item->letter == 's' || (item->letter == 'c' && !item->size))
            Refuse("variable-size format in size");
        // With "!4bi" the sizes add up to 1, then 3 of padding and 4 more, so 8.
        size += item->padding + item->size;
    }
    lua_pushnumber(L, static_cast<double>(size));
    return 1;
}

}  // namespace

int OpenStruct(lua_State* L) {
    static constexpr luaL_Reg functions[] = {
        {"pack", Guarded<Pack>}, {"unpack", Guarded<Unpack>}, {"size", Guarded<Size>}, {nullptr, nullptr}};
    // Given a name, this also makes the global table, and it leaves the table on the stack as the
    // result.
    luaL_register(L, "struct", functions);
    return 1;
}

}  // namespace Lua
