/*
 * Switches the image's light on when it is enabled, at once or after the delay, by setting numbers
 * in its material. The brightness found at the start is kept, since darkness is made by writing 0
 * over it.
 */
#include "presentation/effects/ambilight_helper.h"

#include "presentation/effects/call_later.h"
#include "presentation/effects/light_phase.h"
#include "presentation/effects/own_material.h"

void AmbilightHelper::OnCreated() {
    _img = Owner().Need("");
    _mat = GiveOwnMaterial(*_img);
    _interval = _mat->Float("_Interval");
    _brightness = _mat->Float("_Brightness");
}

void AmbilightHelper::OnEnabled() {
    if (delay <= 0) return StartLight();
    _mat->SetFloat("_Brightness", 0);
    start_ = CallLater(*this, delay, [this] { StartLight(); });
}

void AmbilightHelper::StartLight() {
    if (_block) return;
    _mat->SetFloat("_Offset", LightPhase(_interval));
    _mat->SetFloat("_Brightness", _brightness);
}

void AmbilightHelper::BlockLight(bool block) {
    _block = block;
    _mat->SetFloat("_Brightness", block ? 0 : _brightness);
}

void AmbilightHelper::OnDisabled() {
    // The timer runs on while the owner is off, and would light the image then.
    if (start_) start_->Stop();
}

void AmbilightHelper::OnDestroyed() {
    if (_img) _img->SetMaterial(nullptr);
    if (_mat) _mat->Unload();
}
