/*
 * Checks that a TimeLimit ends endless scripts, even those that catch errors or loop in a
 * coroutine, and that the same State still works under a longer limit and after it.
 */
#include "script/lua/time_limit.h"

#include <gmock/gmock.h>

#include "engine/scene/world.h"

TEST(TimeLimit, EndsScriptsThatNeverWould) {
    Engine::World world;
    Lua::State scripts(nullptr);
    scripts.RunText("function spin() local n = 0 for i = 1, 1e5 do n = n + i end return n end");
    scripts.RunText("for i = 1, 100 do spin() end");  // It is compiled by now.
    for (const char* text :
         {"while true do end", "while true do spin() end", "while true do pcall(spin) end",
          "while true do pcall(error, 'again') end", "coroutine.wrap(function() while true do end end)()",
          "local s = {} while true do s[#s % 9 + 1] = tostring(s) end"}) {
        Lua::TimeLimit limit(scripts, 0.05f);
        try {
            scripts.RunText(text);
            ADD_FAILURE() << text;
        } catch (const Lua::ScriptError& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr("the script runs for too long")) << text;
        }
    }
    {
        Lua::TimeLimit limit(scripts, 60);
        // The sum of 1 to 100000 is 100000 * 100001 / 2 = 5000050000.
        scripts.RunText("assert(spin() == 5000050000)");
    }
    // With the limit gone, the compiler must be on again.
    scripts.RunText("assert(jit.status() and spin() == 5000050000)");
}
