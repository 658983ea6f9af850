/*
 * Registers the animation, navigation and timeline components with ComponentClass, through which
 * templates find a component by its class name.
 */
#include "engine/scene/animator.h"
#include "engine/scene/clip_player.h"
#include "engine/scene/nav_agent.h"
#include "engine/scene/nav_mesh.h"
#include "engine/scene/timeline_director.h"

namespace SetUp {

void engine_scene() {
    using namespace Engine;
    ComponentClass::Register<Animator, ClipPlayer, NavAgent, NavMesh, TimelineDirector>();
}

}  // namespace SetUp
