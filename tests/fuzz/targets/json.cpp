#include "engine/base/json.h"

#include "tests/fuzz/target.h"

static const FuzzTarget target(__FILE__, {R"({"a": [1, 2.5e3, "喵\n", null, true], "b": {}})", "[1e400, -0]"},
                               [](std::string_view bytes) {
                                   auto json = Engine::Json::Parse(bytes);
                                   if (!json) return;
                                   if (Engine::Json::Parse(json->WriteIndented()) != json) std::abort();
                               });
