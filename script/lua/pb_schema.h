#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "script/lua/pb_wire.h"

namespace Lua::Pb {

// As numbered in descriptors.
enum class Kind {
    Double = 1,
    Float,
    Int64,
    Uint64,
    Int32,
    Fixed64,
    Fixed32,
    Bool,
    String,
    Group,
    Message,
    Bytes,
    Uint32,
    Enum,
    Sfixed32,
    Sfixed64,
    Sint32,
    Sint64,
};

struct Field {
    std::string name, typeName;
    int number = 0;
    Kind kind = Kind::Int32;
    bool repeated = false, packed = false;
    bool alwaysThere = false;           // Its zero isn't written, and a missing one reads as zero.
    std::optional<std::string> preset;  // What a missing one reads as, in the text form of descriptors.

    Wire WireType() const;
};

struct Message {
    std::string name;
    std::map<int, Field> fields;
    bool isMapEntry = false;
};

struct EnumNames {
    std::map<int, std::string> names;
    std::map<std::string, int, std::less<>> numbers;
};

// The messages of compiled descriptor sets, by full name: "shop.Order".
class Schema {
public:
    void Load(std::string_view descriptorSet);
    const Message& Find(std::string_view name) const;
    const EnumNames& FindEnum(std::string_view name) const;

private:
    void LoadFile(std::string_view file);
    void LoadMessage(std::string_view description, const std::string& scope, bool proto3);
    void LoadEnum(std::string_view description, const std::string& scope);

    std::map<std::string, Message, std::less<>> messages_;
    std::map<std::string, EnumNames, std::less<>> enums_;
};

}  // namespace Lua::Pb
