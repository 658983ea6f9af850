#pragma once

#include "script/lua/state.h"

// Shows the host's classes and callback types to the scripts.
class LuaBinder {
public:
    static void Bind(Lua::State& state);

    // The list of everything shown stands above all that it names and is handed in from there.
    static inline void (*contents)(Lua::State& state) = nullptr;
};
