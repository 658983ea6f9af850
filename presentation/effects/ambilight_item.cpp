/*
 * Lights a widget by writing back the brightness that Init found in its material, and does nothing
 * while there is no material.
 */
#include "presentation/effects/ambilight_item.h"

#include "presentation/effects/light_phase.h"

void AmbilightItem::Init() {
    if (!Material()) return;
    // This has to be read before Reset, which writes 0 over it.
    _brightness = Material()->Float("_Brightness");
    _interval = Material()->Float("_Interval");
    Reset();
}

void AmbilightItem::Reset() {
    if (Material()) Material()->SetFloat("_Brightness", 0);
}

void AmbilightItem::Light() {
    if (!Material()) return;
    if (_brightness < 0) Init();  // It got its material later.
    Material()->SetFloat("_Offset", LightPhase(_interval));
    Material()->SetFloat("_Brightness", _brightness);
}
