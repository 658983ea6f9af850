#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/files.h"
#include "engine/base/ordered_map.h"
#include "engine/base/text.h"

namespace BKPublic {

// The text of one value exactly as it was read or set, or no text.
struct IniValue {
    std::optional<std::string> Value;

    IniValue() = default;
    IniValue(std::string text) : Value(std::move(text)) {}
    IniValue(const char* text) : Value(text) {}
    IniValue(bool value) : Value(value ? "True" : "False") {}
    IniValue(std::integral auto number) : Value(std::to_string(number)) {}
    IniValue(std::floating_point auto number) : Value(Engine::NumberText(number)) {}

    std::optional<bool> TryConvertBool() const;  // "true" or "false" in any case; nothing for "1" or "yes".
    std::optional<int> TryConvertInt() const;
    std::optional<double> TryConvertDouble() const;
    bool ToBool(bool valueIfInvalid = false) const { return TryConvertBool().value_or(valueIfInvalid); }
    int ToInt(int valueIfInvalid = 0) const { return TryConvertInt().value_or(valueIfInvalid); }
    double ToDouble(double valueIfInvalid = 0) const { return TryConvertDouble().value_or(valueIfInvalid); }

    // Without one pair of outer quotes and without the white space around it, unless told otherwise.
    std::string GetString(bool allowOuterQuotes = true, bool preserveWhitespace = false) const;

    bool operator==(const IniValue&) const = default;
};

// Names of sections and keys are the same in any case; the spelling that came first is written.
struct IniNameHash {
    std::size_t operator()(std::string_view name) const;
};
struct IniNameEqual {
    bool operator()(std::string_view a, std::string_view b) const;
};
template <class Value>
using IniMap = Engine::OrderedMap<std::string, Value, IniNameHash, IniNameEqual>;

class IniSection : public IniMap<IniValue> {
public:
    // The value without text when there is none. Set changes one.
    const IniValue& operator[](const std::string& key) const;
};

// An INI document in memory: read whole, changed by `document["Section"].Set("Key", value)`, and written back
// whole. Asking for a missing section adds an empty one, which isn't written.
class IniFile : public IniMap<IniSection> {
public:
    bool SaveEmptySections = false;

    // Each section that is read replaces the one of that name; the others stay. Throws when the file is
    // missing or can't be read.
    void Load(const Engine::Path& file);
    void LoadText(std::string_view bytes);

    void Save(const Engine::Path& file) const;  // Throws when it fails, and the old file stands.
    std::string ToText() const;
};

}  // namespace BKPublic
