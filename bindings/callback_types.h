#pragma once

#include <span>

#include "engine/base/asset.h"
#include "script/lua/delegate_factory.h"

namespace Bindings {

// Callbacks that only scripts pass.
using ObjectLoaded = Engine::Delegate<void(Engine::Ref<Engine::Object>)>;
using VideoLoaded = Engine::Delegate<void(Engine::Ref<Engine::Asset>), struct VideoLoadedName>;

std::span<const Lua::CallbackType> AllCallbackTypes();

}  // namespace Bindings
