/*
 * Packs log records into text without separators and turns them back into readable lines. A record
 * is four digits of hash code, two digits of parameter count, then for each parameter three digits
 * of length and its text. ReadXlog takes the pieces off in just that order, so a change to Record
 * needs the same change there. Lengths count UTF-16 units on both sides.
 */
#include "frame/base/hash_log.h"

#include "engine/base/error.h"
#include "engine/base/files.h"

namespace HashLog {
namespace {

// Only its length matters: the 34 characters that stand before a record on each line.
constexpr std::string_view sampleTime = "[E][2021-11-12 +8.0 12:28:39.332] ";

// Takes pieces of a given number of UTF-16 units from the front of a line.
class Line {
public:
    explicit Line(std::string_view text) : rest_(Engine::ToUtf16(text)) {}

    std::string Text(std::size_t length) {
        if (length > rest_.size()) throw Engine::ArgumentError("a record is cut short");
        std::string text = Engine::ToUtf8(std::u16string_view(rest_).substr(0, length));
        rest_.erase(0, length);
        return text;
    }
    std::size_t Number(std::size_t width) {
        auto number = Engine::ParseNumber<unsigned>(Text(width));
        if (!number) throw Engine::ArgumentError("a record has no length");
        return *number;
    }

private:
    std::u16string rest_;
};

}  // namespace

std::string Logger::Record(std::uint16_t hashCode, const std::vector<Engine::FormatArgument>& params) {
    std::string texts;
    for (const auto& param : params) {
        std::string text = param.Write("");
        texts += Engine::Format("{0:D3}{1}", Engine::Utf16Length(text), text);
    }
    // Hash code 7 with the one text "ab" gives "0007" + "01" + "002ab".
    return Engine::Format("{0:D4}{1:D2}{2}", hashCode, params.size(), texts);
}

void Logger::WriteXlog(BKPublic::XLog::LogLevel level, std::uint16_t hashCode,
                       const std::vector<Engine::FormatArgument>& params) {
    BKPublic::XLog::Logger::Log(level, Record(hashCode, params));
}

void Logger::ReadXlog(const std::string& path) {
    auto log = Engine::ReadFile(path);
    if (!log) throw Engine::Error("can't read " + path);
    // Read first because the file is replaced as a whole below; a missing one counts as empty.
    std::string readable = Engine::ReadFile(path + ".log").value_or("");
    for (const std::string& text : Engine::Split(*log, "\n")) {
        if (Engine::Trim(text).empty()) continue;
        Line line(text);
        std::string time = line.Text(sampleTime.size()), hashCode = line.Text(4), params;
        // The length is cut off before the text it measures. A damaged record throws here, before
        // the output file is touched.
        for (std::size_t count = line.Number(2); count > 0; --count)
            params += line.Text(line.Number(3)) + ',';
        readable += Engine::Format("time:{0},hashCode:{1},msg:{2}", time, hashCode, params);
    }
    Engine::ReplaceFile(path + ".log", readable);
}

}  // namespace HashLog
