#include "kit/foundation/log/pub_log.h"

#include <boost/stacktrace.hpp>

#include "engine/base/clock.h"

namespace BKPublic {

std::string PubLog::Stamp() const {
    using namespace std::chrono;
    auto now = Engine::Clock::Now();
    std::tm time = Engine::Clock::Local(now);
    auto hundredths = duration_cast<milliseconds>(now.time_since_epoch()).count() % 1000 / 10;
    return Engine::Format("[{0:D2}:{1:D2}:{2:D2}:{3:D2}][{4}]", time.tm_hour, time.tm_min, time.tm_sec,
                          hundredths, m_sLogger);
}

std::string PubLog::SetLogColor(std::string_view message, const Engine::Color& color) {
    auto part = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
    return Engine::Format("<color=#{0:X2}{1:X2}{2:X2}>{3}</color>", part(color.r), part(color.g),
                          part(color.b), message);
}

std::string PubLog::PrintStackTrace() {
    return boost::stacktrace::to_string(boost::stacktrace::stacktrace(1, 100));
}

}  // namespace BKPublic
