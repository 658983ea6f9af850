#pragma once

#include "script/lua/state.h"

namespace Bindings {

void BindAll(Lua::State& state);

}  // namespace Bindings
