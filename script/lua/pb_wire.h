/*
 * Reads and writes the wire format of protocol buffers. A Reader moves through a view without
 * copying: after each Next, the caller must take the value by its wire type or call Skip, or the
 * next key is read from the middle of a value. Damaged input throws a DamagedError. A Writer
 * appends to its own string.
 */
#pragma once

#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/error.h"

// The bytes of a protocol buffer: a row of numbered fields.
namespace Lua::Pb {

class DamagedError : public Engine::ArgumentError {
public:
    explicit DamagedError(const char* place) : ArgumentError("the message is damaged"), place(place) {}
    // Valid only as long as those bytes are.
    const char* place;  // In the bytes that were read.
};

// The order gives the numbers 0 to 5 of the wire format, which Next and Key cast to and from.
enum class Wire { Varint, Fixed64, Bytes, GroupStart, GroupEnd, Fixed32 };

class Reader {
public:
    explicit Reader(std::string_view bytes) : rest_(bytes) {}

    int number = 0;  // Of the current field.
    Wire wire = Wire::Varint;

    bool Next() {
        if (rest_.empty()) return false;
        std::uint64_t key = Varint();
        number = static_cast<int>(key >> 3);
        wire = static_cast<Wire>(key & 7);
        // Key 0x12 is field 2 with Bytes. Field 0, keys over 32 bits and a group's end without a
        // start are refused.
        if (key >> 3 == 0 || key >> 32 || wire > Wire::Fixed32 || wire == Wire::GroupEnd) Refuse();
        return true;
    }
    bool AtEnd() const { return rest_.empty(); }
    std::size_t Left() const { return rest_.size(); }

    std::uint64_t Varint() {
        std::uint64_t value = 0;
        // Seven bits a byte, lowest first: AC 02 in hex is 44 + (2 << 7) = 300. Ten bytes are the
        // most; of the tenth only the lowest bit fits.
        for (int shift = 0; shift < 70; shift += 7) {
            auto byte = static_cast<std::uint8_t>(Take(1)[0]);
            value |= static_cast<std::uint64_t>(byte & 0x7f) << shift;
            if (byte < 0x80) return value;
        }
        Refuse();
    }
    std::uint64_t Fixed(int size) {
        std::uint64_t value = 0;
        auto bytes = Take(size);
        // The lowest byte comes first, so the loop runs from the last.
        for (int i = size; i-- > 0;) value = value << 8 | static_cast<std::uint8_t>(bytes[i]);
        return value;
    }
    std::string_view Bytes() { return Take(Varint()); }

    void Skip() {
        switch (wire) {
            case Wire::Varint:
                Varint();
                break;
            case Wire::Fixed64:
                Take(8);
                break;
            case Wire::Fixed32:
                Take(4);
                break;
            case Wire::Bytes:
                Bytes();
                break;
            default:
                Refuse();  // Nobody writes groups any more.
        }
    }

    [[noreturn]] void Refuse() const { throw DamagedError(rest_.data()); }

private:
    std::string_view Take(std::uint64_t size) {
        // Compared in 64 bits before cutting, as remove_prefix mustn't go past the end.
        if (size > rest_.size()) Refuse();
        auto taken = rest_.substr(0, size);
        rest_.remove_prefix(size);
        return taken;
    }

    std::string_view rest_;
};

class Writer {
public:
    std::string bytes;

    void Key(int number, Wire wire) {
        Varint(static_cast<std::uint64_t>(number) << 3 | static_cast<std::uint64_t>(wire));
    }
    void Varint(std::uint64_t value) {
        // The cast keeps the low 8 bits, so 300 becomes AC 02. Zero still takes one byte.
        for (; value >= 0x80; value >>= 7) bytes += static_cast<char>(value | 0x80);
        bytes += static_cast<char>(value);
    }
    void Fixed(std::uint64_t value, int size) {
        for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> 8 * i);
    }
    void Bytes(std::string_view value) {
        Varint(value.size());
        bytes += value;
    }
};

}  // namespace Lua::Pb
