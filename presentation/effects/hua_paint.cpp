/*
 * Leads a number of the image's material by a tween, one paint at a time.
 */
#include "presentation/effects/hua_paint.h"

using namespace Engine;

void HuaPaint::DoPaint(const std::string& sName, float fTime) {
    // Left running, the old tween would go on writing to the material.
    if (paint_) paint_->Stop();
    DoSetTable(sName, 0);
    paint_ =
        Tween::FromTo<float>(0, 1, [this, sName](float progress) { DoSetTable(sName, progress); }, fTime);
    paint_->Play(this);
}

void HuaPaint::ChangePaint(const Ref<Texture>& vTop, const Ref<Texture>& vUnder) {
    oMaterial->SetTexture("_TopTex", vTop);
    oMaterial->SetTexture("_UnderTex", vUnder);
}
