#pragma once

#include <string>
#include <string_view>

#include <lua.hpp>

#include "engine/base/error.h"

namespace Lua {

// What scripts and the callers of scripts get to read.
namespace ErrorText {
inline constexpr std::string_view wrongType = "{0} expected, got {1}";
inline constexpr std::string_view wrongResult = "{0}:{1}: wrong result ({2})";
inline constexpr std::string_view wrongCount = "no overload for method takes '{0}' arguments";
inline constexpr std::string_view noOverload = "invalid arguments to method: {0}.{1}";
inline constexpr std::string_view noConstructor = "invalid arguments to ctor method: {0}.New";
inline constexpr std::string_view missingObject = "attempt to index {0} on a nil value";
inline constexpr std::string_view eventMisuse =
    "The event '{0}.{1}' can only appear on the left hand side of += or -= when used outside of the type "
    "'{0}'";
inline constexpr std::string_view leftOut = "{0} is not part of this host";
inline constexpr std::string_view noModule = "create table {0} fail";
inline constexpr std::string_view noCallbackType = "Delegate {0} not register";
inline constexpr std::string_view noTable = "Lua table {0} not exists";
inline constexpr std::string_view noFile = "cannot open {0}: No such file or directory";
inline constexpr std::string_view noFunction = "Lua function {0} not exists";
inline constexpr std::string_view released = "the script function is missing or was released";
inline constexpr std::string_view tooDeep = "stack overflow: scripts and host call each other without end";
}  // namespace ErrorText

// An error that a script raised, on its way to the host code that called the script.
class ScriptError : public Engine::Error {
public:
    explicit ScriptError(const std::string& message, std::string stack = {})
        : Error(message), stack_(std::move(stack)) {}
    static ScriptError FromTrace(std::string_view text);  // A message with the call stacks behind it.
    std::string Stack() const override { return stack_; }

private:
    std::string stack_;
};

// A script value of the wrong kind. `At` is its place among the arguments, or 0 for any other value.
class TypeError : public Engine::ArgumentError {
public:
    TypeError(int at, const std::string& message) : ArgumentError(message), at_(at) {}
    int At() const { return at_; }

private:
    int at_;
};

[[noreturn]] void ThrowWrongType(lua_State* L, int at, std::string_view expected);

// Pushes the text that the script gets for this error, and keeps the error as the state's last one.
void PushError(lua_State* L, const std::exception& error);

// What Lua calls: a host error becomes a script error as the very last act, when no C++ object is left.
template <int (*body)(lua_State*)>
int Guarded(lua_State* L) {
    try {
        return body(L);
    } catch (const std::exception& error) {
        PushError(L, error);
    }
    return lua_error(L);
}

}  // namespace Lua
