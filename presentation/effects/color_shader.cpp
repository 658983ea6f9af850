/*
 * Runs fSingleSize down to 0 in 1.5 seconds while OnFrame copies it into the first material, then
 * gives the image the second one and removes the component.
 */
#include "presentation/effects/color_shader.h"

#include "engine/scene/tween.h"

using namespace Engine;

void ColorShader::StartPaintting(Ref<Material> FrontBlurGiftButtonForChange,
                                 Ref<Material> FrontBlurGiftButton) {
    oMaterial = std::move(FrontBlurGiftButtonForChange);
    oImage->SetMaterial(oMaterial);
    auto runOut =
        Tween::To<float>([this] { return fSingleSize; }, [this](float size) { fSingleSize = size; }, 0, 1.5f);
    runOut->completed.Add([this, last = std::move(FrontBlurGiftButton)] {
        // The tween changes only the field, so its last value is written to the material here.
        OnFrame(0);
        oImage->SetMaterial(last);
        Destroy();
    });
    runOut->Play(this);
}

void ColorShader::OnFrame(float) {
    if (oMaterial) oMaterial->SetFloat("_SingleSize", fSingleSize);
}
