#pragma once

#include "engine/ui/image.h"

// Brings its settings into the light material of its image, for who tries them out.
class UIAmbilightSetter : public Engine::Component {
public:
    float alpha = 1;
    Engine::Color lightColor;
    Engine::Vector4 lightRect{0, 0, 1, 1};
    float brightness = 1;
    float softSide = 1;
    float rad = 0;

    void OnStart() override { _mat = Owner().Need<Engine::Image>("").Material(); }
    void OnFrame(float step) override;
    void Fields(auto& io) {
        io("alpha", alpha);
        io("lightColor", lightColor);
        io("lightRect", lightRect);
        io("brightness", brightness);
        io("softSide", softSide);
        io("rad", rad);
    }

private:
    Engine::Ref<Engine::Material> _mat;
};
