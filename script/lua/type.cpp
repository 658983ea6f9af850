#include "script/lua/type.h"

#include "engine/base/text.h"

namespace Lua {

std::string Type::ScriptName() const {
    return scriptName.empty() ? Engine::ReplaceAll(std::string(name), "::", ".") : scriptName;
}

}  // namespace Lua
