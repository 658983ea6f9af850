/*
 * Finds a model's renderers once, on creation, and swaps their materials for glowing ones between
 * Play and Stop. A part's tween marks it as glowing, and its backup holds what Stop gives back.
 */
#include "presentation/effects/highlight_component.h"

#include <algorithm>

#include "engine/draw/sprite_renderer.h"

using namespace Engine;

void HighlightComponent::OnCreated() {
    for (const auto& renderer : Owner().GetAllInside<Renderer>()) parts_.push_back({renderer});
    std::ranges::stable_partition(parts_,
                                  [](const Part& part) { return !part.renderer.As<SpriteRenderer>(); });
    m_TargetShader = Shader::Find("R41/Unlit/Highlight");
}

void HighlightComponent::Play() {
    for (Part& part : parts_) {
        // Going on here would store the glowing material as the backup.
        if (!part.renderer || part.tween) continue;  // It glows already.
        // May be null, and Stop then gives null back.
        part.backup = part.renderer->SharedMaterial();
        auto light = Material::Of(m_TargetShader);
        if (part.backup) light->SetMainTexture(part.backup->MainTexture());
        light->SetColor("_HighlightColor", {0.13f, 0.13f, 0.13f, 1});
        part.renderer->SetMaterial(light);

        part.tween =
            Tween::FromTo<float>(0, 1, [light](float value) { light->SetFloat("_LightValue", value); }, 0.8f);
        // Up for 0.8 seconds and down for 0.8, until Stop ends it.
        part.tween->loops = -1;
        part.tween->loopKind = LoopKind::BackAndForth;
        part.tween->ease = Ease::InQuad;
        part.tween->Play(this);
    }
}

void HighlightComponent::Stop() {
    for (Part& part : parts_) {
        if (!part.tween) continue;
        std::exchange(part.tween, nullptr)->Stop();
        if (!part.renderer) continue;
        auto light = part.renderer->SharedMaterial();
        part.renderer->SetMaterial(part.backup);
        // Play made one for each part, so no other part loses its own.
        if (light) light->Unload();
    }
}
