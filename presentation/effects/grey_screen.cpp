#include "presentation/effects/grey_screen.h"

#include "engine/draw/graphics_device.h"
#include "engine/ui/graphic.h"

using namespace Engine;

void GreyScreen::SetGreyAmount(float greyAmount) {
    greyScaleAmount = std::clamp(greyAmount, 0.0f, 1.0f);
    bool grey = greyScaleAmount > 0;
    Shader::Global().SetKeyword("UGUI_GRAY", grey);
    // Widgets without a material of their own cost less than with one, so they have it only as long as they
    // need it.
    if (!grey)
        Graphic::standardMaterial = nullptr;
    else if (!Graphic::standardMaterial)
        Graphic::standardMaterial = Engine::Material::Of(Shader::Find("R41/UI/Default"));
}

const Ref<Engine::Material>& GreyScreen::Material() {
    if (!curMaterial) curMaterial = Engine::Material::Of(curShader);
    return curMaterial;
}

void GreyScreen::OnStart() {
    if (!GraphicsDevice::Ready() || (curShader && !curShader->Supported())) SetEnabled(false);
}

void GreyScreen::OnCameraPicture(DrawList& list, const Ref<Texture>& from, const Ref<RenderTexture>& to) {
    if (!curShader) return;
    Material()->SetFloat("_LuminosityAmount", greyScaleAmount);
    list.Copy(from, to, curMaterial);
}
