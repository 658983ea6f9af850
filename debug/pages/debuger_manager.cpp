/*
 * Runs the debug overlay: it builds the tree of pages, updates the chosen one and draws either a
 * small icon or the full window. The component puts its object to sleep when created, and Open
 * wakes it; OnStart then fills the tree, OnFrame updates and OnLateFrame draws. The flag
 * m_ShowFullWindow picks between the two views: a press on the icon sets it and the Close tab
 * clears it. DrawGroup follows the chosen tab from group to group until it reaches a page.
 */
#include "debug/pages/debuger_manager.h"

#include "debug/gui/controls.h"
#include "debug/pages/gm_debug_window.h"
#include "debug/pages/information_windows.h"
#include "debug/pages/runtime_memory_information_window.h"
#include "debug/pages/settings_window.h"
#include "engine/audio/audio_clip.h"
#include "engine/base/text.h"
#include "engine/scene/animation_clip.h"

namespace DAvevorizi {

DebugerManager& DebugerManager::Open() {
    Engine::SceneObject& object = Engine::SceneObject::Create("Debugger");
    object.KeepAcrossScenes();
    auto& manager = object.Add<DebugerManager>();
    // This has to come after Add, because OnCreated switches the object off.
    object.SetActive(true);
    manager.SetActiveWindow(true);
    return manager;
}

void DebugerManager::OnCreated() {
    MonoSingleton::OnCreated();
    Owner().SetActive(false);
}

// The flag and the enabled state change together. Switching off leads to OnDisabled, which lets go
// of the surface, and OnLateFrame makes a new one when it is needed again.
void DebugerManager::SetActiveWindow(bool active) {
    m_ActiveWindow = active;
    SetEnabled(active);
}

void DebugerManager::OnStart() {
    using std::make_shared;
    // Kept as a member besides its place in the tree, because OnFrame saves through it whichever
    // page is chosen. It must exist before the list below copies the pointer.
    m_SettingsWindow = make_shared<SettingsWindow>();
    // The order here is the order of the tabs, and a group appears where its first path stands.
    // The root so gets Console, Information, Profiler and Other, with Console at index 0, which is
    // chosen at the start.
    const std::pair<const char*, DebuggerWindowGroup::Page> pages[] = {
        {"Console", m_ConsoleWindow},
        {"Information/System", make_shared<SystemInformationWindow>()},
        {"Information/Environment", make_shared<EnvironmentInformationWindow>()},
        {"Information/Screen", make_shared<ScreenInformationWindow>()},
        {"Information/Graphics", make_shared<GraphicsInformationWindow>()},
        {"Information/Input/Summary", make_shared<InputSummaryInformationWindow>()},
        {"Information/Input/Touch", make_shared<InputTouchInformationWindow>()},
        {"Information/Input/Location", make_shared<InputLocationInformationWindow>()},
        {"Information/Input/Acceleration", make_shared<InputAccelerationInformationWindow>()},
        {"Information/Input/Gyroscope", make_shared<InputGyroscopeInformationWindow>()},
        {"Information/Input/Compass", make_shared<InputCompassInformationWindow>()},
        {"Information/Other/Scene", make_shared<SceneInformationWindow>()},
        {"Information/Other/Path", make_shared<PathInformationWindow>()},
        {"Information/Other/Time", make_shared<TimeInformationWindow>()},
        {"Information/Other/Quality", make_shared<QualityInformationWindow>()},
        {"Information/Other/Web Player", make_shared<WebPlayerInformationWindow>()},
        {"Profiler/Summary", make_shared<ProfilerInformationWindow>()},
        {"Profiler/Memory/All", make_shared<RuntimeMemoryInformationWindow<Engine::Object>>()},
        {"Profiler/Memory/Texture", make_shared<RuntimeMemoryInformationWindow<Engine::Texture>>()},
        {"Profiler/Memory/Mesh", make_shared<RuntimeMemoryInformationWindow<Engine::Mesh>>()},
        {"Profiler/Memory/Material", make_shared<RuntimeMemoryInformationWindow<Engine::Material>>()},
        {"Profiler/Memory/AnimationClip",
         make_shared<RuntimeMemoryInformationWindow<Engine::AnimationClip>>()},
        {"Profiler/Memory/AudioClip", make_shared<RuntimeMemoryInformationWindow<Engine::AudioClip>>()},
        {"Profiler/Memory/Font", make_shared<RuntimeMemoryInformationWindow<Engine::Font>>()},
        {"Profiler/Memory/SceneObject", make_shared<RuntimeMemoryInformationWindow<Engine::SceneObject>>()},
        {"Profiler/Memory/Component", make_shared<RuntimeMemoryInformationWindow<Engine::Component>>()},
        {"Other/Settings", m_SettingsWindow},
        {"Other/GMDebug", make_shared<GMDebugWindow>()},
    };
    for (const auto& [path, page] : pages) RegisterDebuggerWindow(path, page);
}

void DebugerManager::RegisterDebuggerWindow(std::string_view path, const DebuggerWindowGroup::Page& page) {
    if (path.empty()) return Log::Error("Path is invalid.");
    // A null page has to stop here, since the call to Initialize below would go through it, and so
    // would the group when it shuts down.
    if (!page) return Log::Error("Debugger window is invalid.");
    m_DebuggerWindowRoot.RegisterDebuggerWindow(path, page);
    page->Initialize();
}

void DebugerManager::OnFrame(float step) {
    // The unscaled step follows the player's clock, so the frame rate and the pages can tell real
    // time from a slowed or halted game.
    const float realStep = Engine::World::Current().time.unscaledStep;
    m_FpsCounter.Update(step, realStep);
    m_DebuggerWindowRoot.OnUpdate(step, realStep);
    // Pages get OnUpdate only while they are chosen, so the settings are saved from here, and a
    // change is kept even when the player has left that page.
    m_SettingsWindow->SaveChanges();
}

void DebugerManager::OnLateFrame(float /*step*/) {
    if (!m_ActiveWindow) return;
    if (!m_Surface) m_Surface = std::make_shared<Gui::Surface>(Owner());
    auto surface = m_Surface;  // What is typed there may switch the overlay off.
    if (m_ShowFullWindow)
        surface->Draw("DEBUGGER##window", m_WindowRect, Gui::Fit::Place, m_WindowScale,
                      [this] { DrawGroup(m_DebuggerWindowRoot); });
    else
        surface->Draw("DEBUGGER##icon", m_IconRect, Gui::Fit::Content, m_WindowScale, [this] { DrawIcon(); });
}

void DebugerManager::DrawIcon() {
    ConsoleWindow& log = *m_ConsoleWindow;
    // The console page is not drawn while the icon is, so the waiting lines have to be fetched
    // here, or the colour would lag behind the log.
    log.RefreshCount();
    // The first kind with a line wins, from the worst down: with no fatal line, 2 errors and 5
    // warnings the icon has the colour of errors. An empty log gives the colour of Info.
    auto worst = log.FatalCount() > 0     ? Engine::LogKind::Exception
                 : log.ErrorCount() > 0   ? Engine::LogKind::Error
                 : log.WarningCount() > 0 ? Engine::LogKind::Warning
                                          : Engine::LogKind::Info;
    // The text before ### changes with the rate, and the fixed part after it keeps the button the
    // same one between press and release.
    const std::string rate = Engine::Format("FPS: {0:F2}###open", m_FpsCounter.CurrentFps());
    if (Gui::BoldButton(rate.c_str(), {DefaultIconRect.width, DefaultIconRect.height},
                        log.GetLogStringColor(worst)))
        m_ShowFullWindow = true;
}

void DebugerManager::DrawGroup(DebuggerWindowGroup& group) {
    auto names = group.GetDebuggerWindowNames();
    const bool isRoot = &group == &m_DebuggerWindowRoot;
    // Added to a copy of the names, so the group itself knows no such page. With 4 pages in the
    // root, Close gets index 4, which is the page count tested below.
    if (isRoot) names.push_back("Close");
    const int chosen = Gui::Toolbar(&group, names, group.SelectedIndex());
    if (chosen >= group.DebuggerWindowCount()) {
        m_ShowFullWindow = false;
        return;
    }
    if (chosen != group.SelectedIndex()) {
        // The order matters: OnLeave and OnEnter of a page group pass the call to whatever is
        // selected, and here the old page must hear of it before the index moves and the new one
        // after.
        group.OnLeave();
        group.SetSelectedIndex(chosen);
        group.OnEnter();
    }
    auto page = group.SelectedWindow();
    // A group does not draw itself, as its OnDraw is the empty one of the base, so groups are told
    // apart first and get a toolbar of their own under this one.
    if (auto inner = std::dynamic_pointer_cast<DebuggerWindowGroup>(page))
        DrawGroup(*inner);
    else if (page)
        page->OnDraw();
}

}  // namespace DAvevorizi
