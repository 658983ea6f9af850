#pragma once

#include "engine/ui/image.h"
#include "engine/ui/pointer_event.h"

namespace Guide {

// A picture over the whole screen with holes. Touches go through the holes only, so that a player presses
// what the tutorial shows. Holes are told in units of the node "UI/UICanvas/UIRoot".
class AreaGuideMask : public Engine::Component, public Engine::HitFilter {
public:
    // Whether the mask takes a touch there, in pixels of the screen.
    bool IsRaycastLocationValid(Engine::Vector2 screenPoint);
    bool IsHit(Engine::Vector2 screenPoint) override { return IsRaycastLocationValid(screenPoint); }

    void OnCreated() override;

protected:
    virtual bool IsHole(Engine::Vector2 place) const = 0;

    Engine::Ref<Engine::Image> m_Image;
    Engine::Ref<Engine::Material> m_Material;  // The mask's own.

private:
    Engine::Ref<Engine::LayoutRect> m_UIRoot;
    Engine::Vector2 m_TouchPosition;
};

}  // namespace Guide
