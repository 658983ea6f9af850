#pragma once

#include "debug/pages/scrollable_debugger_window_base.h"

// The pages that only tell facts: of the device, the app, the engine and what the player does. They read all
// of them anew in each frame. What a device doesn't have reads as "False", 0, nothing or "Unknown".
namespace DAvevorizi {

class SystemInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class EnvironmentInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class ScreenInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class GraphicsInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};

class InputSummaryInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class InputTouchInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class InputLocationInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class InputAccelerationInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class InputGyroscopeInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class InputCompassInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};

class SceneInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class PathInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class TimeInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};
class QualityInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;

    bool m_ApplyExpensiveChanges = false;
};
class WebPlayerInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;
};

class ProfilerInformationWindow final : public ScrollableDebuggerWindowBase {
    void OnDrawScrollableWindow() override;

    // In megabytes, while the page was shown.
    static inline float maxReservedMemory = 0, maxAllocatedMemory = 0, maxUnusedReservedMemory = 0;
};

}  // namespace DAvevorizi
