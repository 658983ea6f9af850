/*
 * Builds a canvas of its own below the owner and a shield that fills it; Surface removes both by
 * destroying the shield's parent.
 */
#include "debug/gui/shield.h"

#include "engine/ui/canvas.h"

namespace Gui {
namespace {

constexpr int aboveEverything = 32001;  // The phone's own dialogs are one below.

}  // namespace

Shield& Shield::Below(Engine::SceneObject& owner) {
    Engine::SceneObject& screen = Engine::SceneObject::Create("Shield", &owner);
    auto& canvas = screen.Add<Engine::Canvas>();
    canvas.SetSortingOrder(aboveEverything);
    canvas.SetReference({});
    auto& shield = Engine::SceneObject::Create("Surface", &screen).Add<Shield>();
    shield.Frame().FillParent();
    return shield;
}

}  // namespace Gui
