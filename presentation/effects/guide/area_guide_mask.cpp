/*
 * Turns a touch on the screen into a place under the root node and lets the subclass's IsHole
 * decide whether the mask takes it.
 */
#include "presentation/effects/guide/area_guide_mask.h"

#include "presentation/effects/own_material.h"

using namespace Engine;

namespace Guide {

void AreaGuideMask::OnCreated() {
    m_Image = Owner().Need("");
    m_Material = GiveOwnMaterial(*m_Image);
    constexpr auto root = "UI/UICanvas/UIRoot";
    auto found = SceneObject::Find(root);
    if (!found) throw NullReferenceError("the tutorial's mask finds no " + std::string(root));
    m_UIRoot = found->Need("");
}

bool AreaGuideMask::IsRaycastLocationValid(Vector2 screenPoint) {
    // Without the root nothing can be measured, so the touch is taken.
    if (!m_UIRoot) return true;
    m_TouchPosition = m_UIRoot->FromScreen(screenPoint);
    return !IsHole(m_TouchPosition);
}

}  // namespace Guide
