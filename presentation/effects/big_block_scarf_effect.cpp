/*
 * Cuts the sprite into strips for the shader and moves the scarf through a chain of tweens.
 * OnReduce stretches it and Step2 lets it go back, Step3 moves _TarY, and Step4 and Step5 raise
 * and lower _AmplitudePercent. Each step is started by a callback from the one before, partly
 * while that one still moves.
 */
#include "presentation/effects/big_block_scarf_effect.h"

#include "engine/base/log.h"
#include "presentation/effects/call_later.h"

using namespace Engine;

namespace VudurAdari {

void BigBlockScarfEffect::OnStart() {
    Log::Warning("Effect Start");
    auto renderer = Owner().Get<SpriteRenderer>();
    if (!renderer || !renderer->sprite) return;
    pSprite = renderer->sprite;
    pMat = renderer->Material();
    Slice(*pSprite);
    OnResume();
}

// So that a shader can bend it.
void BigBlockScarfEffect::Slice(Sprite& sprite) {
    constexpr int count = 10;
    const float width = sprite.area.width, height = sprite.area.height / count;
    sprite.vertices.clear();
    sprite.triangles.clear();
    for (int k = 0; k < count; ++k) {
        const float bottom = static_cast<float>(k) * height;
        // With a height of 100 the last strip runs from 90 to 99.99, so no corner lies at the full
        // height.
        const float top = k + 1 < count ? bottom + height : sprite.area.height - 0.01f;
        sprite.vertices.insert(sprite.vertices.end(), {{0, bottom}, {0, top}, {width, top}, {width, bottom}});
        // The strips share no corners: strip 2 has 8 to 11, and its triangles are 8, 9, 10 and 10,
        // 11, 8.
        for (int corner : {0, 1, 2, 2, 3, 0}) sprite.triangles.push_back(4 * k + corner);
    }
}

void BigBlockScarfEffect::OnResume() {
    if (!pMat) return;
    // ScaleTo measures against this, so call OnResume only while the scarf has its usual height.
    curScale = Place().localScale;
    pMat->SetFloat("_TarY", 1 - fInit);
    pMat->SetFloat("_Amplitude", fAmplitude);
    pMat->SetFloat("_AmplitudePeriod", fAmplitudePeriod);
    pMat->SetFloat("_Crest", fCrest);
    pMat->SetFloat("_CrestPeriod", fCrestPeriod);
    const Rect& area = pSprite->area;
    pMat->SetVector("_Rect",
                    {area.width / pSprite->pixelsPerUnit, area.height / pSprite->pixelsPerUnit, 0, 0});
    if (fDir == Dir::DOWN) pMat->SetVector("_Dir", {1, 0, 0, 0});
    if (fDir == Dir::UP) pMat->SetVector("_Dir", {-1, 0, 0, 0});
}

void BigBlockScarfEffect::OnReduce() {
    if (!pMat) return;
    bOverStep4 = false;
    ScaleTo(1 + 0.7f * fUnit, 3, Ease::InCirc)->completed.Add([this] { Step2(); });
}

void BigBlockScarfEffect::Step2() {
    ScaleTo(1, 6, Ease::Linear);
    // Step3 starts after 0.3 of the way back, which is 0.06 seconds with units of 1/30 second.
    CallLater(*this, 6 * fFrameUnit * 0.3f, [this] { Step3(); });
}

void BigBlockScarfEffect::Step3() {
    if (!pMat) return;
    const float end = pMat->Float("_TarY") + fUnit;
    // The mark is 0.7 of the end value, not of the way. From 0 to 0.2 it is 0.14, but from 0.6 to
    // 0.8 it is 0.56, which is passed from the start.
    Lead("_TarY", end, 14, Ease::OutBack)->updated.Add([this, end] {
        if (!bOverStep4 && pMat->Float("_TarY") >= end * 0.7f) Step4();
    });
}

void BigBlockScarfEffect::Step4() {
    if (!pMat) return;
    // The update callback comes again after the mark is passed; without this it would start Step4
    // each time.
    bOverStep4 = true;
    ScaleTo(1 - 0.2f * fUnit, 3, Ease::OutQuart);
    Lead("_AmplitudePercent", 1, 3, Ease::OutQuart)->completed.Add([this] { Step5(); });
}

void BigBlockScarfEffect::Step5() {
    if (!pMat) return;
    ScaleTo(1, 6, Ease::InOutSine);
    Lead("_AmplitudePercent", 0, 22, Ease::InOutQuad);
}

// As a part of its usual height.
std::shared_ptr<Tween> BigBlockScarfEffect::ScaleTo(float height, float frames, Ease ease) {
    auto scale = Tween::To<float>([this] { return Place().localScale.y; },
                                  [this](float y) { Place().localScale.y = y; }, curScale.y * height,
                                  frames * fFrameUnit);
    scale->ease = ease;
    scale->Play(this);
    return scale;
}

std::shared_ptr<Tween> BigBlockScarfEffect::Lead(const char* number, float to, float frames, Ease ease) {
    // Only the pointer to the name is kept, so the text has to outlive the tween, as a literal
    // does.
    auto lead = Tween::To<float>([this, number] { return pMat->Float(number); },
                                 [this, number](float value) { pMat->SetFloat(number, value); }, to,
                                 frames * fFrameUnit);
    lead->ease = ease;
    lead->Play(this);
    return lead;
}

}  // namespace VudurAdari
