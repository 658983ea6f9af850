#pragma once

#include "script/lua/state.h"

namespace Bindings {

// The classes that scripts get by `require 'Engine.ClipPlayer'`.
void BindPreloads(Lua::State& state);

}  // namespace Bindings
