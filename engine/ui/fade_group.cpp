#include "engine/ui/fade_group.h"

namespace Engine {

bool FadeGroup::Allows(const SceneObject& object) {
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        auto group = above->Get<FadeGroup>();
        if (!group || !group->Enabled()) continue;
        if (!group->interactable) return false;
        if (group->ignoresOuter) break;
    }
    return true;
}

}  // namespace Engine
