#pragma once

#include "engine/ui/graphic.h"

// One widget of a group that lights up in turn. How bright it gets and how often its light comes back is said
// by its material.
class AmbilightItem {
public:
    Engine::Ref<Engine::Graphic> graphic;
    float duration = 0;  // Seconds that the light stays on.

    void Init();   // Reads the material, and switches the light off.
    void Reset();  // Off.
    void Light();

    Engine::Ref<Engine::Material> Material() const { return graphic ? graphic->Material() : nullptr; }
    float Brightness() const { return _brightness; }
    float Interval() const { return _interval; }
    Engine::Vector3 Pos() const { return graphic->Place().Position(); }
    const std::string& Name() const { return graphic->Owner().Name(); }

    void Fields(auto& io) {
        io("graphic", graphic);
        io("duration", duration);
    }

private:
    float _brightness = -1, _interval = -1;
};
