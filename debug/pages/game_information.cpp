/*
 * Draws debug pages as titled tables: the scene, the paths, the time, the web player and the
 * profiler. Each method gathers its values when its page is drawn and hands them to DrawItems, so
 * nothing is kept between frames except the profiler's highest readings. Some rows hold fixed
 * values that are not asked of the engine. The frame rate comes from DebugerManager, and the
 * memory of scripts from the main Lua state if there is one.
 */
#include "debug/pages/debuger_manager.h"
#include "debug/pages/information_windows.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/scene/world.h"
#include "script/lua_client.h"

namespace DAvevorizi {
namespace {

using Engine::Application;
using Engine::Format;
using Engine::World;

constexpr float MBSize = 1048576;

// Zero and anything below it count as a pause. The tests run from left to right, so 0.99 is
// already "Slower" and 1 falls through to "Normal".
std::string GetTimeScaleDescription(float scale) {
    return scale <= 0 ? "Pause" : scale < 1 ? "Slower" : scale > 1 ? "Faster" : "Normal";
}

// 1572864 bytes give 1.5.
float Megabytes(std::uint64_t bytes) { return static_cast<float>(bytes) / MBSize; }
std::string MemoryText(float megabytes) { return Format("{0:F3} MB", megabytes); }

}  // namespace

void SceneInformationWindow::OnDrawScrollableWindow() {
    const World& world = World::Current();
    const Engine::Scene& scene = world.ActiveScene();
    // The path is put together from the name: a scene called Main reads as "Scenes/Main".
    DrawItems("Scene Information", {{"Scene Count:", world.SceneCount()},
                                    {"Scene Count In Build Settings:", world.sceneList.size()},
                                    {"Active Scene Name:", scene.name},
                                    {"Active Scene Path:", "Scenes/" + scene.name},
                                    {"Active Scene Build Index:", scene.buildIndex},
                                    {"Active Scene Is Dirty:", false},
                                    {"Active Scene Is Loaded:", true},
                                    {"Active Scene Is Valid:", true},
                                    {"Active Scene Root Count:", scene.Roots().size()}});
}

void PathInformationWindow::OnDrawScrollableWindow() {
    const std::string packaged = Application::PackagedLocation();
    // The data path is the folder that holds the packaged file. If no file is found, the empty
    // path has an empty parent, and the row stays blank.
    DrawItems("Path Information",
              {{"Data Path:", Application::FileOf(packaged).value_or("").parent_path().string()},
               {"Persistent Data Path:", Application::PersistentFolder().string()},
               {"Streaming Assets Path:", packaged},
               {"Temporary Cache Path:", Application::TemporaryFolder().string()}});
}

void TimeInformationWindow::OnDrawScrollableWindow() {
    const Engine::FrameTime& time = World::Current().time;
    // ValueText writes a float with about seven digits and a double with up to fifteen, so the
    // narrowing keeps the rows short. It comes after the subtractions, which need the precision of
    // doubles once the game has run for long.
    auto seconds = [](double exact) { return static_cast<float>(exact); };
    // Game time since the last fixed step, turned back into real time: at a scale of 0.5, 0.01
    // game seconds took 0.02 real ones. A paused game can't be divided by its scale; its fixed
    // unscaled time then equals the unscaled time.
    const double sinceFixedStep = time.scale > 0 ? (time.sinceStart - time.atFixedStep) / time.scale : 0;
    const float framesPerSecond = DebugerManager::Instance()->CurrentFps();
    // The smooth delta is the inverse of the measured rate: 50 frames per second give 0.02, and it
    // reads 0 while no rate is known. The fixed step is turned into real time like the span above:
    // 0.02 at a scale of 0.5 is 0.04.
    DrawItems("Time Information",
              {{"Time Scale", ValueText(time.scale).text + " [" + GetTimeScaleDescription(time.scale) + "]"},
               {"Realtime Since Startup", seconds(time.unscaledSinceStart)},
               {"Time Since Level Load", seconds(time.sinceStart - time.atSceneLoad)},
               {"Time", seconds(time.sinceStart)},
               {"Fixed Time", seconds(time.atFixedStep)},
               {"Unscaled Time", seconds(time.unscaledSinceStart)},
               {"Fixed Unscaled Time", seconds(time.unscaledSinceStart - sinceFixedStep)},
               {"Delta Time", time.step},
               {"Fixed Delta Time", time.fixedStep},
               {"Unscaled Delta Time", time.unscaledStep},
               {"Fixed Unscaled Delta Time", time.scale > 0 ? time.fixedStep / time.scale : 0},
               {"Smooth Delta Time", framesPerSecond > 0 ? 1 / framesPerSecond : 0},
               {"Maximum Delta Time", time.longestStep},
               {"Maximum Particle Delta Time", time.longestStep},
               {"Frame Count", time.frame},
               {"Rendered Frame Count", time.frame},
               {"Capture Framerate", 0},
               {"In Fixed Time Step", false}});
}

void WebPlayerInformationWindow::OnDrawScrollableWindow() {
    DrawItems("Web Player Information", {{"Absolute URL:", ""}, {"Streamed Bytes:", 0}});
}

void ProfilerInformationWindow::OnDrawScrollableWindow() {
    const Lua::State* scripts = LuaClient::GetMainState();
    // Without a main state the scripts count as 0 bytes. Both Lua rows show this one figure.
    const float ofScripts = Megabytes(scripts ? scripts->MemoryInUse() : 0);
    const float reserved = Megabytes(Engine::MemoryInUse()), unused = Megabytes(Engine::UnusedMemory());
    // The two figures come from separate calls. Should the unused one exceed the reserved one, the
    // page shows 0 and not a negative size.
    const float allocated = std::max(0.0f, reserved - unused);
    // The peaks are raised before the rows are written, so none reads lower than the current value
    // beside it. They are static, so a page that is made anew goes on from them.
    maxAllocatedMemory = std::max(maxAllocatedMemory, allocated);
    maxReservedMemory = std::max(maxReservedMemory, reserved);
    maxUnusedReservedMemory = std::max(maxUnusedReservedMemory, unused);
    DrawItems("Profiler Information",
              {{"Supported:", false},
               {"Enabled:", false},
               {"Enable Binary Log:", false},
               {"Lua Used Size:", MemoryText(ofScripts)},
               {"Lua Heap Size:", MemoryText(ofScripts)},
               {"Used Heap Size:", MemoryText(allocated)},
               {"Total Allocated Memory:", MemoryText(allocated)},
               {"Max Total Allocated Memory:", MemoryText(maxAllocatedMemory)},
               {"Total Reserved Memory:", MemoryText(reserved)},
               {"Max Total Reserved Memory:", MemoryText(maxReservedMemory)},
               {"Total Unused Reserved Memory:", MemoryText(unused)},
               {"Max Total Unused Reserved Memory:", MemoryText(maxUnusedReservedMemory)},
               {"Temp Allocator Size:", MemoryText(0)}});
}

}  // namespace DAvevorizi
