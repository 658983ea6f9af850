#pragma once

#include <array>

#include "debug/pages/scrollable_debugger_window_base.h"

namespace DAvevorizi {

// Where the overlay lies and how large it is, for this run and the next one.
class SettingsWindow final : public ScrollableDebuggerWindowBase {
public:
    void Initialize() override;  // Puts the overlay where it was.
    void SaveChanges();          // Once a frame, whatever page is shown.

protected:
    void OnDrawScrollableWindow() override;

private:
    std::array<float, 7> m_Last{};  // As they were read or saved, in the order of their keys.
};

}  // namespace DAvevorizi
