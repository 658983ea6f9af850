#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/delegate.h"

// The bridge to the phone's own classes. Here each is a stand-in of ours under the same name:
//
//     bool tablet = Java::CallStatic<bool>("com.brasko.systemutil.Util", "isTablet");
//
//     Java::Register("com.brasko.systemutil.Util", {
//         {"isTablet", [] { return true; }},
//         {"IntentURL", [](const std::string& url) { ... }},
//     });
namespace Java {

// A class or method that is missing, arguments or a result of another kind, or a failure inside the call.
class BridgeError : public Engine::Error {
public:
    BridgeError(std::string_view className, std::string_view method, std::string_view reason);
};

struct Bytes {
    std::string data;
    bool operator==(const Bytes&) const = default;
};
using TextList = std::vector<std::string>;
using TextMap = std::map<std::string, std::string>;

class Object;
class Method;
using Methods = std::map<std::string, Method, std::less<>>;
using Value = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, std::string, Bytes,
                           TextList, TextMap, Object>;
using Arguments = std::vector<Value>;

// What answers calls by name: a class with its static methods, one of its objects, or a callback that is
// handed in. May be empty.
class Object {
public:
    Object() = default;
    Object(std::string className, Methods methods);

    explicit operator bool() const { return body_ != nullptr; }
    bool operator==(const Object&) const = default;

    // R is void, a kind of Value, or an optional of one where the answer may be missing.
    template <class R = void, class... Args>
    R Call(std::string_view method, const Args&... arguments) const;

private:
    struct Body;
    Value Invoke(std::string_view method, const Arguments& arguments) const;
    [[noreturn]] void RefuseResult(std::string_view method) const;

    std::shared_ptr<const Body> body_;
};

// Adds to the class's methods; one of the same name is replaced. An object is made by its method "new", and a
// static field is a method without arguments.
void Register(const std::string& className, const Methods& methods);
Object Class(std::string_view name);

template <class R = void, class... Args>
R CallStatic(std::string_view className, std::string_view method, const Args&... arguments) {
    return Class(className).Call<R>(method, arguments...);
}
template <class... Args>
Object NewObject(std::string_view className, const Args&... arguments) {
    return Class(className).Call<Object>("new", arguments...);
}
template <class R>
R GetStatic(std::string_view className, std::string_view field) {
    return Class(className).Call<R>(field);
}

// The one that shows the game.
inline Object CurrentActivity() { return Class("android.app.Activity"); }

namespace Detail {

class WrongKind : public Engine::ArgumentError {
public:
    using ArgumentError::ArgumentError;
};

template <class T>
Value ToValue(const T& from) {
    if constexpr (std::same_as<T, std::nullptr_t>)
        return {};
    else if constexpr (std::convertible_to<T, std::string_view>)
        return std::string(std::string_view(from));
    else if constexpr (std::integral<T> && !std::same_as<T, bool>)
        return static_cast<std::conditional_t<sizeof(T) == 8, std::int64_t, std::int32_t>>(from);
    else
        return from;
}
template <class T>
Value ToValue(const std::optional<T>& from) {
    return from ? ToValue(*from) : Value();
}

// A missing text, list or object reads as an empty one.
template <class T>
struct Reader {
    static T Read(const Value& value) {
        if (auto* found = std::get_if<T>(&value)) return *found;
        if constexpr (!std::is_arithmetic_v<T>)
            if (std::holds_alternative<std::monostate>(value)) return {};
        throw WrongKind("the kinds of the values don't fit");
    }
};
template <>
struct Reader<Value> {
    static Value Read(const Value& value) { return value; }
};
template <class T>
struct Reader<std::optional<T>> {
    static std::optional<T> Read(const Value& value) {
        if (std::holds_alternative<std::monostate>(value)) return std::nullopt;
        return Reader<T>::Read(value);
    }
};

}  // namespace Detail

// Any function of values.
class Method {
public:
    template <class F>
        requires requires { &F::operator(); }
    Method(F function) : call_(Adapt(std::move(function), &F::operator())) {}
    template <class R, class... Args>
    Method(R (*function)(Args...)) : Method([=](Args... arguments) { return function(arguments...); }) {}

    Value operator()(const Arguments& arguments) const { return call_(arguments); }

private:
    template <class F, class R, class... Args>
    static auto Adapt(F function, R (F::*)(Args...) const) {
        return [=](const Arguments& arguments) { return Apply<R, Args...>(function, arguments); };
    }
    template <class F, class R, class... Args>
    static auto Adapt(F function, R (F::*)(Args...)) {
        return [=](const Arguments& arguments) mutable { return Apply<R, Args...>(function, arguments); };
    }
    template <class R, class... Args>
    static Value Apply(auto& function, const Arguments& arguments) {
        if (arguments.size() != sizeof...(Args))
            throw Detail::WrongKind("the number of arguments doesn't fit");
        return [&]<std::size_t... I>(std::index_sequence<I...>) -> Value {
            if constexpr (std::is_void_v<R>) {
                function(Detail::Reader<std::remove_cvref_t<Args>>::Read(arguments[I])...);
                return {};
            } else {
                return Detail::ToValue(
                    function(Detail::Reader<std::remove_cvref_t<Args>>::Read(arguments[I])...));
            }
        }(std::index_sequence_for<Args...>());
    }

    Engine::Delegate<Value(const Arguments&)> call_;
};

template <class R, class... Args>
R Object::Call(std::string_view method, const Args&... arguments) const {
    Value result = Invoke(method, {Detail::ToValue(arguments)...});
    if constexpr (!std::is_void_v<R>) {
        try {
            return Detail::Reader<R>::Read(result);
        } catch (const Detail::WrongKind&) {
            RefuseResult(method);
        }
    }
}

}  // namespace Java
