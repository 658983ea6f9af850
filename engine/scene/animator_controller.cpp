/*
 * Reads controllers and copies them together with their clips, so that one object's clips can
 * change while the shared ones stay as they are.
 */
#include "engine/scene/animator_controller.h"

#include <algorithm>

#include "engine/scene/asset_json.h"

namespace Engine {

Ref<AnimatorController> AnimatorController::Read(std::string_view text, const std::string& name,
                                                 const AssetFinder& assets) {
    return ReadAssetJson<AnimatorController>(text, name, assets);
}

std::vector<Ref<AnimationClip>> AnimatorController::Clips() const {
    std::vector<Ref<AnimationClip>> clips;
    // Keeps the order in which the states first name the clips, and skips states without one.
    for (const AnimatorState& state : states)
        if (state.clip && !std::ranges::count(clips, state.clip)) clips.push_back(state.clip);
    return clips;
}

Ref<AnimatorController> AnimatorController::CopyWithClips() const {
    auto copy = Asset::Make<AnimatorController>();
    copy->name = name;
    copy->states = states;
    copy->parameters = parameters;
    copy->transitions = transitions;
    // Each distinct clip is copied once and put into every state that used it, so states that
    // shared a clip share its copy.
    for (const auto& clip : Clips()) {
        auto own = clip->Copy();
        for (AnimatorState& state : copy->states)
            if (state.clip == clip) state.clip = own;
    }
    return copy;
}

}  // namespace Engine
