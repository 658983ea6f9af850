/*
 * Parses JSON into a tree and walks it recursively, handing each name and value to a LuaWriter
 * that does the commas, quotes and layout. Both public conversions run through Write and differ
 * only in the text put in front. The writer is a member shared by the recursive calls, so one
 * converter handles one conversion at a time.
 */
#include "frame/base/json2lua.h"

#include <charconv>
#include <cstdio>

#include "engine/base/log.h"
#include "engine/base/text.h"

namespace DAvevorizi {
namespace {

using Engine::Json;

// The number must fill the whole text and fit an int: "12" passes, "1.5" stops at the dot,
// "99999999999" is out of range, and an empty text fails.
bool IsWholeNumber(std::string_view text) {
    int number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

// Fifteen significant digits keep 0.1 as "0.1", where seventeen would give 0.10000000000000001.
std::string NumberText(double number) {
    char text[32];
    std::snprintf(text, sizeof(text), "%.15g", number);
    return text;
}

}  // namespace

std::string Json2Lua::Convert(std::string_view jsonString, bool prettyPrint, bool numberAsKey) {
    return Write("return ", jsonString, prettyPrint, numberAsKey);
}

std::string Json2Lua::ConvertRaw(std::string_view jsonString, bool prettyPrint, bool numberAsKey) {
    return Write("", jsonString, prettyPrint, numberAsKey);
}

std::string Json2Lua::Write(std::string_view start, std::string_view jsonString, bool prettyPrint,
                            bool numberAsKey) {
    auto json = Json::Parse(jsonString);
    if (!json) throw Engine::ArgumentError(json.error());
    // A fresh writer drops what an earlier conversion left, also one that threw halfway.
    m_LuaWriter = LuaWriter(prettyPrint);
    m_LuaWriter.WriteRaw(start);
    WriteValue(*json, numberAsKey);
    m_LuaWriter.PutNewlineRaw();
    return m_LuaWriter.ToString();
}

void Json2Lua::WriteValue(const Json& value, bool numberAsKey) {
    if (value.IsObject()) {
        m_LuaWriter.WriteObjectStart();
        for (const auto& [key, member] : value.Members()) {
            std::string_view number = Engine::Trim(key);
            if (number.starts_with('+')) number.remove_prefix(1);  // A script knows no such sign.
            // With numberAsKey a name that is no whole number is left out, and its value follows
            // as a bare item.
            if (!numberAsKey)
                m_LuaWriter.WritePropertyName(key);
            else if (IsWholeNumber(number))
                m_LuaWriter.WritePropertyName('[' + std::string(number) + ']');
            if (!member.IsNull()) {
                // The flag falls back to false here, so names in inner tables stay texts.
                WriteValue(member);
                continue;
            }
            m_LuaWriter.Write("nil");
            Engine::Log::Warning("object data is null:" + key);
        }
        m_LuaWriter.WriteObjectEnd();
    } else if (value.IsArray()) {
        m_LuaWriter.WriteArrayStart();
        for (const Json& item : value.Items()) WriteValue(item);
        m_LuaWriter.WriteArrayEnd();
    } else if (value.IsText()) {
        m_LuaWriter.WriteString(value.ToText());
    } else if (value.IsNull()) {
        // Null members are written as nil above, so this is reached for array items and for a text
        // that is just null.
        throw Engine::ArgumentError("a null stands where a script can't have one");
    } else if (value.IsBool()) {
        m_LuaWriter.Write(value.ToBool() ? "true" : "false");
    } else {
        // Integers keep all their digits this way; as a double 9007199254740993 would be rounded.
        m_LuaWriter.Write(value.IsInteger() ? std::to_string(value.ToInteger())
                                            : NumberText(value.ToNumber()));
    }
}

}  // namespace DAvevorizi
