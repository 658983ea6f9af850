/*
 * Builds table text from a run of calls, with a stack of contexts: the bottom one for what stands
 * outside, and one more for each open table. BeginItem puts the comma and line break before an
 * item, and Put adds the indent and the text. After a property name ExpectingValue makes the next
 * value skip all of these, so it follows the equals sign. Starts and ends must pair, since each
 * end pops a context.
 */
#include "frame/base/lua_writer.h"

#include <algorithm>
#include <array>

#include "engine/base/text.h"

namespace DAvevorizi {
namespace {

constexpr int m_IndentValue = 4;

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsNamePart(char c) { return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }

// Other names need brackets and quotes: "end" is reserved, "5" starts with a digit, and the bytes
// of "é" aren't name parts.
bool IsLuaName(std::string_view name) {
    static constexpr std::array<std::string_view, 21> reserved = {
        "and",   "break", "do",  "else", "elseif", "end",    "false", "for",  "function", "if",   "in",
        "local", "nil",   "not", "or",   "repeat", "return", "then",  "true", "until",    "while"};
    return !name.empty() && !IsDigit(name[0]) && std::ranges::all_of(name, IsNamePart) &&
           std::ranges::find(reserved, name) == reserved.end();
}

// "[5]" and "[-5]" pass and are written as they are; "[]" and "[a]" don't, and get quoted as
// texts.
bool IsNumberKey(std::string_view name) {
    if (name.size() < 3 || name.front() != '[' || name.back() != ']') return false;
    name = Engine::Trim(name.substr(1, name.size() - 2));
    if (name.starts_with('-')) name.remove_prefix(1);
    return !name.empty() && std::ranges::all_of(name, IsDigit);
}

std::string Quote(std::string_view text) {
    std::string quoted = "\"";
    for (char c : text) {
        if (c == '\\' || c == '"') quoted += '\\';
        // A quoted script text can't run over a line end, so breaks are spelled out.
        if (c == '\n' || c == '\r')
            quoted += c == '\n' ? "\\n" : "\\r";
        else
            quoted += c;
    }
    return quoted + '"';
}

}  // namespace

void LuaWriter::PutNewlineRaw() {
    if (m_PrettyPrint) m_Writer += '\n';
}

// What follows its name stays on that line.
void LuaWriter::BeginItem(Comma comma) {
    if (Current().ExpectingValue) return;
    // Counted before the comparison, so the first item gets no comma.
    if (++Current().Count > 1 && comma == Comma::Yes) m_Writer += ',';
    PutNewlineRaw();
}

void LuaWriter::Put(std::string_view str) {
    if (m_PrettyPrint && !Current().ExpectingValue)
        m_Writer.append((m_ContextStack.size() - 1) * m_IndentValue, ' ');
    m_Writer += str;
}

void LuaWriter::Write(std::string_view str) {
    BeginItem();
    Put(str);
    // Cleared only after Put, which needs it to leave out the indent.
    Current().ExpectingValue = false;
}

void LuaWriter::WriteString(std::string_view str) { Write(Quote(str)); }

void LuaWriter::Start() {
    BeginItem();
    // The brace belongs to the outer table, so it's written before the new context is pushed.
    Put("{");
    m_ContextStack.emplace_back();
}

void LuaWriter::End() {
    BeginItem(Comma::No);
    // Popped before the brace, which then stands at the outer depth. The flag is cleared first
    // too, or a named table's closing brace would lose its indent.
    m_ContextStack.pop_back();
    Current().ExpectingValue = false;
    Put("}");
}

void LuaWriter::WritePropertyName(std::string_view name) {
    BeginItem();
    std::string written(name);
    if (!IsLuaName(name) && !IsNumberKey(name)) written = '[' + Quote(name) + ']';
    Put(written);
    if (m_PrettyPrint) {
        std::size_t length = Engine::Utf16Length(written);
        // The column only widens, and lines already written stay: "a", "bb", "a" get 1, 1 and 2
        // spaces before the equals sign.
        Current().Padding = std::max(Current().Padding, length);
        m_Writer.append(Current().Padding - length + 1, ' ');
        m_Writer += "= ";
    } else {
        m_Writer += '=';
    }
    Current().ExpectingValue = true;
}

}  // namespace DAvevorizi
