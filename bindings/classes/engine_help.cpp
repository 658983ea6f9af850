#include "bindings/modules.h"
#include "script/lua/any_value.h"
#include "script/lua_client.h"

namespace Bindings::Classes {
namespace {

// What may be left out, as a script would write it.
std::vector<std::string> OptionalValues(const Lua::Member& member) {
    if (!member.pushOptional) return {};
    Lua::Call call(*LuaClient::GetMainState());
    std::vector<std::string> values;
    for (int at = -member.pushOptional(call.L); at < 0; ++at) {
        std::string value = Lua::Value<Lua::AnyText>::Read(call.L, at).text;
        values.push_back(lua_type(call.L, at) == LUA_TSTRING ? '\'' + value + '\'' : value);
    }
    return values;
}

// A line for each way to call it: ":Play(Engine.Object = nil)", or with a dot what needs no object.
std::string DescribeFunction(const Lua::Type& type, const Lua::Member& member) {
    std::string text;
    for (Lua::Signature signature : member.signatures) {
        const bool isMethod = !signature.takes.empty() && signature.takes.front().type == &type;
        if (isMethod) signature.takes = signature.takes.subspan(1);
        text += std::string("\n    ") + (isMethod ? ':' : '.') + member.name + signature.Text(OptionalValues(member));
    }
    return text;
}

std::string DescribeVariable(const Lua::Member& member) {
    return std::string("\n    ") + member.name + ": " + member.signatures.front().gives.Text() +
           (member.set ? "" : " (to read)");
}

// "Engine.Button: Engine.Selectable", and its members.
std::string Describe(const Lua::Type& type) {
    std::string text = type.ScriptName();
    if (type.base) text += ": " + type.base->ScriptName();
    for (const auto& [name, number] : type.values) text += "\n    " + std::string(name);
    for (const Lua::Member& member : type.members)
        if (!std::string_view(member.name).starts_with("__"))
            text += member.isVariable ? DescribeVariable(member) : DescribeFunction(type, member);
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
