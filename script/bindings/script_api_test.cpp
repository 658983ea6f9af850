/*
 * Checks the bindings against a list of the names that scripts use. It binds everything into a
 * fresh Lua state, looks up each listed path and member, and compares what it can't find with the
 * list of known gaps.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/base/text.h"
#include "engine/scene/world.h"
#include "script/bindings/contents.h"
#include "script/lua/any_value.h"
#include "script/lua/state.h"

namespace {

// A file that can't be opened gives an empty list, not an error.
std::vector<std::string> Lines(const std::string& file) {
    std::vector<std::string> lines;
    std::ifstream stream(file);
    for (std::string line; std::getline(stream, line);) lines.push_back(line);
    return lines;
}

}  // namespace

// The game's scripts call these names. What isn't built yet is listed as left out, and nothing else is missing.
TEST(ScriptApi, HasEveryNameThatTheGameCalls) {
    Engine::World world;
    Lua::State state(nullptr);
    Bindings::BindAll(state);
    std::vector<std::string> missing;
    for (const auto& line : Lines("tests/data/script_api.txt")) {
        // A line such as "A.B: Foo Bar" asks for the members Foo and Bar of the table A.B.
        auto colon = line.find(':');
        std::string path = line.substr(0, colon);
        auto table = state.FindTable(path);
        table.Push(state.L());
        Lua::Type* type = Lua::FindType(state.L(), -1);
        lua_pop(state.L(), 1);
        // Without a type only the path is reported, not its members one by one.
        if (!type) {
            missing.push_back(path);
            continue;
        }
        std::istringstream members(line.substr(colon + 1));
        for (std::string name; members >> name;) {
            auto named = [&](const auto& member) { return name == member.name; };
            bool found = std::ranges::any_of(type->members, named) || name == "IntToEnum" ||
                         std::ranges::find(type->values, name, [](auto value) { return value.first; }) != type->values.end();
            // Last resort: a plain value in the table. Index 0 of the variant counts as absent.
            if (!found && !table.Get<Lua::Any>(name).index()) missing.push_back(path + '.' + name);
        }
    }
    // The texts must match in order too, so left_out.txt follows the order of script_api.txt, and
    // a name must leave it once it is bound.
    EXPECT_EQ(Engine::Join(missing, "\n"), Engine::Join(Lines("script/bindings/left_out.txt"), "\n"));
}
