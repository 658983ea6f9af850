#pragma once

#include "engine/scene/component.h"
#include "engine/ui/image.h"

// Leads an image over to another material. It goes when that is done.
class ColorShader : public Engine::Component {
public:
    float fSingleSize = 1;

    // The image shows the first material while `_SingleSize` runs out in it, and then the second one.
    void StartPaintting(Engine::Ref<Engine::Material> FrontBlurGiftButtonForChange,
                        Engine::Ref<Engine::Material> FrontBlurGiftButton);

    void OnCreated() override { oImage = Owner().Need(""); }
    void OnFrame(float step) override;
    void Fields(auto& io) { io("fSingleSize", fSingleSize); }

private:
    Engine::Ref<Engine::Image> oImage;
    Engine::Ref<Engine::Material> oMaterial;
};
