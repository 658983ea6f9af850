#pragma once

#include "script/lua/class.h"
#include "script/lua/vector_value.h"

// What scripts can use. Each file in classes/ has a function of its name that lists some classes; the build finds
// them, and their order doesn't matter. A feature brings one file, whatever modules its classes belong to.
namespace Bindings {

// For a parameter that takes nil, but no object that is gone.
template <class T>
T* Existing(std::optional<T*> object) {
    if (object && !*object) throw Engine::NullReferenceError();
    return object.value_or(nullptr);
}

// A result that is bytes, which the host keeps in texts. Scripts get them as a list.
inline Lua::Bytes ToBytes(std::string text) { return {std::move(text)}; }
inline std::optional<Lua::Bytes> ToBytes(std::optional<std::string> text) {
    return std::move(text).transform([](std::string&& known) { return ToBytes(std::move(known)); });
}

}  // namespace Bindings
