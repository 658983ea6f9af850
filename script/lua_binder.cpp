/*
 * Runs the registration function in contents, if one is set, on the given state and logs the
 * seconds it took.
 */
#include "script/lua_binder.h"

#include <chrono>

#include "engine/base/log.h"
#include "engine/base/text.h"

void LuaBinder::Bind(Lua::State& state) {
    auto start = std::chrono::steady_clock::now();
    if (contents) contents(state);
    std::chrono::duration<float> passed = std::chrono::steady_clock::now() - start;
    Engine::Log::Info(Engine::Format("Register lua type cost time: {0}", passed.count()));
}
