#pragma once

#include "engine/base/slot.h"
#include "frame/base/mono_singleton.h"

namespace DAvevorizi {

// The root of the running game, made in the first scene and kept through all others. It sets up what the
// whole app needs, and holds the game's speed. A pause here is the game's own; the app may run in front
// meanwhile.
class GameManager : public MonoSingleton<GameManager> {
public:
    static void Init();  // Makes it from the built-in template "GameManager".

    // What upper layers set up with it: first what everything else asks, then the modules that need the rest.
    static inline Engine::Slot<void()> installServices{"GameManager::installServices"};
    static inline Engine::Slot<void()> startModules{"GameManager::startModules"};

    int FrameRate() const { return m_FrameRate; }
    void SetFrameRate(int framesPerSecond);
    float GameSpeed() const { return m_GameSpeed; }
    void SetGameSpeed(float speed);  // 0 is a pause.
    bool IsGamePaused() const { return m_GameSpeed <= 0; }
    bool IsNormalGameSpeed() const { return m_GameSpeed == 1; }
    bool RunInBackground() const { return m_RunInBackground; }
    void SetRunInBackground(bool runs);
    bool NeverSleep() const { return m_NeverSleep; }
    void SetNeverSleep(bool never);

    void PauseGame();
    void ResumeGame();  // At the speed from before the pause.
    void ResetNormalGameSpeed() { SetGameSpeed(1); }

    void OnCreated() override;
    void OnDestroyed() override;

    void Fields(auto& io) {
        io("m_FrameRate", m_FrameRate);
        io("m_GameSpeed", m_GameSpeed);
        io("m_GameSpeedBeforePause", m_GameSpeedBeforePause);
        io("m_RunInBackground", m_RunInBackground);
        io("m_NeverSleep", m_NeverSleep);
    }

private:
    static constexpr float m_DefaultDPI = 96;

    void OnLowMemory();

    int m_FrameRate = 60;
    float m_GameSpeed = 1, m_GameSpeedBeforePause = 1;
    bool m_RunInBackground = true, m_NeverSleep = true;
};

}  // namespace DAvevorizi
