#include "script/lua/delegate_factory.h"

#include "engine/base/text.h"

namespace Lua {

void DelegateFactory::Init(std::span<const CallbackType> types) {
    types_.clear();
    for (const CallbackType& known : types) types_.insert(known.type);
}

Engine::DelegateList DelegateFactory::CreateDelegate(const Type& type, const Function& func,
                                                     std::optional<Table> self) {
    if (!types_.contains(&type))
        throw ScriptError(Engine::Format(ErrorText::noCallbackType, type.ScriptName()));
    return MakeCallback(type, func, std::move(self));
}

Engine::DelegateList DelegateFactory::RemoveDelegate(DelegateList obj, const Function& func) {
    for (const auto& entry : obj.List()) {
        auto* target = dynamic_cast<const ScriptTarget*>(entry.get());
        if (func && target && target->function == func) return obj -= DelegateList(entry);
    }
    return obj;
}

}  // namespace Lua
