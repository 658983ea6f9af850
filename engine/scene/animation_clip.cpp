/*
 * Reads, copies and extends animation clips. Reading and adding both keep the events sorted by
 * time, which Events() promises to those who play the clip.
 */
#include "engine/scene/animation_clip.h"

#include <algorithm>

#include "engine/scene/asset_json.h"

namespace Engine {

Ref<AnimationClip> AnimationClip::Read(std::string_view text, const std::string& name,
                                       const AssetFinder& assets) {
    auto clip = ReadAssetJson<AnimationClip>(text, name, assets);
    // Stable, so events of the same time keep their order in the file.
    std::ranges::stable_sort(clip->events_, {}, &ClipEvent::time);
    return clip;
}

Ref<AnimationClip> AnimationClip::Copy() const {
    auto copy = Asset::Make<AnimationClip>();
    copy->name = name;
    copy->loop = loop;
    copy->curves = curves;
    copy->length_ = length_;
    copy->events_ = events_;
    return copy;
}

float AnimationClip::Length() const {
    float length = length_;
    for (const ClipCurve& curve : curves) length = std::max(length, curve.keys.Length());
    return length;
}

void AnimationClip::AddEvent(ClipEvent event) {
    // Goes behind events of the same time: a new 0.5 among 0, 0.5 and 1 lands at index 2.
    events_.insert(std::ranges::upper_bound(events_, event.time, {}, &ClipEvent::time), std::move(event));
}

}  // namespace Engine
