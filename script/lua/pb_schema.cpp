/*
 * Turns the bytes of compiled descriptor sets into tables of messages and enums, found by full
 * name. Load walks the files of a set, LoadFile and LoadMessage collect nested descriptions and
 * then build names from the outside in, and ReadField settles how a field is written. Both lookups
 * drop a leading dot, so ".shop.Order" finds "shop.Order". Views into the input are used only
 * during loading; what stays is copied into strings.
 */
#include "script/lua/pb_schema.h"

namespace Lua::Pb {
namespace {

// Full names may begin with a dot.
std::string_view WithoutDot(std::string_view name) { return name.substr(name.starts_with('.')); }

// The numbers are those of the descriptors' own fields.
Field ReadField(std::string_view description, bool proto3) {
    Field field;
    // Empty until the option is seen, so that an explicit false differs from no option at all.
    std::optional<bool> packed;
    bool inChoice = false, optional = false;
    Reader reader(description);
    while (reader.Next()) {
        switch (reader.number) {
            case 1:
                field.name = reader.Bytes();
                break;
            case 3:
                field.number = static_cast<int>(reader.Varint());
                break;
            case 4:
                // Label 3 means repeated; optional and required are treated alike.
                field.repeated = reader.Varint() == 3;
                break;
            case 5:
                field.kind = static_cast<Kind>(reader.Varint());
                break;
            case 6:
                field.typeName = WithoutDot(reader.Bytes());
                break;
            case 7:
                field.preset = reader.Bytes();
                break;
            case 8:
                for (Reader options(reader.Bytes()); options.Next();)
                    if (options.number == 2)
                        packed = options.Varint() != 0;
                    else
                        options.Skip();
                break;
            case 9:
                // Being in a oneof is what counts, not in which one, so the index is dropped.
                reader.Skip();
                inChoice = true;
                break;
            case 17:
                optional = reader.Varint() != 0;
                break;
            default:
                reader.Skip();
        }
    }
    // The cast above accepts any number, so the range is checked here, before WireType switches on
    // it.
    if (field.kind < Kind::Double || field.kind > Kind::Sint64) reader.Refuse();
    // A repeated int32 without the option is packed in proto3 and not in proto2, and
    // [packed=false] turns it off in both. Strings, bytes and messages need a length each, so they
    // can't be packed.
    field.packed = field.repeated && field.WireType() != Wire::Bytes && packed.value_or(proto3);
    // Messages, oneof members and fields marked optional can be told apart when missing, so zero
    // mustn't stand for them.
    field.alwaysThere = proto3 && !field.repeated && !inChoice && !optional && field.kind != Kind::Message;
    return field;
}

// Serves both tables. The maps compare with std::less<>, so a view is looked up without making a
// string. The result refers into the map, and an unknown name throws instead of giving an empty
// entry.
template <class Map>
const auto& FindIn(const Map& map, std::string_view name) {
    auto found = map.find(WithoutDot(name));
    if (found == map.end()) throw Engine::ArgumentError("the type " + std::string(name) + " was not loaded");
    return found->second;
}

}  // namespace

// The form of a single element, even if the field is packed. The default covers Bool, Enum and the
// integers of variable length.
Wire Field::WireType() const {
    switch (kind) {
        case Kind::Double:
        case Kind::Fixed64:
        case Kind::Sfixed64:
            return Wire::Fixed64;
        case Kind::Float:
        case Kind::Fixed32:
        case Kind::Sfixed32:
            return Wire::Fixed32;
        case Kind::String:
        case Kind::Bytes:
        case Kind::Message:
            return Wire::Bytes;
        case Kind::Group:
            return Wire::GroupStart;
        default:
            return Wire::Varint;
    }
}

void Schema::Load(std::string_view descriptorSet) {
    Schema loaded;  // A damaged set adds nothing.
    for (Reader reader(descriptorSet); reader.Next();)
        if (reader.number == 1)
            loaded.LoadFile(reader.Bytes());
        else
            reader.Skip();
    // A name loaded before is replaced in place: a reference from Find stays valid and shows the
    // new message, but references to its old fields don't survive.
    for (auto& [name, message] : loaded.messages_) messages_.insert_or_assign(name, std::move(message));
    for (auto& [name, names] : loaded.enums_) enums_.insert_or_assign(name, std::move(names));
}

// Messages and enums are only collected in the loop, because their names need the package and
// their fields need the syntax, and fields may come in any order. Package "shop" gives the scope
// "shop.", and no package gives an empty one.
void Schema::LoadFile(std::string_view file) {
    std::string package;
    std::vector<std::string_view> messages, enums;
    bool proto3 = false;
    for (Reader reader(file); reader.Next();) {
        if (reader.number == 2)
            package = std::string(reader.Bytes()) + '.';
        else if (reader.number == 4)
            messages.push_back(reader.Bytes());
        else if (reader.number == 5)
            enums.push_back(reader.Bytes());
        else if (reader.number == 12)
            proto3 = reader.Bytes() == "proto3";
        else
            reader.Skip();
    }
    for (auto message : messages) LoadMessage(message, package, proto3);
    for (auto names : enums) LoadEnum(names, package);
}

void Schema::LoadMessage(std::string_view description, const std::string& scope, bool proto3) {
    Message message;
    std::vector<std::string_view> messages, enums;
    for (Reader reader(description); reader.Next();) {
        if (reader.number == 1) {
            message.name = scope + std::string(reader.Bytes());
        } else if (reader.number == 2) {
            Field field = ReadField(reader.Bytes(), proto3);
            // If a number occurs twice, the first field is kept.
            message.fields.emplace(field.number, std::move(field));
        } else if (reader.number == 3) {
            messages.push_back(reader.Bytes());
        } else if (reader.number == 4) {
            enums.push_back(reader.Bytes());
        } else if (reader.number == 7) {
            for (Reader options(reader.Bytes()); options.Next();)
                if (options.number == 7)
                    message.isMapEntry = options.Varint() != 0;
                else
                    options.Skip();
        } else {
            reader.Skip();
        }
    }
    // The inner ones wait until the name is known, and come before the line that moves the
    // message, and its name, away. Inside "shop.Order" the scope is "shop.Order.".
    for (auto inner : messages) LoadMessage(inner, message.name + '.', proto3);
    for (auto names : enums) LoadEnum(names, message.name + '.');
    messages_.insert_or_assign(message.name, std::move(message));
}

void Schema::LoadEnum(std::string_view description, const std::string& scope) {
    std::string enumName;
    EnumNames values;
    for (Reader reader(description); reader.Next();) {
        if (reader.number == 1) {
            enumName = scope + std::string(reader.Bytes());
        } else if (reader.number == 2) {
            std::string name;
            int number = 0;
            // A negative number travels as 64 bits, and the cast keeps the low 32: all ones become
            // -1.
            for (Reader value(reader.Bytes()); value.Next();)
                if (value.number == 1)
                    name = value.Bytes();
                else if (value.number == 2)
                    number = static_cast<int>(value.Varint());
                else
                    value.Skip();
            // Aliases share a number. With A = 1 and B = 1, both names give 1, but 1 gives A,
            // since emplace keeps the first.
            values.names.emplace(number, name);
            values.numbers.emplace(name, number);
        } else {
            reader.Skip();
        }
    }
    enums_.insert_or_assign(enumName, std::move(values));
}

const Message& Schema::Find(std::string_view name) const { return FindIn(messages_, name); }
const EnumNames& Schema::FindEnum(std::string_view name) const { return FindIn(enums_, name); }

}  // namespace Lua::Pb
