#include "bindings/modules.h"
#include "script/lua_client.h"

namespace Bindings::Classes {
namespace {

// "Engine.Button: Engine.Selectable", and a line for each member.
std::string Describe(const Lua::Type& type) {
    std::string text = type.ScriptName();
    if (type.base) text += ": " + type.base->ScriptName();
    for (const auto& [name, number] : type.values) text += "\n    " + std::string(name);
    for (const Lua::Member& member : type.members) {
        if (std::string_view(member.name).starts_with("__")) continue;
        text += std::string("\n    ") + member.name;
        text += !member.isVariable ? "()" : member.set ? ""
                                                       : " (to read)";
    }
    return text + '\n';
}

std::string DescribeWithBases(Lua::Type* type) {
    std::string text;
    for (; type; type = type->base) text += Describe(*type);
    return text;
}

std::string DescribeAll() {
    std::string text;
    for (const auto& [name, type] : Lua::ShownTypes(LuaClient::GetMainState()->L())) text += Describe(*type);
    return text;
}

}  // namespace

void engine_help(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    engine.Library("Help").Method<&DescribeWithBases>("Of").Method<&DescribeAll>("All");
}

}  // namespace Bindings::Classes
