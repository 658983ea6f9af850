/*
 * Writes integers and padded texts to the end of a string of bytes, and takes them off the front
 * of a view again, with the lowest byte of an integer first. Nothing in the bytes tells what a
 * field is, so a reader has to ask for the same widths in the same order. Each read goes through
 * Unpack, which alone checks against the packet's end.
 */
#include "native/network/packet.h"

#include "engine/base/text.h"

namespace PNet {

bool PacketWriter::PacketAddI(std::int64_t value, int len) {
    if (len != 1 && len != 2 && len != 4 && len != 8) {
        spoiled = true;
        return false;
    }
    for (int i = 0; i < len; ++i) bytes += static_cast<char>(value >> 8 * i);
    return true;
}

void PacketWriter::PacketAddS(std::string_view text, int len) {
    PacketAddBinaryS(Engine::CutBytes(text, static_cast<std::size_t>(std::max(len, 0))), len);
}

void PacketWriter::PacketAddBinaryS(std::string_view data, int len) {
    auto length = static_cast<std::size_t>(std::max(len, 0));
    bytes += data.substr(0, length);
    if (data.size() < length) bytes.append(length - data.size(), '\0');
}

std::int64_t PacketReader::UnpackInt(int len) {
    if (len != 1 && len != 2 && len != 4 && len != 8) return 0;
    auto field = Unpack(len);
    if (!field) return 0;
    std::uint64_t value = 0;
    for (int i = len; i-- > 0;) value = value << 8 | static_cast<unsigned char>((*field)[i]);
    // Four bytes of FF give -1 through the narrower cast, while two bytes of FF stay 65535.
    return len == 4 ? static_cast<std::int32_t>(value) : static_cast<std::int64_t>(value);
}

std::string PacketReader::UnpackString(int len) {
    return std::string(WithoutPadding(Unpack(len).value_or("")));
}

std::string PacketReader::UnpackBinaryString(int len) { return std::string(Unpack(len).value_or("")); }

std::string PacketReader::UnpackSL(int lenSize) {
    return UnpackBinaryString(static_cast<int>(UnpackInt(lenSize)));
}

std::optional<std::string_view> PacketReader::Unpack(int len) {
    if (len < 0) return std::nullopt;
    auto length = static_cast<std::size_t>(len);
    if (length > rest_.size()) {
        overrun_ = true;
        rest_ = {};
    }
    // The emptied rest would still let a read of 0 bytes succeed; the flag refuses that too.
    if (overrun_) return std::nullopt;
    auto field = rest_.substr(0, length);
    rest_.remove_prefix(length);
    return field;
}

std::string_view WithoutPadding(std::string_view field) {
    // For zeros only, the search gives npos, and npos + 1 wraps round to 0: an empty result.
    return field.substr(0, field.find_last_not_of('\0') + 1);
}

}  // namespace PNet
