/*
 * Compares the Lua bindings with the bare Lua API: a bound method with a handwritten one, a call
 * into a script with a plain protected call, and the start of a full state with the start of the
 * luajit command. Each part uses Lua states of its own, so nothing carries over between them.
 */
#include <spawn.h>
#include <sys/wait.h>

#include "benchmarks/ratio.h"
#include "bindings/contents.h"
#include "script/lua/class.h"
#include "script/lua/extensions.h"

namespace {

struct Counter {
    double sum = 0;
    double Add(double amount, double times) { return sum += amount * times; }
};

// The same method as one writes it by hand.
int AddByHand(lua_State* L) {
    // Raises a Lua error unless the first argument carries the HandCounter metatable, so the cast
    // is reached only with a Counter.
    auto* counter = static_cast<Counter*>(luaL_checkudata(L, 1, "HandCounter"));
    double amount = luaL_checknumber(L, 2), times = luaL_checknumber(L, 3);
    lua_pushnumber(L, counter->Add(amount, times));
    return 1;
}

void MakeHandCounter(lua_State* L) {
    // Lua owns this memory and frees it when collecting. Counter has nothing to destroy, so the
    // metatable needs no __gc.
    new (lua_newuserdata(L, sizeof(Counter))) Counter;
    luaL_newmetatable(L, "HandCounter");
    // The metatable becomes its own __index, so handCounter:Add finds the function there.
    lua_pushvalue(L, -1);
    lua_setfield(L, -2, "__index");
    lua_pushcfunction(L, AddByHand);
    lua_setfield(L, -2, "Add");
    // Takes the metatable off the stack and leaves the userdata on top, where lua_setglobal
    // expects it.
    lua_setmetatable(L, -2);
    lua_setglobal(L, "handCounter");
}

void BoundMethod() {
    Lua::State state(nullptr);
    Lua::Module(state).Class<Counter>("Counter").New().Method<&Counter::Add>("Add");
    MakeHandCounter(state.L());
    // The loops run inside Lua, so entering the script is paid once for 100,000 method calls.
    state.RunText(R"(
        local counter = Counter.New()
        function Ours() for i = 1, 100000 do counter:Add(i, 2) end end
        function ByHand() for i = 1, 100000 do handCounter:Add(i, 2) end end
        handCounter, counter = handCounter, counter)");
    auto ours = state.FindFunction("Ours"), byHand = state.FindFunction("ByHand");
    Bench::Ratio(
        "a bound method with two numbers", "one written by hand", 1.1, [&] { ours(); }, [&] { byHand(); });
}

void ScriptCall() {
    Lua::State state(nullptr);
    state.RunText("function Double(x) return x * 2 end");
    auto function = state.FindFunction("Double");
    lua_State* L = state.L();
    lua_getglobal(L, "Double");
    // Pops the function and keeps it in the registry, so that the loop fetches it by number
    // instead of by name.
    int reference = luaL_ref(L, LUA_REGISTRYINDEX);
    // Volatile, so that the compiler must store each result and can't leave out the calls.
    volatile double result;
    Bench::Ratio(
        "a call into a script, with traceback", "a bare protected call", 1.6,
        [&] {
            for (int i = 0; i < 100'000; ++i) result = function.operator()<double>(i);
        },
        [&] {
            for (int i = 0; i < 100'000; ++i) {
                lua_rawgeti(L, LUA_REGISTRYINDEX, reference);
                lua_pushnumber(L, i);
                // One argument, one result, no message handler. Function and argument are replaced
                // by a single value, even on an error, so popping one keeps the stack level.
                lua_pcall(L, 1, 1, 0);
                result = lua_tonumber(L, -1);
                lua_pop(L, 1);
            }
        });
}

void Start() {
    Bench::Ratio(
        "start of the scripts' state with all libraries and classes", "the luajit command doing nothing", 1,
        [] {
            // The state dies at the end of the lambda, so closing it is part of the time.
            Lua::State state(nullptr);
            Lua::OpenExtensions(state);
            Bindings::BindAll(state);
        },
        [] {
            // Arrays rather than literals, because posix_spawnp wants pointers to writable
            // characters.
            char name[] = "luajit", option[] = "-e", nothing[] = "";
            char* arguments[] = {name, option, nothing, nullptr};
            pid_t process;
            // Waiting for the exit puts the command's whole life into the time. If it can't be
            // started, there is nothing to wait for.
            if (posix_spawnp(&process, name, nullptr, nullptr, arguments, environ) == 0)
                waitpid(process, nullptr, 0);
        });
}

}  // namespace

int main() {
    BoundMethod();
    ScriptCall();
    Start();
}
