#pragma once

#include <memory>
#include <string_view>

#include "debug/gui/surface.h"
#include "debug/pages/console_window.h"
#include "debug/pages/debugger_window_group.h"
#include "debug/pages/fps_counter.h"
#include "frame/base/mono_singleton.h"

namespace DAvevorizi {

class SettingsWindow;

// The overlay for those who look into a running game: an icon with the frame rate, coloured by the worst line
// of the log, and behind it a window with a tree of pages. Places are units of the overlay, counted from the
// upper left.
class DebugerManager : public MonoSingleton<DebugerManager> {
public:
    static constexpr Engine::Rect DefaultIconRect{103, 62, 100, 60}, DefaultWindowRect{103, 62, 800, 600};
    static constexpr float DefaultWindowScale = 1;

    static DebugerManager& Open();  // Makes it, and wakes it up: by itself it begins asleep.

    bool ActiveWindow() const { return m_ActiveWindow; }
    void SetActiveWindow(bool active);
    bool ShowFullWindow() const { return m_ShowFullWindow; }
    void SetShowFullWindow(bool full) { m_ShowFullWindow = full; }

    const Engine::Rect& IconRect() const { return m_IconRect; }
    void SetIconRect(const Engine::Rect& place) { m_IconRect = place; }
    const Engine::Rect& WindowRect() const { return m_WindowRect; }
    void SetWindowRect(const Engine::Rect& place) { m_WindowRect = place; }
    float WindowScale() const { return m_WindowScale; }
    void SetWindowScale(float scale) { m_WindowScale = scale; }

    float CurrentFps() const { return m_FpsCounter.CurrentFps(); }
    bool IsFocused() const { return m_IsFocused; }  // The player is in the game.

    // Under a path like "Information/Input/Touch".
    void RegisterDebuggerWindow(std::string_view path, const DebuggerWindowGroup::Page& page);
    DebuggerWindowGroup& Pages() { return m_DebuggerWindowRoot; }

    void OnCreated() override;
    void OnStart() override;
    void OnFrame(float step) override;
    void OnLateFrame(float step) override;
    void OnFocus(bool focused) override { m_IsFocused = focused; }
    void OnDisabled() override { m_Surface.reset(); }

private:
    void DrawIcon();
    void DrawGroup(DebuggerWindowGroup& group);

    Engine::Rect m_IconRect = DefaultIconRect, m_WindowRect = DefaultWindowRect;
    float m_WindowScale = DefaultWindowScale;
    bool m_ActiveWindow = false, m_ShowFullWindow = false, m_IsFocused = true;
    std::shared_ptr<ConsoleWindow> m_ConsoleWindow = std::make_shared<ConsoleWindow>();
    std::shared_ptr<SettingsWindow> m_SettingsWindow;
    DebuggerWindowGroup m_DebuggerWindowRoot;
    FpsCounter m_FpsCounter{0.5f};
    std::shared_ptr<Gui::Surface> m_Surface;  // While there is something to see.
};

}  // namespace DAvevorizi
