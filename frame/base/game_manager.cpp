#include "frame/base/game_manager.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/device/application.h"
#include "engine/device/screen.h"
#include "frame/base/utility_converter.h"

namespace DAvevorizi {

using Engine::Application;
using Engine::Screen;
using Engine::World;

void GameManager::Init() {
    auto made = Engine::Resources::Load<Engine::Template>("GameManager");
    if (!made) throw Engine::NullReferenceError("there is no built-in template \"GameManager\"");
    made->Root().Clone().SetName("GameManager");
}

void GameManager::OnCreated() {
    MonoSingleton::OnCreated();
    if (Instance().Get() != this) return;
    Owner().KeepAcrossScenes();

    if (installServices) installServices();
    Log::SetLogHelper(std::make_shared<DefaultLogHelper>());
    SetFrameRate(m_FrameRate);
    SetGameSpeed(m_GameSpeed);
    SetRunInBackground(m_RunInBackground);
    SetNeverSleep(m_NeverSleep);
    float density = Screen::Density();
    Utility::Converter::SetScreenDpi(density > 0 ? density : m_DefaultDPI);
    if (startModules) startModules();

    World::Current().lowMemory.Add({this, &GameManager::OnLowMemory});
}

void GameManager::OnDestroyed() {
    World::Current().lowMemory.Remove({this, &GameManager::OnLowMemory});
    MonoSingleton::OnDestroyed();
}

void GameManager::SetFrameRate(int framesPerSecond) {
    m_FrameRate = framesPerSecond;
    Application::targetFrameRate = framesPerSecond;
}

void GameManager::SetGameSpeed(float speed) {
    m_GameSpeed = std::max(speed, 0.0f);
    World::Current().time.scale = m_GameSpeed;
}

void GameManager::SetRunInBackground(bool runs) {
    m_RunInBackground = runs;
    Application::runInBackground = runs;
}

void GameManager::SetNeverSleep(bool never) {
    m_NeverSleep = never;
    Screen::sleepTimeout = never ? Screen::neverSleep : Screen::sleepAsTheSystemSays;
}

void GameManager::PauseGame() {
    if (IsGamePaused()) return;
    m_GameSpeedBeforePause = m_GameSpeed;
    SetGameSpeed(0);
}

void GameManager::ResumeGame() {
    if (IsGamePaused()) SetGameSpeed(m_GameSpeedBeforePause);
}

void GameManager::OnLowMemory() { Log::Info("Low memory reported..."); }

}  // namespace DAvevorizi
