/*
 * Runs Lua coroutines as engine routines. StartScript hands a Lua thread its arguments, and Run
 * resumes it again and again, waiting between steps for whatever it yielded: a kind of pause and
 * perhaps seconds. StartHost starts a Routine that a script already holds.
 */
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "script/lua/class.h"
#include "script/lua/libraries.h"

// A script's routine is a coroutine of Lua inside one of the engine, which knows when to go on.
namespace Lua {
namespace {

using Engine::Routine;
using Engine::RoutineHandle;

enum Pause : int { Frame, Seconds, FixedStep, EndOfFrame, RealSeconds };  // Any other number is a frame.

class Coroutine : public Reference {
public:
    // L_ is a bare pointer, which doesn't keep a Lua thread from being collected, so it mustn't
    // outlive the reference.
    Coroutine(lua_State* L, int at) : Reference(L, at), L_(lua_tothread(L, at)) {}

    struct Step {
        bool paused;
        Pause pause = Frame;
        float seconds = 0;
    };
    // The arguments must already lie on the thread's own stack.
    Step Resume(int arguments) const {
        Call guard(*this);
        int status = lua_resume(L_, arguments);
        if (status != 0 && status != LUA_YIELD) {
            // Lua doesn't unwind a failed coroutine's stack, so the trace can still be taken from
            // it.
            PushTrace(guard.L, L_, 0);
            throw ScriptError::FromTrace(Value<std::string_view>::Read(guard.L, -1));
        }
        Step step{.paused = status == LUA_YIELD};
        // Yielding nothing waits a frame.
        if (step.paused && lua_gettop(L_)) {
            step.pause = static_cast<Pause>(lua_tointeger(L_, 1));
            step.seconds = static_cast<float>(lua_tonumber(L_, 2));
        }
        // Old yielded values mustn't mix with what the next resume passes.
        lua_settop(L_, 0);
        return step;
    }

private:
    lua_State* L_;
};

// Taken by value, so that the coroutine's frame owns it across waits.
Routine Run(Coroutine coroutine, int arguments) {
    for (;;) {
        // Only the first resume passes arguments; later ones pass 0.
        auto step = coroutine.Resume(std::exchange(arguments, 0));
        if (!step.paused) co_return;
        switch (step.pause) {
            case Seconds:
                co_await Engine::Seconds(step.seconds);
                break;
            case RealSeconds:
                co_await Engine::RealSeconds(step.seconds);
                break;
            case FixedStep:
                co_await Engine::FixedStep();
                break;
            case EndOfFrame:
                co_await Engine::EndOfFrame();
                break;
            default:
                co_await Engine::NextFrame();
        }
    }
}

// For a thread and two arguments the top is 3, so 2 are moved.
int StartScript(lua_State* L) {
    Coroutine coroutine(L, 1);
    int arguments = lua_gettop(L) - 1;
    if (lua_State* stack = lua_tothread(L, 1); lua_checkstack(stack, arguments))
        lua_xmove(L, stack, arguments);
    Push(L, State::Of(L).routineOwner->StartRoutine(Run(coroutine, arguments)));
    return 1;
}

int StartHost(lua_State* L) {
    // Moved out, so the script's value is spent.
    Push(L, State::Of(L).routineOwner->StartRoutine(std::move(Value<Routine>::Read(L, 1))));
    return 1;
}

}  // namespace

void OpenRoutines(lua_State* L) {
    Module engine(Module(State::Of(L)), "Engine");
    engine.Class<RoutineHandle>("Routine").Method<&RoutineHandle::Stop>("Stop").Method<&RoutineHandle::Done>(
        "Done");

    static constexpr luaL_Reg functions[] = {
        {"startScript", Guarded<StartScript>}, {"startHost", Guarded<StartHost>}, {nullptr, nullptr}};
    RunBaseScript(L, "routines", functions);
}

}  // namespace Lua
