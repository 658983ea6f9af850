#pragma once

#include <span>

#include "script/lua/class.h"

namespace Bindings {

std::span<const char* const> LeftOut();

// Whoever uses one of them in a script gets an error that says so.
void BindLeftOut(const Lua::Module& global);

}  // namespace Bindings
