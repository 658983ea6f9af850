/*
 * Compares the component classes found in the headers with those registered at run time. It reads
 * the source text under the working directory, follows the inheritance from Component downwards,
 * and then asks ComponentClass for the classes that have fields. SetUp::All has to run before that
 * question.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>

#include "engine/base/files.h"
#include "engine/scene/component_class.h"
#include "engine/scene/world.h"

namespace SetUp {
void All();
}

namespace {

struct Class {
    std::string name, base;
    bool hasFields;
};

// Every class that the code derives from another, with the name of that.
std::vector<Class> Classes() {
    // The namespace of the base is dropped: "class A final : public Engine::B" gives A and B. The
    // line break in front is part of the match.
    const std::regex begin(R"(\n\s*(?:class|struct) (\w+)(?: final)? : public (?:\w+::)*(\w+))");
    std::vector<Class> classes;
    for (const char* floor :
         {"engine", "kit", "frame", "script", "presentation", "game", "editor", "debug"}) {
        // The iterator would throw on a folder that doesn't exist.
        if (!std::filesystem::exists(floor)) continue;
        for (const auto& file : std::filesystem::recursive_directory_iterator(floor)) {
            if (file.path().extension() != ".h") continue;
            std::string code = Engine::ReadFile(file.path()).value();
            for (std::sregex_iterator match(code.begin(), code.end(), begin), end; match != end; ++match) {
                auto start = static_cast<std::size_t>(match->position());
                std::string body = code.substr(start, code.find("\n};", start) - start);
                classes.push_back({(*match)[1], (*match)[2], body.contains("void Fields(auto& io)")});
            }
        }
    }
    return classes;
}

}  // namespace

// Whoever states a component's fields wants to fill them in a template.
TEST(SetUp, RegistersEveryComponentWithFields) {
    Engine::World world;
    SetUp::All();
    auto classes = Classes();
    std::set<std::string> components{"Component"}, bases;
    // Repeats until a pass adds no name, because a class may be read before its base. If C : B
    // comes before B : Component, the first pass adds B, the second C, and the third ends the
    // loop.
    for (std::size_t before = 0; std::exchange(before, components.size()) != components.size();)
        for (const auto& [name, base, hasFields] : classes)
            if (components.contains(base)) components.insert(name), bases.insert(base);
    // Without this, an expression or a working directory that finds no classes would let the test
    // pass with nothing checked.
    EXPECT_GT(components.size(), 50u);
    std::vector<std::string> missing;
    for (const auto& [name, base, hasFields] : classes)
        if (hasFields && components.contains(name) && !bases.contains(name) &&
            !Engine::ComponentClass::Find(name))
            missing.push_back(name);
    EXPECT_THAT(missing, testing::IsEmpty());
}
