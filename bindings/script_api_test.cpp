#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "bindings/callback_types.h"
#include "bindings/contents.h"
#include "bindings/left_out.h"
#include "engine/base/text.h"
#include "engine/scene/world.h"
#include "script/lua/any_value.h"
#include "script/lua/module.h"

using testing::HasSubstr;

namespace {

struct ScriptApi : testing::Test {
    ScriptApi() { Bindings::BindAll(state); }

    // The script's error, or nothing.
    std::string ErrorOf(const std::string& script) {
        try {
            state.RunText(script);
        } catch (const Lua::ScriptError& error) {
            return error.what();
        }
        return "";
    }
    Lua::Type* FindClass(const std::string& path) {
        state.FindTable(path).Push(state.L());
        Lua::Type* type = Lua::FindType(state.L(), -1);
        lua_pop(state.L(), 1);
        return type;
    }
    bool Has(const std::string& path, const Lua::Type& type, const std::string& name) {
        return std::ranges::any_of(type.members, [&](auto& member) { return name == member.name; }) ||
               (type.base && Has(path, *type.base, name)) ||
               std::ranges::any_of(type.values, [&](auto& value) { return name == value.first; }) ||
               name == "IntToEnum" || state.FindFunction(path + '.' + name, Lua::Miss::Ignore);
    }

    Engine::World world;
    Lua::State state{nullptr};
};

}  // namespace

// The game's scripts call these names. Each is there or in the list of what is left out, and never in both.
TEST_F(ScriptApi, HasEveryNameThatTheGameCalls) {
    std::set<std::string> missing;
    std::ifstream names("tests/data/script_api.txt");
    ASSERT_TRUE(names);
    for (std::string line; std::getline(names, line);) {
        auto colon = line.find(':');
        std::string path = line.substr(0, colon);
        Lua::Type* type = FindClass(path);
        if (!type) missing.insert(path);
        std::istringstream members(line.substr(colon + 1));
        for (std::string name; type && members >> name;)
            if (!Has(path, *type, name)) missing.insert(path + '.' + name);
    }
    for (std::string path : Bindings::LeftOut()) {
        if (path.starts_with("Engine."))
            EXPECT_FALSE(FindClass(path)) << path << " is there and must leave the list of what is left out";
        else
            EXPECT_TRUE(missing.erase(path)) << path << " must leave the list of what is left out";
        EXPECT_THAT(ErrorOf("return " + path + ".Instance"), HasSubstr(path + " is not part of this host"));
        EXPECT_THAT(ErrorOf(path + "()"), HasSubstr(path + " is not part of this host"));
    }
    EXPECT_EQ(Engine::Join({missing.begin(), missing.end()}, "\n"), "") << "neither there nor listed as left out";
}

// A member is of no use when scripts can't get hold of what it takes.
TEST_F(ScriptApi, ShowsWhatItsMembersTake) {
    auto shown = Lua::ShownTypes(state.L());
    std::set<const Lua::Type*> known;
    for (const auto& [name, type] : shown)
        for (const Lua::Type* above = type; above; above = above->base) known.insert(above);
    std::set<std::string> unreachable;
    for (const auto& [name, type] : shown)
        for (const auto& member : type->members)
            for (const auto& signature : member.signatures) {
                std::vector taken(signature.takes.begin(), signature.takes.end());
                if (member.set) taken.push_back(signature.gives);
                for (const Lua::ValueType& value : taken)
                    if (value.type && !value.type->callback && !known.contains(value.type))
                        unreachable.insert(name + '.' + member.name + " takes " + value.Text());
            }
    EXPECT_EQ(Engine::Join({unreachable.begin(), unreachable.end()}, "\n"), "");
}

TEST_F(ScriptApi, MakesCallbacksOfEveryType) {
    EXPECT_GE(Lua::DelegateFactory::Count(), 143u) << "features may add some, and none may go";
    EXPECT_EQ(Bindings::AllCallbackTypes().size(), Lua::DelegateFactory::Count()) << "two rows for the same type";
    for (const auto& type : Bindings::AllCallbackTypes()) {
        std::string name = std::string(type.module) + '.' + type.name;
        EXPECT_EQ(ErrorOf("local made = " + name + "(print) assert(made + print - print == made)"), "") << name;
        EXPECT_THAT(ErrorOf(name + "(5)"), HasSubstr("function expected, got number")) << name;
    }
}

TEST_F(ScriptApi, OpensSomeClassesOnRequest) {
    EXPECT_EQ(ErrorOf("assert(require 'Engine.ClipPlayer' == Engine.ClipPlayer)"), "");
    EXPECT_THAT(ErrorOf("require 'Engine.Rigidbody'"), HasSubstr("Engine.Rigidbody is not part of this host"));
}
