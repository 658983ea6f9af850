#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "bindings/callback_types.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"
#include "script/lua/vector_value.h"

// The callback types that scripts can make. Each file in this folder has a function of its name that lists some; the
// build finds them. Scripts count on all: none may go.
namespace CallbackTypes {

using Lua::Any;
using std::shared_ptr;
using Text = std::string;

// A row makes all that scripts need of one type. The type is told by itself or, where no class of the host takes it,
// by its signature and a name; Any stands for what only the scripts know.
struct Rows {
    template <class T, class Name = void>
    void Add(std::string_view module, const char* name) {
        if constexpr (std::is_function_v<T>)
            types.push_back({module, name, &Lua::typeOf<Engine::Delegate<T, Name>>});
        else
            types.push_back({module, name, &Lua::typeOf<T>});
    }

    std::vector<Lua::CallbackType> types;
};

}  // namespace CallbackTypes
