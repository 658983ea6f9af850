#include "bindings/contents.h"

#include "bindings/callback_types.h"
#include "bindings/left_out.h"
#include "bindings/preloads.h"

namespace Bindings {
namespace Classes {
void AddAll(const Lua::Module& everything);  // The build writes it.
}

void BindAll(Lua::State& state) {
    const Lua::Module global(state);
    Classes::AddAll(global);
    for (const Lua::CallbackType& type : AllCallbackTypes())
        Lua::Module(global, type.module).Callback(type.name, *type.type);
    BindPreloads(state);
    BindLeftOut(global);
    Lua::DelegateFactory::Init(AllCallbackTypes());
}

}  // namespace Bindings
