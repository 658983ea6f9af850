#include "engine/base/files.h"
#include "script/lua/extensions.h"
#include "script/lua/state.h"
#include "tests/fuzz/target.h"

// A message of a known schema, and a schema of its own.
static const FuzzTarget target(__FILE__, {"tests/fuzz/pb/*"}, [](std::string_view bytes) {
    static Lua::State state{nullptr};
    static const bool ready = [] {
        Lua::OpenExtensions(state);
        state.FindFunction("pb.load")(Engine::ReadFile("tests/fuzz/pb/schema").value());
        return true;
    }();
    try {
        if (ready) state.FindFunction("pb.decode")(std::string("shop.Order"), std::string(bytes));
    } catch (const Engine::Error&) {
    }
    Lua::State other{nullptr};
    Lua::OpenExtensions(other);
    other.FindFunction("pb.load")(std::string(bytes));
});
