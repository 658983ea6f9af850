#pragma once

#include <string_view>

namespace Engine {

// The class's full name as it stands in the code, "BKPublic::TaskManager".
template <class T>
consteval std::string_view FullTypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.rfind(']'));
}

// Without namespaces and outer classes: "TaskManager".
template <class T>
consteval std::string_view TypeName() {
    std::string_view text = FullTypeName<T>();
    auto arguments = text.find('<');
    auto colon = text.substr(0, arguments).rfind(':');
    return colon == text.npos ? text : text.substr(colon + 1);
}

}  // namespace Engine
