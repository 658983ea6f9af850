/*
 * Keeps the place of the icon and the rectangle and scale of the window from run to run, and draws
 * the page that changes them. Initialize reads the stored numbers into m_Last and hands them to
 * the manager, the page changes only the manager, and SaveChanges stores what differs from m_Last.
 * Initialize has to come before the first SaveChanges, or the manager's values would be compared
 * with zeros and stored over the remembered ones.
 */
#include "debug/pages/settings_window.h"

#include "debug/pages/debuger_manager.h"
#include "debug/pages/setting_manager.h"
#include "engine/device/screen.h"

namespace DAvevorizi {
namespace {

using Engine::Rect;
using Engine::Screen;
using Manager = DebugerManager;

constexpr float leastScale = 0.5f, mostScale = 4;
constexpr float leastWidth = 400, leastHeight = 220;  // The way to the button that resets it stays in sight.

// The order is that of Values and of the names bound in Initialize. The scale has to stay last,
// because SaveChanges finds it with back().
constexpr const char* keys[] = {"Debugger.Icon.X",      "Debugger.Icon.Y",       "Debugger.Window.X",
                                "Debugger.Window.Y",    "Debugger.Window.Width", "Debugger.Window.Height",
                                "Debugger.Window.Scale"};

std::array<float, std::size(keys)> Values(const Rect& icon, const Rect& window, float scale) {
    return {icon.x, icon.y, window.x, window.y, window.width, window.height, scale};
}

// A screen of 800 by 660 gives min(2, 3) = 2, where the narrowest window just fills the width.
// Below 200 wide or 110 high the lower bound wins.
float LargestScale() {
    const float fits = std::min(static_cast<float>(Screen::Width()) / leastWidth,
                                static_cast<float>(Screen::Height()) / leastHeight);
    return std::clamp(fits, leastScale, mostScale);
}

// Moved into the screen, and made smaller where that isn't enough.
Rect InSight(Rect place, float scale) {
    auto fit = [scale](float& start, float& length, int screen) {
        // Places are in units before scaling: 800 pixels at scale 2 are room for 400, so a start
        // of 300 with a length of 200 moves to 200.
        const float room = static_cast<float>(screen) / scale;
        // Shortened first, so that room - length can't fall below zero, which clamp needs as its
        // upper bound.
        length = std::min(length, room);
        start = std::clamp(start, 0.0f, room - length);
    };
    fit(place.x, place.width, Screen::Width());
    fit(place.y, place.height, Screen::Height());
    return place;
}

Rect DefaultWindow() { return InSight(Manager::DefaultWindowRect, Manager::DefaultWindowScale); }

// A number between two buttons that change it by a step, and on a slider.
float Adjust(const char* title, float value, float least, float most, float step) {
    constexpr float titleWidth = 60, buttonWidth = 35, height = 25, gap = 8;
    Gui::FieldTitle(title, titleWidth);
    const std::string name = title;
    const bool less = Gui::RepeatButton(("-##" + name).c_str(), {buttonWidth, height});
    Gui::SameRow();
    value = Gui::Slider(title, less ? value - step : value, least, most, Gui::RoomLeft() - buttonWidth - gap);
    Gui::SameRow();
    if (Gui::RepeatButton(("+##" + name).c_str(), {buttonWidth, height})) value += step;
    // On a small screen most can be below least, as 300 - 20 is below 400. clamp needs ordered
    // bounds, so least wins then.
    return std::clamp(value, least, std::max(least, most));
}

}  // namespace

void SettingsWindow::Initialize() {
    m_Last = Values(Manager::DefaultIconRect, DefaultWindow(), Manager::DefaultWindowScale);
    for (std::size_t i = 0; i < m_Last.size(); ++i) m_Last[i] = SettingManager::GetFloat(keys[i], m_Last[i]);
    const auto& [iconX, iconY, x, y, width, height, scale] = m_Last;
    auto manager = Manager::Instance();
    manager->SetWindowScale(std::clamp(scale, leastScale, mostScale));
    manager->SetIconRect({iconX, iconY, Manager::DefaultIconRect.width, Manager::DefaultIconRect.height});
    manager->SetWindowRect({x, y, std::max(width, leastWidth), std::max(height, leastHeight)});
}

void SettingsWindow::SaveChanges() {
    auto manager = Manager::Instance();
    manager->SetWindowScale(std::min(manager->WindowScale(), LargestScale()));
    // Only a change of scale pulls the window back into the screen; a mere move or resize is
    // stored as it is.
    if (const float scale = manager->WindowScale(); scale != m_Last.back())
        manager->SetWindowRect(InSight(manager->WindowRect(), scale));
    const auto now = Values(manager->IconRect(), manager->WindowRect(), manager->WindowScale());
    // exchange brings m_Last up to date in the same step, so a change is written once and not
    // again in each later frame.
    for (std::size_t i = 0; i < now.size(); ++i)
        if (std::exchange(m_Last[i], now[i]) != now[i]) SettingManager::SetFloat(keys[i], now[i]);
}

void SettingsWindow::OnDrawScrollableWindow() {
    auto manager = Manager::Instance();
    Gui::Heading("Window Settings");
    Gui::Box box;
    if (Gui::ButtonRow({"Reset Window Settings"}, 38) == 0) {
        manager->SetIconRect(Manager::DefaultIconRect);
        manager->SetWindowRect(DefaultWindow());
        manager->SetWindowScale(Manager::DefaultWindowScale);
    }
    Gui::Space(5);
    Gui::Label("Position:");
    Gui::SameRow();
    Gui::Label("Drag window caption to move position.");

    Rect place = manager->WindowRect();
    place.width = Adjust("Width:", place.width, leastWidth, static_cast<float>(Screen::Width() - 20), 1);
    Gui::Space(5);
    place.height = Adjust("Height:", place.height, leastHeight, static_cast<float>(Screen::Height() - 20), 1);
    Gui::Space(5);
    manager->SetWindowRect(place);
    manager->SetWindowScale(Adjust("Scale:", manager->WindowScale(), leastScale, LargestScale(), 0.01f));
    Gui::Space(10);

    int chosen = Gui::ButtonRow({"0.5x", "1.0x", "1.5x", "2.0x"}, 60);
    // The third button has index 2 and gives 0.5 + 0.5 * 2 = 1.5. SaveChanges lowers a scale that
    // the screen has no room for.
    if (chosen >= 0) manager->SetWindowScale(0.5f + 0.5f * static_cast<float>(chosen));
    chosen = Gui::ButtonRow({"2.5x", "3.0x", "3.5x", "4.0x"}, 60);
    if (chosen >= 0) manager->SetWindowScale(2.5f + 0.5f * static_cast<float>(chosen));
}

}  // namespace DAvevorizi
