#include "bindings/preloads.h"

#include "engine/base/text.h"
#include "script/lua/class.h"

namespace Bindings {
namespace {

constexpr const char* preloads[] = {
    "Engine.MeshRenderer",
    "Engine.BoxCollider",
    "Engine.MeshCollider",
    "Engine.SphereCollider",
    "Engine.CharacterController",
    "Engine.CapsuleCollider",
    "Engine.ClipPlayer",
    "Engine.AnimationClip",
    "Engine.AnimationState",
    "Engine.BlendWeights",
    "Engine.RenderTexture",
    "Engine.Rigidbody",
};

int OpenClass(lua_State* L) {
    auto name = Lua::Value<std::string>::Read(L, 1);
    Lua::State::Of(L).FindTable(name).Push(L);
    if (!Lua::FindType(L, -1)) throw Lua::ScriptError(Engine::Format(Lua::ErrorText::leftOut, name));
    return 1;
}

}  // namespace

void BindPreloads(Lua::State& state) {
    for (const char* name : preloads) state.Preload(name, Lua::Guarded<OpenClass>);
}

}  // namespace Bindings
