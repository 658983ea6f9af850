#include "bindings/left_out.h"

namespace Bindings {
namespace {

// What scripts may ask for and the engine doesn't have: it draws and moves no solid bodies.
constexpr const char* leftOut[] = {
    "Engine.MeshRenderer",
    "Engine.BoxCollider",
    "Engine.MeshCollider",
    "Engine.SphereCollider",
    "Engine.CharacterController",
    "Engine.CapsuleCollider",
    "Engine.AnimationState",
    "Engine.BlendWeights",
    "Engine.Rigidbody",
    "Engine.Light",
    "Engine.Mesh",
    "Engine.ARCameraManager",
    "Engine.SkeletonAnimation",
};

}  // namespace

std::span<const char* const> LeftOut() { return leftOut; }

void BindLeftOut(const Lua::Module& global) {
    for (const char* name : leftOut) Lua::Module(global, name).Refuse();
}

}  // namespace Bindings
