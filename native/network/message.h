#pragma once

#include <optional>
#include <string>

#include "native/network/packet.h"

// A message states its fields once, and that list writes and reads it:
//
//     struct QueuePlace {
//         int place = 0;
//         std::string server;
//         void Wire(auto& io) { io.U16(place); io.Text8(server); }
//     };
//
// A packet is anything that has the operations of PacketWriter or PacketReader. A text or a list that is
// longer than its count can tell spoils the packet, so it is never sent.
namespace PNet {

template <class Packet>
class MessageWriter {
public:
    explicit MessageWriter(Packet& packet) : packet_(packet) {}

    void U8(auto value) { packet_.PacketAddI(static_cast<int>(value), 1); }
    void U16(auto value) { packet_.PacketAddI(static_cast<int>(value), 2); }
    void I32(auto value) { packet_.PacketAddI(static_cast<int>(value), 4); }

    // Fields of a fixed length.
    void Text(const std::string& text, int len) { packet_.PacketAddS(text, len); }
    void Bytes(const std::string& bytes, int len) { packet_.PacketAddBinaryS(bytes, len); }

    // A count of 1, 2 or 4 bytes, then the text.
    void Text8(const std::string& text) { Counted(text, 1); }
    void Text16(const std::string& text) { Counted(text, 2); }
    void Text32(const std::string& text) { Counted(text, 4); }
    // The same for what isn't a text by itself, like a piece of one.
    void Bytes16(const std::string& bytes) { Counted(bytes, 2); }

    // A text without a count, which ends with a zero.
    void EndedText(const std::string& text) {
        packet_.PacketAddBinaryS(text, static_cast<int>(text.size()) + 1);
    }
    // The last field, which may be missing.
    void LastText16(const std::optional<std::string>& text) {
        if (text) Text16(*text);
    }
    // The last field, without a count.
    void Rest(const std::string& bytes) {
        if (!bytes.empty()) packet_.PacketAddBinaryS(bytes, static_cast<int>(bytes.size()));
    }

    // How many items of a list follow.
    void Count8(const auto& list) { Count(list.size(), 1); }

private:
    void Counted(const std::string& bytes, int width) {
        Count(bytes.size(), width);
        if (!bytes.empty()) packet_.PacketAddBinaryS(bytes, static_cast<int>(bytes.size()));
    }
    // No field is 0 bytes wide, and one that can't be added spoils the packet.
    void Count(std::size_t count, int width) {
        packet_.PacketAddI(static_cast<int>(count), count >> 8 * width == 0 ? width : 0);
    }

    Packet& packet_;
};

template <class Packet>
class MessageReader {
public:
    explicit MessageReader(Packet& packet) : packet_(packet) {}

    void U8(auto& value) { Int(value, 1); }
    void U16(auto& value) { Int(value, 2); }
    void I32(auto& value) { Int(value, 4); }

    void Text(std::string& text, int len) { text = packet_.UnpackString(len); }
    void Bytes(std::string& bytes, int len) { bytes = packet_.UnpackBinaryString(len); }

    void Text8(std::string& text) { text = packet_.UnpackSL(1); }
    void Text16(std::string& text) { text = packet_.UnpackSL(2); }
    void Text32(std::string& text) { text = packet_.UnpackSL(4); }
    void Bytes16(std::string& bytes) { Bytes(bytes, static_cast<int>(packet_.UnpackInt(2))); }

    void EndedText(std::string& text) {
        text.clear();
        while (int letter = static_cast<int>(packet_.UnpackInt(1))) text += static_cast<char>(letter);
    }
    void LastText16(std::optional<std::string>& text)
        requires requires(Packet& packet) { packet.Rest(); }
    {
        if (!packet_.Rest().empty()) text = packet_.UnpackSL(2);
    }
    void Rest(std::string& bytes)
        requires requires(Packet& packet) { packet.Rest(); }
    {
        Bytes(bytes, static_cast<int>(packet_.Rest().size()));
    }

    void Count8(auto& list) { list.resize(static_cast<std::size_t>(packet_.UnpackInt(1))); }

private:
    template <class T>
    void Int(T& value, int width) {
        value = static_cast<T>(packet_.UnpackInt(width));
    }

    Packet& packet_;
};

template <class Packet, class Message>
void Write(Packet& packet, Message message) {
    MessageWriter<Packet> io(packet);
    message.Wire(io);
}

template <class Message, class Packet>
Message Read(Packet& packet) {
    Message message;
    MessageReader<Packet> io(packet);
    message.Wire(io);
    return message;
}

}  // namespace PNet
