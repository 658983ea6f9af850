/*
 * Fills in the members of a class and writes types and signatures as text for scripts.
 * Signature::Text asks ValueType::Text for each part, which comes back to it for a callback, so
 * nested function types are written out in full.
 */
#include "script/lua/type.h"

#include "engine/base/text.h"
#include "script/lua/callback.h"

namespace Lua {

Type::~Type() = default;

void Type::AddMember(const char* name, lua_CFunction call, lua_CFunction set, bool isVariable,
                     std::span<const Signature> signatures) {
    members.push_back(
        {.name = name, .call = call, .set = set, .isVariable = isVariable, .signatures = signatures});
}

std::string ValueType::Text() const {
    std::string text = name             ? name
                       : !type          ? ""
                       : type->callback ? "function" + type->callback->signature.Text()
                                        : type->ScriptName();
    // Indexed by Form, so the order must be that of the enum.
    constexpr const char* prefixes[] = {"", "list of ", "event of ", "out "};
    return prefixes[form] + text;
}

std::string Signature::Text(const std::vector<std::string>& optional) const {
    std::vector<std::string> parameters;
    for (const ValueType& taken : takes) parameters.push_back(taken.Text());
    // Counts from the end: with two parameters and one value, only the second gets it. There must
    // not be more values than parameters.
    for (std::size_t i = 1; i <= optional.size(); ++i)
        parameters[parameters.size() - i] += " = " + optional[optional.size() - i];
    const std::string result = gives.Text();
    return '(' + Engine::Join(parameters, ", ") + ')' + (result.empty() ? "" : " -> " + result);
}

std::string Type::ScriptName() const {
    return scriptName.empty() ? Engine::ReplaceAll(std::string(name), "::", ".") : scriptName;
}

}  // namespace Lua
