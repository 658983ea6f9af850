#pragma once

#include <cstdint>

#include "engine/base/clock.h"

namespace BKPublic {

// The server's clock, in seconds since 1970: the local one until the server has told its time.
class SyncTime {
public:
    static void Sync(std::int64_t time) {
        m_ServerTime = time;
        m_ClientTime = Engine::Clock::UnixSeconds();
    }
    static std::int64_t GetServerTime() { return Engine::Clock::UnixSeconds() + m_ServerTime - m_ClientTime; }

    static std::int64_t DateTimeToStamp(Engine::Clock::Time dateTime) {
        return std::chrono::duration_cast<std::chrono::seconds>(dateTime.time_since_epoch()).count();
    }
    static Engine::Clock::Time StampToDateTime(std::int64_t timeStamp) {
        return Engine::Clock::Time(std::chrono::seconds(timeStamp));
    }

private:
    static inline std::int64_t m_ServerTime = 0, m_ClientTime = 0;
};

}  // namespace BKPublic
