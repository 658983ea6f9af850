/*
 * Finds a canvas by name or makes it, so callers that use one name share one canvas, and only the
 * first caller's order and reference count.
 */
#include "kit/ui/overlay_canvas.h"

namespace BKPublic::UI {

Engine::Ref<Engine::SceneObject> OverlayCanvas(const std::string& name, int sortingOrder,
                                               Engine::Vector2 reference) {
    if (auto existing = Engine::SceneObject::Find(name)) return existing;
    auto& object = Engine::SceneObject::Create(name);
    object.KeepAcrossScenes();
    auto& canvas = object.Add<Engine::Canvas>();
    canvas.SetSortingOrder(sortingOrder);
    canvas.SetReference(reference);
    return object;
}

}  // namespace BKPublic::UI
