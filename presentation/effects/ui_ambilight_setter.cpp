/*
 * Copies all its settings into the image's material each frame, so edits show while the game runs.
 */
#include "presentation/effects/ui_ambilight_setter.h"

void UIAmbilightSetter::OnFrame(float) {
    if (!_mat) return;
    _mat->SetFloat("_Alpha", alpha);
    _mat->SetColor("_Light", lightColor);
    _mat->SetVector("_LightRect", lightRect);
    _mat->SetFloat("_Brightness", brightness);
    _mat->SetFloat("_SoftSide", softSide);
    _mat->SetFloat("_Rad", rad);
}
