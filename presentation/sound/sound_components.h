#pragma once

#include "engine/scene/curve.h"
#include "engine/scene/scene_object.h"

namespace DAvevorizi {

// Lets an animation of its object play sounds.
class AnimationSoundEvent : public Engine::Component {
public:
    void PlaySound(std::string soundName);

    void Fields(auto& io) {
        io("m_Path", m_Path);
        io("m_SoundGroupName", m_SoundGroupName);
    }
    static void Operations(auto& list) { list("PlaySound", &AnimationSoundEvent::PlaySound); }

private:
    std::string m_Path, m_SoundGroupName = "SoundEffect";
};

}  // namespace DAvevorizi

// Sounds whenever its object is switched on.
class GameObjectSound : public Engine::Component {
public:
    static constexpr const char* SoundGroup = "SoundEffect";

    void Fields(auto& io) {
        io("path", path);
        io("soundName", soundName);
    }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string path, soundName;
    int audioId = 0;
};

// Sounds without end, as loud as suits the place of its object on the screen.
class GameObject3DSound : public Engine::Component {
public:
    static constexpr const char* SoundGroup = "SoundEffect";

    std::string path, soundName;
    // How loud it is at a distance from the middle of the screen. What the last key's time reaches is the
    // whole screen at 1.
    Engine::Curve curve;

    void Play();
    void Stop(float fadeOutSeconds);
    void SetRate(float rate);

    void Fields(auto& io) {
        io("path", path);
        io("soundName", soundName);
        io("curve", curve);
    }
    void OnStart() override;
    void OnFrame(float step) override;
    void OnDestroyed() override { Stop(0); }

private:
    int m_audioId = 0;
    Engine::Vector2 m_screenCenter;
    float r1 = 0, r2 = 0;  // The half axes of the ellipse at which the distance is 1, in pixels.
};
