/*
 * Sets up a Lua state with its libraries and module search, and lets the host run scripts and look
 * things up in it. The constructor stores the State's address in the registry, so that static
 * callbacks such as Search get back to it through Of. Source text comes from Read, which asks the
 * loader first and the built-in base scripts second. LoadText compiles it, and the host's entry
 * points run it under a Call.
 */
#include "script/lua/state.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "script/lua/adapter.h"
#include "script/lua/any_value.h"
#include "script/lua/base_scripts.h"
#include "script/lua/libraries.h"

namespace Lua {
namespace {

int Trace(lua_State* L) {
    PushTrace(L, L, 1);
    return 1;
}

int Report(lua_State* L) {
    Engine::Log::Exception(ScriptError::FromTrace(Value<std::string_view>::Read(L, 1)));
    return 0;
}

// The terminal shows the log, and its files keep it.
int Print(lua_State* L) {
    std::string line;
    int count = lua_gettop(L);
    for (int i = 1; i <= count; ++i) (line += i > 1 ? "\t" : "") += Value<AnyText>::Read(L, i).text;
    Engine::Log::Info(line);
    return 0;
}

void OpenBeats(lua_State* L) {
    lua_pushcfunction(L, Guarded<Print>);
    lua_setglobal(L, "print");
    static constexpr luaL_Reg functions[] = {
        {"report", Guarded<Report>}, {"trace", Trace}, {nullptr, nullptr}};
    RunBaseScript(L, "beats", functions);
}

// Leaves the compiled chunk on top of the stack for the caller to run or return. On failure Lua
// leaves its message there instead, which becomes the ScriptError.
void LoadText(lua_State* L, std::string_view text, const std::string& chunkName) {
    if (luaL_loadbuffer(L, text.data(), text.size(), chunkName.c_str()))
        throw ScriptError(std::string(Value<std::string_view>::Read(L, -1)));
}

int OpenLibraries(lua_State* L) {
    for (auto open : {OpenClasses, OpenObjects, OpenCallbacks, OpenLists, OpenEvents, OpenIntegers,
                      OpenValues, OpenRoutines, OpenBeats})
        open(L);
    Push(L, OutMarker());
    lua_setglobal(L, "out");
    return 0;
}

// Reading a field may run a script, so this is called like one.
int FindByName(lua_State* L) {
    lua_pushvalue(L, LUA_GLOBALSINDEX);
    for (const auto& part : Engine::Split(Value<std::string_view>::Read(L, 1), ".")) {
        // For "SceneMgr.ChangeScene" the walk goes from the globals to SceneMgr to ChangeScene. A
        // missing part or one that is no table ends it without a result, and Find, which asks for
        // one, then gets nil.
        if (!lua_istable(L, -1)) return 0;
        lua_getfield(L, -1, part.c_str());
    }
    return 1;
}

void Find(Call& call, const std::string& name) {
    lua_pushcfunction(call.L, FindByName);
    Push(call.L, name);
    call.Run(1, 1);
}

}  // namespace

State::State(std::unique_ptr<Loader> loader) : loader_(std::move(loader)), stack_{luaL_newstate()} {
    lua_State* L = stack_.L;
    lua_gc(L, LUA_GCSTOP, 0);
    lua_pushlightuserdata(L, this);
    lua_setfield(L, LUA_REGISTRYINDEX, "state");
    lua_pushcfunction(L, Trace);
    lua_pushvalue(L, 1);
    // luaL_ref pops what it stores, so it gets a copy, and Trace itself stays in slot 1. The
    // settop below keeps that slot and drops what lies above.
    stack_.tracer = luaL_ref(L, LUA_REGISTRYINDEX);
    lua_newtable(L);
    lua_setfield(L, LUA_REGISTRYINDEX, "held");

    luaL_openlibs(L);
    lua_getglobal(L, "package");
    lua_getfield(L, -1, "loaders");
    lua_pushcfunction(L, Guarded<Search>);
    lua_rawseti(L, -2, 2);  // After the one for preloaded modules, in place of those that look for files.
    // These two would look for C libraries. `require` stops at the first nil in the list, so
    // Search is the last one asked.
    for (int rest : {3, 4}) {
        lua_pushnil(L);
        lua_rawseti(L, -2, rest);
    }
    lua_settop(L, 1);

    Call open(*this);
    lua_pushcfunction(L, Guarded<OpenLibraries>);
    open.Run(0, 0);
    lua_gc(L, LUA_GCRESTART, 0);
}

// Anchors that are still in use lose their pointer before lua_close frees the stack. The
// finalizers that lua_close runs still find the State's members, which are destroyed only after
// this body.
State::~State() {
    for (const auto& held : held_)
        if (auto anchor = held.lock()) anchor->stack = nullptr;
    lua_close(L());
}

// Lua tells whole kilobytes and the remaining bytes apart: 3 and 100 make 3 * 1024 + 100 = 3172.
std::size_t State::MemoryInUse() const {
    return static_cast<std::size_t>(lua_gc(L(), LUA_GCCOUNT, 0)) * 1024 +
           static_cast<std::size_t>(lua_gc(L(), LUA_GCCOUNTB, 0));
}

// All coroutines share one registry, so each of their stacks leads to the same pointer. The
// constructor must have stored it before.
State& State::Of(lua_State* L) {
    lua_getfield(L, LUA_REGISTRYINDEX, "state");
    auto* state = static_cast<State*>(lua_touserdata(L, -1));
    lua_pop(L, 1);
    return *state;
}

// Gives the script a table of the functions as its only argument, empty when there are none, and
// leaves its one result on the stack for the caller to store or drop.
void RunBaseScript(lua_State* L, const char* name, const luaL_Reg* functions) {
    std::string path = std::string("base/") + name;
    LoadText(L, baseScripts.at(path), '@' + path);
    lua_newtable(L);
    if (functions) luaL_register(L, nullptr, functions);
    lua_call(L, 1, 1);
}

void State::Open(const char* name, lua_CFunction open) {
    Call call(*this);
    // This is the table behind package.loaded, where `require` looks first, so it gives out what
    // the opener returned.
    lua_getfield(call.L, LUA_REGISTRYINDEX, "_LOADED");
    lua_pushcfunction(call.L, open);
    call.Run(0, 1);
    lua_setfield(call.L, -2, name);
}

void State::Preload(const char* name, lua_CFunction open) {
    Call call(*this);
    lua_getglobal(call.L, "package");
    lua_getfield(call.L, -1, "preload");
    lua_pushcfunction(call.L, open);
    lua_setfield(call.L, -2, name);
}

// A loader's text hides the base script of the same name. Without a loader only base scripts are
// found.
std::optional<std::string> State::Read(const std::string& name) {
    auto text = loader_ ? loader_->Read(name) : std::nullopt;
    if (auto base = baseScripts.find(name); !text && base != baseScripts.end()) text = base->second;
    return text;
}

std::string State::PlacesTried(const std::string& name) {
    lua_getglobal(L(), "package");
    lua_getfield(L(), -1, "path");
    auto places = Engine::Split(Value<std::string_view>::Read(L(), -1), ";");
    lua_pop(L(), 2);
    // With the path "./?.lua;lib/?.lua" the name "a/b" gives "./a/b.lua" and "lib/a/b.lua".
    for (auto& place : places) place = Engine::ReplaceAll(place, "?", name);
    if (loader_) std::ranges::copy(loader_->PlacesTried(name), std::back_inserter(places));
    std::string text;
    for (const auto& place : places) text += "\n\tno file '" + place + '\'';
    return text;
}

// `require` takes a function as the module's loader and adds a string to its message if no loader
// is found. "ui.menu" is read as "ui/menu".
int State::Search(lua_State* L) {
    std::string name = Engine::ReplaceAll(Value<std::string>::Read(L, 1), ".", "/");
    State& state = Of(L);
    if (auto text = state.Read(name))
        LoadText(L, *text, '@' + name);
    else
        Push(L, state.PlacesTried(name));
    return 1;
}

void State::RunFile(const std::string& name) {
    auto text = Read(name);
    if (!text) throw ScriptError(Engine::Format(ErrorText::noFile, name) + PlacesTried(name));
    RunText(*text, '@' + name);
}

void State::RunText(const std::string& text, const std::string& chunkName) {
    Call call(*this);
    LoadText(L(), text, chunkName);
    call.Run(0, 0);
}

Table State::Require(const std::string& module) {
    Call call(*this);
    lua_getglobal(L(), "require");
    Push(L(), module);
    call.Run(1, 1);
    return Value<Table>::Read(L(), -1);
}

// A value that exists but is no function counts as missing, too.
Function State::FindFunction(const std::string& name, Miss miss) {
    Call call(*this);
    Find(call, name);
    if (lua_isfunction(L(), -1)) return Function(L(), -1);
    if (miss == Miss::Log) Engine::Log::Error(Engine::Format(ErrorText::noFunction, name));
    return {};
}

Table State::FindTable(const std::string& name) {
    Call call(*this);
    Find(call, name);
    return lua_istable(L(), -1) ? Table(L(), -1) : Table();
}

}  // namespace Lua
