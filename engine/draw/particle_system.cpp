#include "engine/draw/particle_system.h"

#include <cmath>
#include <numbers>

#include "engine/base/random.h"

namespace Engine {

void ParticleSystem::OnEnabled() {
    if (started_ && playAtStart) Begin();
}
void ParticleSystem::OnStart() {
    started_ = true;
    if (playAtStart && !emitting_) Begin();
}

void ParticleSystem::Play() {
    for (const auto& system : Owner().GetAllInside<ParticleSystem>()) system->Begin();
}
void ParticleSystem::Stop() {
    for (const auto& system : Owner().GetAllInside<ParticleSystem>()) system->emitting_ = false;
}

void ParticleSystem::OnDisabled() {
    emitting_ = false;
    particles_.clear();
}

void ParticleSystem::Begin() {
    emitting_ = true;
    time_ = due_ = 0;
    Throw(burst);
}

void ParticleSystem::OnFrame(float step) {
    Move(step);
    if (!emitting_) return;
    time_ += step;
    due_ += step * rate;
    const float whole = std::floor(due_);
    due_ -= whole;
    Throw(static_cast<int>(std::min(whole, static_cast<float>(most))));
    if (time_ < duration) return;
    emitting_ = false;
    if (loop) Begin();
}

void ParticleSystem::Throw(int count) {
    for (; count > 0 && Count() < most; --count) {
        const Vector2 offset = Random::InsideUnitCircle() * radius;
        const Quaternion aside = Quaternion::AngleAxis(Random::Range(-spread, spread), {0, 0, 1});
        particles_.push_back({.place = Place().ToWorld({offset.x, offset.y, 0}),
                              .velocity = Place().Rotation() * (aside * Vector3{0, speed, 0}),
                              .spin = Random::Range(-spin, spin)});
    }
}

void ParticleSystem::Move(float step) {
    for (Particle& particle : particles_) {
        particle.age += step;
        particle.velocity.y -= gravity * step;
        particle.place = particle.place + particle.velocity * step;
        particle.angle += particle.spin * step;
    }
    std::erase_if(particles_, [this](const Particle& particle) { return particle.age >= lifetime; });
}

void ParticleSystem::Fill(Shape& shape) const {
    if (!sprite) return;
    shape.texture = sprite->texture;
    const Rect& area = sprite->area;
    const Vector2 half = Vector2{area.width, area.height} / (2 * sprite->pixelsPerUnit);
    for (const Particle& particle : particles_) {
        const float life = particle.age / lifetime;
        const float scale = size * (sizeOverLife.keys.empty() ? 1 : sizeOverLife.At(life));
        const float angle = particle.angle * std::numbers::pi_v<float> / 180;
        const Vector2 right{std::cos(angle) * scale, std::sin(angle) * scale}, up{-right.y, right.x};
        const Color now{Lerp(color.r, endColor.r, life), Lerp(color.g, endColor.g, life),
                        Lerp(color.b, endColor.b, life), Lerp(color.a, endColor.a, life)};
        const auto first = static_cast<std::uint32_t>(shape.vertices.size());
        for (Vector2 corner : {Vector2{-1, 1}, {1, 1}, {1, -1}, {-1, -1}}) {
            const Vector2 at = right * (corner.x * half.x) + up * (corner.y * half.y);
            const Vector2 part{area.x + area.width * (corner.x + 1) / 2,
                               area.y + area.height * (corner.y + 1) / 2};
            shape.vertices.push_back(
                {{particle.place.x + at.x, particle.place.y + at.y}, now, part, particle.place.z});
        }
        for (std::uint32_t corner : {0, 1, 2, 0, 2, 3}) shape.triangles.push_back(first + corner);
    }
}

}  // namespace Engine
