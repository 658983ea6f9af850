/*
 * Parses JSON text into a tree of values, gives access to it and writes it back. Parse runs the
 * Boost parser over the text in one go; its callbacks reach Builder, which keeps a stack of open
 * arrays and objects and puts each finished value into the one on top. Writer walks the tree
 * recursively. Reading a value as the wrong kind gives a fallback or something empty, so callers
 * needn't ask first, while Set and Add throw unless the kind fits or is null.
 */
#include "engine/base/json.h"

#include <boost/json/basic_parser_impl.hpp>
#include <charconv>
#include <cmath>

#include "engine/base/error.h"

namespace Engine {
namespace {

// Builds the value while the parser walks the text.
class Builder {
public:
    static constexpr std::size_t max_array_size = -1;
    static constexpr std::size_t max_object_size = -1;
    static constexpr std::size_t max_string_size = -1;
    static constexpr std::size_t max_key_size = -1;

    Json result;

    using Failure = boost::json::error_code;
    using Text = boost::json::string_view;

    bool on_document_begin(Failure&) { return true; }
    bool on_document_end(Failure&) { return true; }
    bool on_object_begin(Failure&) { return Open(Json::Object{}); }
    bool on_object_end(std::size_t, Failure&) { return Close(); }
    bool on_array_begin(Failure&) { return Open(Json::Array{}); }
    bool on_array_end(std::size_t, Failure&) { return Close(); }
    bool on_key_part(Text part, std::size_t, Failure&) { return Keep(part); }
    bool on_key(Text part, std::size_t, Failure&) {
        // The key waits in its object's level while the value is read, since an array or object as
        // the value opens further levels above it.
        open_.back().key = Take(part);
        return true;
    }
    bool on_string_part(Text part, std::size_t, Failure&) { return Keep(part); }
    bool on_string(Text part, std::size_t, Failure&) { return Put(Take(part)); }
    bool on_number_part(Text, Failure&) { return true; }
    bool on_int64(std::int64_t value, Text, Failure&) { return Put(value); }
    // Comes for whole numbers above the range of std::int64_t, which are kept as the nearest
    // double.
    bool on_uint64(std::uint64_t value, Text, Failure&) { return Put(static_cast<double>(value)); }
    // The parser's own reading of a fraction may miss the last bit.
    bool on_double(double value, Text digits, Failure&) {
        std::from_chars(digits.data(), digits.data() + digits.size(), value);
        return Put(value);
    }
    bool on_bool(bool value, Failure&) { return Put(value); }
    bool on_null(Failure&) { return Put(nullptr); }
    bool on_comment_part(Text, Failure&) { return true; }
    bool on_comment(Text, Failure&) { return true; }

private:
    struct Level {
        Json value;
        std::string key;
    };

    bool Keep(Text part) {
        text_.append(part.data(), part.size());
        return true;
    }
    // The parser may hand over a text in pieces. The last piece ends it, and text_ is emptied for
    // the next.
    std::string Take(Text part) {
        Keep(part);
        return std::exchange(text_, {});
    }
    bool Open(Json value) {
        open_.push_back({std::move(value), {}});
        return true;
    }
    // The finished value leaves the stack before Put, which must see the parent on top. For {"a":
    // [1]} the array closes first and goes into the object under "a"; the object then finds the
    // stack empty and becomes the result.
    bool Close() {
        Json done = std::move(open_.back().value);
        open_.pop_back();
        return Put(std::move(done));
    }
    // A name that occurs twice in an object is kept twice, in the order of the text; Find then
    // gives the first.
    bool Put(Json value) {
        if (open_.empty())
            result = std::move(value);
        else if (Level& level = open_.back(); level.value.IsArray())
            level.value.Add(std::move(value));
        else
            const_cast<Json::Object&>(level.value.Members())
                .emplace_back(std::move(level.key), std::move(value));
        return true;
    }

    std::vector<Level> open_;
    std::string text_;
};

template <class T>
void AppendNumber(std::string& out, T value) {
    // Room enough: a std::int64_t takes at most 20 characters, and the shortest exact form of a
    // double at most 24.
    char digits[32];
    auto [end, error] = std::to_chars(digits, digits + sizeof digits, value);
    out.append(digits, end);
}

void AppendText(std::string& out, std::string_view text) {
    static constexpr char hex[] = "0123456789abcdef";
    out += '"';
    for (char c : text) {
        switch (c) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '\t':
                out += "\\t";
                break;
            case '\b':
                out += "\\b";
                break;
            case '\f':
                out += "\\f";
                break;
            default:
                if (static_cast<unsigned char>(c) < 0x20)
                    out += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
                else
                    out += c;
        }
    }
    out += '"';
}

class Writer {
public:
    explicit Writer(int spaces) : spaces_(spaces) {}

    void Append(const Json& value) {
        if (value.IsNull()) {
            out += "null";
        } else if (value.IsBool()) {
            out += value.ToBool() ? "true" : "false";
        } else if (value.IsInteger()) {
            AppendNumber(out, value.ToInteger());
        } else if (value.IsNumber()) {
            AppendFraction(value.ToNumber());
        } else if (value.IsText()) {
            AppendText(out, value.ToText());
        } else if (value.IsArray()) {
            AppendRow('[', value.Items(), ']', [this](const Json& item) { Append(item); });
        } else {
            AppendRow('{', value.Members(), '}', [this](const Json::Member& member) {
                AppendText(out, member.first);
                out += spaces_ ? ": " : ":";
                Append(member.second);
            });
        }
    }

    std::string out;

private:
    void AppendFraction(double value) {
        if (!std::isfinite(value)) throw ArgumentError("JSON has no number that is infinite or none");
        std::size_t start = out.size();
        AppendNumber(out, value);
        // 3.0 comes out as "3" and would be read again as an integer, while "1e+20" needs no help.
        // The search begins at `start` because `out` already holds earlier text.
        if (out.find_first_of(".e", start) == out.npos) out += ".0";
    }

    // An empty row stays "[]", without a line break. The depth goes down before the last break, so
    // that the closing bracket is indented like the line that opened the row: with two spaces, a
    // lone [1] puts 1 after two spaces and ] at the margin.
    void AppendRow(char open, const auto& row, char close, auto append) {
        out += open;
        ++depth_;
        bool first = true;
        for (const auto& item : row) {
            if (!std::exchange(first, false)) out += ',';
            BreakLine();
            append(item);
        }
        --depth_;
        if (!first) BreakLine();
        out += close;
    }

    void BreakLine() {
        if (!spaces_) return;
        out += '\n';
        out.append(depth_ * spaces_, ' ');
    }

    int spaces_;
    int depth_ = 0;
};

}  // namespace

Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

// Goes through the shortest digits that give back the float, so 0.1f is kept as 0.1 and not as
// 0.10000000149011612.
Json::Json(float value) {
    char digits[32];
    auto [end, error] = std::to_chars(digits, digits + sizeof digits, value);
    double exact = value;
    std::from_chars(digits, end, exact);
    value_ = exact;
}

std::expected<Json, std::string> Json::Parse(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    boost::json::parse_options options;
    // Deeper nesting is an error, which also bounds how deep Writer recurses for a parsed value.
    options.max_depth = 200;
    options.allow_invalid_utf8 = true;  // Scripts cut texts anywhere, and what they saved must be read again.
    boost::json::basic_parser<Builder> parser(options);
    boost::json::error_code failure;
    // `false` says that no more text follows, so an unfinished document fails. The parser stops
    // after the first complete value, and anything but blanks behind it is an error too.
    std::size_t read = parser.write_some(false, text.data(), text.size(), failure);
    if (!failure && read < text.size()) failure = boost::json::error::extra_data;
    if (failure)
        return std::unexpected("no valid JSON in line " +
                               std::to_string(1 + std::ranges::count(text.substr(0, read), '\n')) + ": " +
                               failure.message());
    return std::move(parser.handler().result);
}

std::string Json::Write() const {
    Writer writer(0);
    writer.Append(*this);
    return std::move(writer.out);
}

std::string Json::WriteIndented(int spaces) const {
    Writer writer(spaces);
    writer.Append(*this);
    return std::move(writer.out);
}

bool Json::ToBool(bool fallback) const { return IsBool() ? std::get<bool>(value_) : fallback; }

std::int64_t Json::ToInteger(std::int64_t fallback) const {
    if (IsInteger()) return std::get<std::int64_t>(value_);
    if (!IsNumber()) return fallback;
    double number = std::get<double>(value_);
    // A cast beyond the range of std::int64_t is undefined, and 9.2e18 lies just below its end at
    // about 9.223e18. NaN fails the comparison and gives the fallback too; -2.7 becomes -2.
    return std::abs(number) < 9.2e18 ? static_cast<std::int64_t>(number) : fallback;
}

double Json::ToNumber(double fallback) const {
    if (IsInteger()) return static_cast<double>(std::get<std::int64_t>(value_));
    return IsNumber() ? std::get<double>(value_) : fallback;
}

const std::string& Json::ToText() const {
    static const std::string none;
    return IsText() ? std::get<std::string>(value_) : none;
}

std::string Json::ToText(std::string_view fallback) const {
    return IsText() ? ToText() : std::string(fallback);
}

const Json::Array& Json::Items() const {
    static const Array none;
    return IsArray() ? std::get<Array>(value_) : none;
}

const Json::Object& Json::Members() const {
    static const Object none;
    return IsObject() ? std::get<Object>(value_) : none;
}

const Json* Json::Find(std::string_view name) const {
    for (const Member& member : Members())
        if (member.first == name) return &member.second;
    return nullptr;
}

// A missing member reads as null, so json["a"]["b"] works even without "a". Find tells a missing
// member from a null one.
const Json& Json::operator[](std::string_view name) const {
    static const Json none;
    const Json* found = Find(name);
    return found ? *found : none;
}

// Null turns into an object first, so a new Json can be filled at once; for other kinds std::get
// throws std::bad_variant_access. A name that is already there keeps its position.
Json& Json::Set(std::string_view name, Json value) {
    if (IsNull()) value_ = Object{};
    auto& members = std::get<Object>(value_);
    for (Member& member : members) {
        if (member.first != name) continue;
        member.second = std::move(value);
        return *this;
    }
    members.emplace_back(name, std::move(value));
    return *this;
}

Json& Json::Add(Json value) {
    if (IsNull()) value_ = Array{};
    std::get<Array>(value_).push_back(std::move(value));
    return *this;
}

// Removes all members of that name, and tells whether there was one.
bool Json::Remove(std::string_view name) {
    return IsObject() &&
           std::erase_if(std::get<Object>(value_), [&](const Member& m) { return m.first == name; }) > 0;
}

}  // namespace Engine
