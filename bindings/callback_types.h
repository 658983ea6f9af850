#pragma once

#include <span>

#include "engine/film/video_clip.h"
#include "script/lua/delegate_factory.h"

namespace Bindings {

// Callbacks that only scripts pass.
using ObjectLoaded = Engine::Delegate<void(Engine::Ref<Engine::Object>)>;
using VideoLoaded = Engine::Delegate<void(Engine::Ref<Engine::VideoClip>), struct VideoLoadedName>;

std::span<const Lua::CallbackType> AllCallbackTypes();

}  // namespace Bindings
