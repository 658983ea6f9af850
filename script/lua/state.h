#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "script/lua/function.h"

namespace Engine {
class Component;
}

namespace Lua {

// Where scripts are found: the main script by its file name, a module with '/' between the parts of its name.
class Loader {
public:
    virtual ~Loader() = default;
    virtual std::optional<std::string> Read(const std::string& name) = 0;
    virtual std::vector<std::string> PlacesTried(const std::string& name) const = 0;
};

enum class Miss { Log, Ignore };

// One running Lua with everything that scripts can reach in it. Main thread only.
class State {
public:
    explicit State(std::unique_ptr<Loader> loader);
    State(const State&) = delete;
    ~State();
    static State& Of(lua_State* L);  // Also from a coroutine.

    // Makes a library ready for `require`, now or when it is first asked for.
    void Open(const char* name, lua_CFunction open);
    void Preload(const char* name, lua_CFunction open);

    // A script's error comes back as a ScriptError.
    void RunFile(const std::string& name);
    void RunText(const std::string& text, const std::string& chunkName = "chunk");
    Table Require(const std::string& module);

    // By dotted name, "SceneMgr.ChangeScene". Absent when there is none, which is logged unless told
    // otherwise.
    Function FindFunction(const std::string& name, Miss miss = Miss::Log);
    Table FindTable(const std::string& name);

    // Frees what host and scripts let go of. Once a frame, so that no object ends in the midst of other work.
    void FreeReleased();
    void ReleaseLater(std::shared_ptr<void> object) { releasedObjects_.push_back(std::move(object)); }

    Engine::Ref<Engine::Component> routineOwner;  // Runs the routines of scripts.

    bool Busy() const { return stack_.depth > 0; }  // A script runs right now.
    std::size_t MemoryInUse() const;                // By all scripts, in bytes.
    lua_State* L() const { return stack_.L; }
    std::exception_ptr lastError;  // The last one that a host function ended with.
    // When a script's error passes through a host function to another script: where it came from.
    std::optional<ScriptError> passing;

private:
    friend class Reference;
    friend class Call;

    static int Search(lua_State* L);
    std::optional<std::string> Read(const std::string& name);
    std::string PlacesTried(const std::string& name);
    void Run(const std::string& text, const std::string& chunkName);
    std::shared_ptr<Reference::Anchor> Hold(lua_State* L, int at);

    std::unique_ptr<Loader> loader_;
    Stack stack_;
    std::vector<std::weak_ptr<Reference::Anchor>> held_;  // By number.
    std::shared_ptr<Reference::Released> released_ = std::make_shared<Reference::Released>();
    std::vector<std::shared_ptr<void>> releasedObjects_;
};

}  // namespace Lua
