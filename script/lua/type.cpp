#include "script/lua/type.h"

#include "engine/base/text.h"

namespace Lua {

Type::~Type() = default;

void Type::AddMember(const char* name, lua_CFunction call, lua_CFunction set, bool isVariable,
                     std::span<const TakenTypes> takes) {
    members.push_back({.name = name, .call = call, .set = set, .isVariable = isVariable, .takes = takes});
}

std::string Type::ScriptName() const {
    return scriptName.empty() ? Engine::ReplaceAll(std::string(name), "::", ".") : scriptName;
}

}  // namespace Lua
