#include "frame/base/utility.h"
#include "script/lua/state.h"
#include "tests/fuzz/target.h"

// A level becomes a script that is nothing but a table, whatever its texts and names say.
static const FuzzTarget target(
    __FILE__,
    {R"({"a]]b": "x\"..os.execute('id')..\"", "[5]": 1, "[ -5 ]": [1e999, -0.0], "end": "\\\r\n\u0000"})",
     R"({"[1]=os.exit(),[2]": "\\", "\\": "\\\"", "a\u2028b": 1, "[--1]": 2})"},
    [](std::string_view bytes) {
        static Lua::State state{nullptr};
        static const bool ready = [] {
            state.RunText(R"(function check(text)
                local chunk, why = loadstring(text)
                if not chunk then return why end
                local ran, result = pcall(setfenv(chunk, {}))
                return not ran and 'ran: ' .. tostring(result) or ''
            end)",
                          "check");
            return true;
        }();
        if (!ready) return;
        for (bool pretty : {false, true})
            for (bool numbers : {false, true}) {
                const std::string text = DAvevorizi::Utility::Json2Lua(bytes, pretty, numbers);
                const std::string why = state.FindFunction("check").template operator()<std::string>(text);
                const bool limit = why.contains("inf") || why.empty() || why.contains("too many") ||
                                   why.contains("too long") || why.contains("levels") ||
                                   why.contains("limit");
                if (!limit) {
                    std::fprintf(stderr, "BROKEN SCRIPT %s\n%s\n", why.c_str(), text.c_str());
                    std::abort();
                }
            }
    });
