#include "bindings/left_out.h"

namespace Bindings {
namespace {

// What scripts may ask for and the engine doesn't have: it draws and moves no solid bodies, and packs pictures
// by itself.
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
    "Engine.SpriteAtlas",
    "Engine.SpriteMask",
    "Engine.Physics",
    "Engine.Physics2D",
    "Engine.Rigidbody2D",
    "Engine.BoxCollider2D",
    "Engine.CircleCollider2D",
    "Engine.CapsuleCollider2D",
    "Engine.PolygonCollider2D",
    "Engine.EdgeCollider2D",
};

}  // namespace

std::span<const char* const> LeftOut() { return leftOut; }

void BindLeftOut(const Lua::Module& global) {
    for (const char* name : leftOut) Lua::Module(global, name).Refuse();
}

}  // namespace Bindings
