/*
 * Counts frames and adds up real seconds until the interval has run out, then divides one by the
 * other and starts over.
 */
#pragma once

#include "frame/base/log.h"

namespace DAvevorizi {

// Frames in a second of the player's time, measured anew after each interval.
class FpsCounter {
public:
    explicit FpsCounter(float updateInterval) { SetUpdateInterval(updateInterval); }

    float UpdateInterval() const { return m_UpdateInterval; }
    void SetUpdateInterval(float seconds) {
        // Written so that NaN fails too. A refused value leaves the old interval and the
        // measurement under way as they were.
        if (!(seconds > 0)) return Log::Error("Update interval is invalid.");
        m_UpdateInterval = seconds;
        Reset();
    }
    float CurrentFps() const { return m_CurrentFps; }

    void Update(float /*elapseSeconds*/, float realElapseSeconds) {
        ++m_Frames;
        m_Accumulator += realElapseSeconds;
        m_TimeLeft -= realElapseSeconds;
        if (m_TimeLeft > 0) return;
        m_CurrentFps = m_Accumulator > 0 ? static_cast<float>(m_Frames) / m_Accumulator : 0;
        m_Frames = 0;
        m_Accumulator = 0;
        // Adding, not assigning, carries the overshoot over: 0.51 seconds spent of 0.5 leave 0.49
        // for the next round.
        m_TimeLeft += m_UpdateInterval;
    }
    void Reset() {
        // With no time left, the next update ends a measurement at once, from that single frame.
        m_CurrentFps = m_Accumulator = m_TimeLeft = 0;
        m_Frames = 0;
    }

private:
    float m_UpdateInterval = 0, m_CurrentFps = 0;
    int m_Frames = 0;
    float m_Accumulator = 0, m_TimeLeft = 0;
};

}  // namespace DAvevorizi
