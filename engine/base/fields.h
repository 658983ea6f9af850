/*
 * Turns C++ values into JSON and back, choosing a branch from the value's type at compile time.
 * ReadValue and WriteValue deal with basic types and containers themselves, visit a class through
 * its Fields method with a FieldReader or FieldWriter, and leave the remaining types to a
 * FieldValue specialisation. Both call themselves for nested values, and reading passes the same
 * FieldRules down. A value that doesn't fit throws a FieldError without a place, and the callers
 * around it add theirs as it passes.
 */
#pragma once

#include <algorithm>
#include <array>
#include <limits>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/asset.h"
#include "engine/base/enum_names.h"
#include "engine/base/json.h"
#include "engine/base/type_name.h"
#include "engine/base/vector.h"

// A class states its public fields once:
//
//     struct Gift {
//         int count = 1;
//         std::string note;
//         void Fields(auto& io) { io("count", count); io("note", note); }
//     };
//
// and that one list reads and writes JSON, fills components from templates and copies them.
namespace Engine {

template <class T, class Io>
concept HasFields = requires(T& object, Io& io) { object.Fields(io); };

// Finds what a reference in a data file means. `fits` tells whether a candidate is of the class that the
// field wants. Both throw a FieldError when there is none.
class ReferenceSource {
public:
    using Fits = bool (*)(Object&);
    virtual ~ReferenceSource() = default;
    virtual Object& FindAsset(const std::string& name, std::string_view wantedClass, Fits fits) = 0;
    virtual Object& FindNode(const std::string& path, std::string_view wantedClass, Fits fits) = 0;
};

// A value that doesn't fit its field. `place` grows on the way out: "children[2].color".
class FieldError : public ArgumentError {
public:
    FieldError(const std::string& place, const std::string& reason);
    FieldError Inside(std::string_view outer) const;

private:
    std::string place_, reason_;
};

enum class UnknownFields { Ignore, Refuse };

struct FieldRules {
    UnknownFields unknown = UnknownFields::Ignore;
    ReferenceSource* references = nullptr;
};

template <class T>
void ReadValue(const Json& from, T& to, const FieldRules& rules = {});
template <class T>
Json WriteValue(const T& value);

// Visits the field list and takes each field that the object has; the others keep their value.
class FieldReader {
public:
    FieldReader(const Json& from, const FieldRules& rules) : from_(from), rules_(rules) {}

    // Turns the typed field into a plain pointer and the matching Into<T>, so that the lookup and
    // the error handling in Read exist once and not per type.
    template <class T>
    void operator()(std::string_view name, T& field) {
        Read(name, &field, Into<T>);
    }

    // The same for a field of any type, with the function that reads one.
    using ReadInto = void (*)(const Json&, void* field, const FieldRules&);
    template <class T>
    static void Into(const Json& from, void* field, const FieldRules& rules) {
        ReadValue(from, *static_cast<T*>(field), rules);
    }
    // An absent name leaves the field alone, but a present null goes to `read`: it empties a list
    // or an optional and is refused for a number.
    void Read(std::string_view name, void* field, ReadInto read);

    // Call it after the whole field list was visited, since a name counts as known only once Read
    // has seen it.
    void RefuseUnknown() const;

private:
    const Json& from_;
    const FieldRules& rules_;
    // Views, not copies: the names must live as long as the reader, as string literals do. Stays
    // empty while unknown fields are ignored.
    std::set<std::string_view> known_;
};

class FieldWriter {
public:
    template <class T>
    void operator()(std::string_view name, T& field) {
        members.emplace_back(std::string(name), WriteValue(field));
    }
    Json::Object members;
};

// How one kind of value is read and written. A new kind is a specialisation.
template <class T>
struct FieldValue;

namespace Detail {

[[noreturn]] void Refuse(const char* wanted);
inline void Expect(bool holds, const char* wanted) {
    if (!holds) Refuse(wanted);
}

// A row of numbers, as positions and colours are written.
template <std::size_t Count>
std::array<float, Count> ReadNumbers(const Json& from) {
    // Anything but an array has no items here, so it fails the size check with the same message as
    // a row of the wrong length.
    const auto& items = from.Items();
    Expect(items.size() == Count && std::ranges::all_of(items, &Json::IsNumber), Count == 2 ? "two numbers"
                                                                                 : Count == 3
                                                                                     ? "three numbers"
                                                                                     : "four numbers");
    std::array<float, Count> numbers;
    for (std::size_t i = 0; i < Count; ++i) numbers[i] = static_cast<float>(items[i].ToNumber());
    return numbers;
}

// These pick the branch for a container by its exact type: a std::map with another key than
// std::string, or a vector with an allocator of its own, matches none of them.
template <class T>
struct IsRow : std::false_type {};
template <class T>
struct IsRow<std::vector<T>> : std::true_type {};
template <class T>
struct IsNamedRow : std::false_type {};
template <class T>
struct IsNamedRow<std::map<std::string, T>> : std::true_type {};
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};

}  // namespace Detail

template <>
struct FieldValue<Vector2> {
    static void Read(const Json& from, Vector2& to) {
        auto [x, y] = Detail::ReadNumbers<2>(from);
        to = {x, y};
    }
    static Json Write(const Vector2& v) { return Json::Array{v.x, v.y}; }
};

template <>
struct FieldValue<Vector3> {
    static void Read(const Json& from, Vector3& to) {
        auto [x, y, z] = Detail::ReadNumbers<3>(from);
        to = {x, y, z};
    }
    static Json Write(const Vector3& v) { return Json::Array{v.x, v.y, v.z}; }
};

template <>
struct FieldValue<Vector4> {
    static void Read(const Json& from, Vector4& to) {
        auto [x, y, z, w] = Detail::ReadNumbers<4>(from);
        to = {x, y, z, w};
    }
    static Json Write(const Vector4& v) { return Json::Array{v.x, v.y, v.z, v.w}; }
};

template <>
struct FieldValue<Rect> {
    static void Read(const Json& from, Rect& to) {
        auto [x, y, width, height] = Detail::ReadNumbers<4>(from);
        to = {x, y, width, height};
    }
    static Json Write(const Rect& r) { return Json::Array{r.x, r.y, r.width, r.height}; }
};

template <>
struct FieldValue<Border> {
    static void Read(const Json& from, Border& to) {
        auto [left, bottom, right, top] = Detail::ReadNumbers<4>(from);
        to = {left, bottom, right, top};
    }
    static Json Write(const Border& b) { return Json::Array{b.left, b.bottom, b.right, b.top}; }
};

// A text that ColorFromText reads, "#ff8800" say, or four numbers from 0 to 1.
template <>
struct FieldValue<Color> {
    static void Read(const Json& from, Color& to);
    static Json Write(const Color& color);
};

// The order of the branches matters: bool has to come before the integral types, which include it.
// When this throws, `to` may already hold part of the new value.
template <class T>
void ReadValue(const Json& from, T& to, const FieldRules& rules) {
    using Detail::Expect;
    if constexpr (std::same_as<T, Json>) {
        to = from;
    } else if constexpr (std::same_as<T, bool>) {
        Expect(from.IsBool(), "true or false");
        to = from.ToBool();
    } else if constexpr (std::integral<T>) {
        // Takes 3 and 3.0 alike, since a whole number may be written with a fraction; 3.5 is
        // refused.
        Expect(from.IsInteger() || (from.IsNumber() && from.ToNumber() == std::trunc(from.ToNumber())),
               "a whole number");
        std::int64_t number = from.ToInteger();
        // 300 for a std::uint8_t is refused here, where the cast alone would make it 44. So is -1
        // for an unsigned type.
        Expect(std::in_range<T>(number), "a smaller number");
        to = static_cast<T>(number);
    } else if constexpr (std::floating_point<T>) {
        Expect(from.IsNumber(), "a number");
        to = static_cast<T>(from.ToNumber());
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (std::is_scoped_enum_v<T>) {
            if (from.IsText()) {  // Files for people say "MiddleLeft" rather than 3.
                // Finds only enumerators with values from 0 to 127, the span that enumNames covers
                // by default; others have to be given as numbers.
                auto named = EnumFromName<T>(from.ToText());
                Expect(named.has_value(), "the name of a choice");
                to = *named;
                return;
            }
        }
        std::underlying_type_t<T> number{};
        ReadValue(from, number, rules);
        to = static_cast<T>(number);
    } else if constexpr (std::same_as<T, std::string>) {
        Expect(from.IsText() || from.IsNull(), "a text");
        to = from.ToText();
    } else if constexpr (Detail::IsOptional<T>::value) {
        // emplace makes a new value first, so fields that the JSON leaves out get T's defaults and
        // not what the optional held before.
        if (from.IsNull())
            to.reset();
        else
            ReadValue(from, to.emplace(), rules);
    } else if constexpr (Detail::IsRow<T>::value) {
        Expect(from.IsArray() || from.IsNull(), "a list");
        to.clear();
        for (const Json& item : from.Items()) {
            typename T::value_type value{};
            try {
                ReadValue(item, value, rules);
            } catch (const FieldError& error) {
                // The items before the failing one are already in `to`, so its size is the failing
                // index: an error in the third item gives "[2]".
                throw error.Inside("[" + std::to_string(to.size()) + "]");
            }
            to.push_back(std::move(value));
        }
    } else if constexpr (Detail::IsNamedRow<T>::value) {
        Expect(from.IsObject() || from.IsNull(), "an object");
        to.clear();
        for (const auto& [name, value] : from.Members()) ReadValue(value, to[name], rules);
    } else if constexpr (Detail::IsRef<T>::value) {
        using Target = typename Detail::IsRef<T>::Target;
        if (from.IsNull()) {
            to = nullptr;
            return;
        }
        Expect(from.IsText(), "the name of a reference");
        Expect(rules.references != nullptr, "no reference here");
        auto fits = [](Object& object) { return dynamic_cast<Target*>(&object) != nullptr; };
        // Target decides where to look: a class derived from Asset is found by name, any other as
        // a node by path. Target must be fully defined here.
        Object& found = std::derived_from<Target, Asset>
                            ? rules.references->FindAsset(from.ToText(), TypeName<Target>(), fits)
                            : rules.references->FindNode(from.ToText(), TypeName<Target>(), fits);
        to = dynamic_cast<Target*>(&found);
    } else if constexpr (HasFields<T, FieldReader>) {
        // Null is refused here, unlike for lists and maps, so an object that may be null belongs
        // in an optional.
        Expect(from.IsObject(), "an object");
        FieldReader reader(from, rules);
        to.Fields(reader);
        reader.RefuseUnknown();
    } else {
        // A type without a specialisation stops the build here, because the general FieldValue is
        // only declared.
        FieldValue<T>::Read(from, to);
    }
}

template <class T>
Json WriteValue(const T& value) {
    // Written by number, which ReadValue takes as well as a name. Asked first because an unscoped
    // enumeration also converts to a number by itself.
    if constexpr (std::is_enum_v<T>) {
        return static_cast<std::int64_t>(value);
    } else if constexpr (std::constructible_from<Json, T>) {
        return Json(value);
    } else if constexpr (Detail::IsOptional<T>::value) {
        return value ? WriteValue(*value) : Json();
    } else if constexpr (Detail::IsRow<T>::value) {
        Json::Array items;
        // A std::vector<bool> may hand out proxies instead of its items; the cast makes a real
        // bool of them, for which WriteValue has a branch.
        for (const auto& item : value)
            items.push_back(WriteValue(static_cast<const typename T::value_type&>(item)));
        return items;
    } else if constexpr (Detail::IsNamedRow<T>::value) {
        Json::Object members;
        for (const auto& [name, member] : value) members.emplace_back(name, WriteValue(member));
        return members;
    } else if constexpr (HasFields<T, FieldWriter>) {
        FieldWriter writer;
        const_cast<T&>(value).Fields(writer);  // The list only reads here.
        return std::move(writer.members);
    } else {
        return FieldValue<T>::Write(value);
    }
}

// Reads a whole object from JSON text; an error names the place.
template <class T>
T ReadJson(std::string_view text, const FieldRules& rules = {}) {
    auto json = Json::Parse(text);
    if (!json) throw ArgumentError(json.error());
    // Starts from T's defaults, which remain for each field that the text leaves out.
    T result{};
    ReadValue(*json, result, rules);
    return result;
}

}  // namespace Engine
