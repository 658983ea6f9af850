#include "kit/foundation/files/ini_file.h"

#include <algorithm>

namespace BKPublic {

using Engine::Trim;

std::optional<bool> IniValue::TryConvertBool() const {
    std::string text = Engine::ToLower(Trim(Value.value_or("")));
    return text == "true" ? std::optional(true) : text == "false" ? std::optional(false) : std::nullopt;
}

std::optional<int> IniValue::TryConvertInt() const { return Engine::ParseNumber<int>(Value.value_or("")); }

std::optional<double> IniValue::TryConvertDouble() const {
    return Engine::ParseNumber<double>(Value.value_or(""));
}

std::string IniValue::GetString(bool allowOuterQuotes, bool preserveWhitespace) const {
    if (!Value) return "";
    std::string_view text = Trim(*Value);
    if (allowOuterQuotes && text.size() >= 2 && text.front() == '"' && text.back() == '"')
        text = text.substr(1, text.size() - 2);
    else if (preserveWhitespace)
        return *Value;
    return std::string(preserveWhitespace ? text : Trim(text));
}

std::size_t IniNameHash::operator()(std::string_view name) const {
    return std::hash<std::string>()(Engine::ToLower(name));
}

bool IniNameEqual::operator()(std::string_view a, std::string_view b) const {
    return a.size() == b.size() && Engine::ToLower(a) == Engine::ToLower(b);
}

const IniValue& IniSection::operator[](const std::string& key) const {
    static const IniValue none;
    const IniValue* value = Find(key);
    return value ? *value : none;
}

void IniFile::Load(const Engine::Path& file) {
    auto bytes = Engine::ReadFile(file);
    if (!bytes) throw Engine::Error("can't read " + file.string());
    LoadText(*bytes);
}

void IniFile::LoadText(std::string_view bytes) {
    std::string text = Engine::DecodeText(bytes);
    IniSection* section = nullptr;
    for (std::string_view rest = text; !rest.empty();) {
        std::string_view line = rest.substr(0, rest.find_first_of("\r\n"));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        std::string_view trimmed = Trim(line);
        if (trimmed.starts_with('[')) {
            if (auto end = trimmed.find(']'); end != trimmed.npos)
                section = &Set(std::string(Trim(trimmed.substr(1, end - 1))), {});
        } else if (section && !trimmed.starts_with(';')) {
            if (auto equals = line.find('='); equals != line.npos && equals > 0)
                section->Set(std::string(Trim(line.substr(0, equals))), std::string(line.substr(equals + 1)));
        }
    }
}

void IniFile::Save(const Engine::Path& file) const { Engine::ReplaceFile(file, ToText()); }

std::string IniFile::ToText() const {
    std::string text;
    for (const auto& [name, section] : *this) {
        if (section.Count() == 0 && !SaveEmptySections) continue;
        text.append("[").append(Trim(name)).append("]\n");
        for (const auto& [key, value] : section)
            text.append(key).append("=").append(value.Value.value_or("")).append("\n");
        text += '\n';
    }
    return text;
}

}  // namespace BKPublic
