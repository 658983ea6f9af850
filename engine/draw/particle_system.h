#pragma once

#include "engine/draw/renderer.h"
#include "engine/scene/curve.h"

namespace Engine {

// Throws many small pictures, each of which flies, turns and fades for itself: sparks, dust, hearts. The
// object's own up direction is where they fly to.
class ParticleSystem : public Renderer {
public:
    Ref<Engine::Sprite> sprite;
    bool playAtStart = true;  // And whenever its object is switched on again.
    bool loop = true;
    float duration = 5;  // How long it throws; with `loop` it begins anew then.
    float rate = 10;     // Particles a second,
    int burst = 0;       // and how many more at once when it begins.
    float lifetime = 1;  // Of a particle, in seconds.
    float speed = 1;     // At its birth, in units a second.
    float spread = 30;   // How many degrees it may fly to either side.
    float radius = 0;    // Around the object, where it is born.
    float gravity = 0;   // Downwards, in units a second a second.
    float spin = 0;      // Degrees a second; each goes its own way round.
    float size = 1;      // Of the sprite,
    Curve sizeOverLife;  // times this, by the share of its life that has passed. No keys count as 1.
    Color color, endColor;
    int most = 200;  // At a time.

    // Those of its children with it. Stopping ends only the throwing: what flies, flies on.
    void Play();
    void Stop();
    bool IsPlaying() const { return emitting_; }
    int Count() const { return static_cast<int>(particles_.size()); }

    void Fill(Shape& shape) const override;

    void Fields(auto& io) {
        io("sprite", sprite);
        io("playAtStart", playAtStart);
        io("loop", loop);
        io("duration", duration);
        io("rate", rate);
        io("burst", burst);
        io("lifetime", lifetime);
        io("speed", speed);
        io("spread", spread);
        io("radius", radius);
        io("gravity", gravity);
        io("spin", spin);
        io("size", size);
        io("sizeOverLife", sizeOverLife);
        io("color", color);
        io("endColor", endColor);
        io("most", most);
        Renderer::Fields(io);
    }
    static void Operations(auto& list) {
        list("Play", &ParticleSystem::Play);
        list("Stop", &ParticleSystem::Stop);
    }
    void OnEnabled() override;
    void OnStart() override;
    void OnFrame(float step) override;
    void OnDisabled() override;

private:
    struct Particle {
        Vector3 place, velocity;  // In the world.
        float age = 0, angle = 0, spin = 0;
    };

    void Begin();
    void Throw(int count);
    void Move(float step);

    std::vector<Particle> particles_;
    bool started_ = false, emitting_ = false;
    float time_ = 0, due_ = 0;
};

}  // namespace Engine
