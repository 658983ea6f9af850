#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The fields of a packet. docs/wire.md tells how each kind lies on the wire.
namespace PNet {

class PacketWriter {
public:
    // Widths are 1, 2, 4 and 8 bytes. Any other adds nothing, gives false and spoils the packet.
    bool PacketAddI(std::int64_t value, int len);
    // Both fill exactly len bytes. A text that is too long ends at a whole character.
    void PacketAddS(std::string_view text, int len);
    void PacketAddBinaryS(std::string_view data, int len);

    std::string bytes;
    bool spoiled = false;  // A field is missing.
};

// A read that goes beyond the packet's end gives nothing, and so does every later one.
class PacketReader {
public:
    PacketReader() = default;
    explicit PacketReader(std::string_view packet) : rest_(packet) {}

    // One and two bytes are unsigned, four and eight signed.
    std::int64_t UnpackInt(int len);
    std::string UnpackString(int len);        // Without the zeros that filled the field up.
    std::string UnpackBinaryString(int len);  // With them.
    std::string UnpackSL(int lenSize);        // After its count of bytes.
    std::optional<std::string_view> Unpack(int len);

    bool Overrun() const { return overrun_; }
    std::string_view Rest() const { return rest_; }

private:
    std::string_view rest_;
    bool overrun_ = false;
};

std::string_view WithoutPadding(std::string_view field);

}  // namespace PNet
