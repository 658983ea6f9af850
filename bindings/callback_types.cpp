#include "bindings/callback_types.h"

#include "bindings/callbacks/rows.h"

namespace CallbackTypes {
void AddAll(Rows& rows);  // The build writes it.
}

namespace Bindings {

std::span<const Lua::CallbackType> AllCallbackTypes() {
    static const auto rows = [] {
        CallbackTypes::Rows all;
        CallbackTypes::AddAll(all);
        return all;
    }();
    return rows.types;
}

}  // namespace Bindings
