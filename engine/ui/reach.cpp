/*
 * Finds out what a pointer can touch. ObjectAt searches the shown graphics, TouchPoint tries
 * points of an object against it, and Includes also accepts what a reachable scroller could bring
 * into sight.
 */
#include "engine/ui/reach.h"

#include "engine/draw/screen_picture.h"
#include "engine/ui/graphic.h"
#include "engine/ui/scroll_rect.h"

namespace Engine {

Ref<SceneObject> Reach::ObjectAt(Vector2 point) const {
    if (!ScreenPicture::Area().Contains(point)) return nullptr;  // Most of a long list lies there.
    auto isHit = [&](const Ref<HitFilter>& filter) { return filter->IsHit(point); };
    // Runs from the back because what is shown later lies in front. An object without filters
    // passes, but one filter that says no lets the pointer through.
    for (auto front = shown.rbegin(); front != shown.rend(); ++front)
        if (front->takesPointer && front->clip.Contains(point) && front->graphic->Frame().Contains(point) &&
            std::ranges::all_of(front->graphic->Owner().GetAll<HitFilter>(), isHit))
            return front->graphic->Owner();
    return nullptr;
}

std::optional<Vector2> Reach::TouchPoint(const SceneObject& object) const {
    auto rect = object.Get<LayoutRect>();
    if (!rect || !object.Active()) return std::nullopt;
    auto corners = rect->Corners();
    Vector2 low{corners[0].x, corners[0].y}, size = Vector2{corners[2].x, corners[2].y} - low;
    // Something may lie over its middle and leave the rest free.
    for (float up : {0.5f, 0.1f, 0.9f})
        for (float across : {0.5f, 0.1f, 0.9f}) {
            Vector2 point = low + Vector2{size.x * across, size.y * up};
            // A hit on a child counts as well, such as the label of a button.
            if (auto hit = ObjectAt(point); hit && hit->IsInside(object)) return point;
        }
    return std::nullopt;
}

bool Reach::Includes(const SceneObject& object) const {
    if (!object.Active()) return false;
    if (TouchPoint(object)) return true;
    // Starts at the parent, so each call climbs and the recursion ends.
    auto scroller = object.Parent() ? object.Parent()->GetAbove<Scroller>() : nullptr;
    return scroller && Includes(dynamic_cast<Component&>(*scroller).Owner());
}

}  // namespace Engine
