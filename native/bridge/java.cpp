/*
 * Keeps one table of classes by name for the whole process and passes calls on to their methods.
 * Register fills it, Class hands out a copy of an entry, and Invoke runs the method found in that
 * copy. The lock covers the table only, so a method may itself register or look up classes.
 */
#include "native/bridge/java.h"

#include <mutex>

namespace Java {
namespace {

struct Registry {
    std::mutex lock;  // The phone's threads call too.
    std::map<std::string, Methods, std::less<>> methods;
    std::map<std::string, Object, std::less<>> classes;
};

Registry& Registered() {
    static Registry registry;
    return registry;
}

}  // namespace

BridgeError::BridgeError(std::string_view className, std::string_view method, std::string_view reason)
    : Error(std::string(className) + '.' + std::string(method) + ": " + std::string(reason)) {}

struct Object::Body {
    std::string className;
    Methods methods;
};

Object::Object(std::string className, Methods methods)
    : body_(std::make_shared<const Body>(std::move(className), std::move(methods))) {}

Value Object::Invoke(std::string_view method, const Arguments& arguments) const {
    if (!body_) throw BridgeError("null", method, "the object is missing");
    auto found = body_->methods.find(method);
    if (found == body_->methods.end()) throw BridgeError(body_->className, method, "there is no such method");
    // A BridgeError from a call nested in the method is wrapped once more, so its text names both
    // calls, the outer one first.
    try {
        return found->second(arguments);
    } catch (const std::exception& error) {
        throw BridgeError(body_->className, method, error.what());
    }
}

// Needs a body: Call comes here only after Invoke, which has thrown for an empty object.
void Object::RefuseResult(std::string_view method) const {
    throw BridgeError(body_->className, method, "the answer is of another kind");
}

void Register(const std::string& className, const Methods& methods) {
    Registry& registry = Registered();
    std::lock_guard guard(registry.lock);
    Methods& all = registry.methods[className];
    for (const auto& [name, method] : methods) all.insert_or_assign(name, method);
    // The entry gets a new Object, as a body is const. Objects handed out before keep the methods
    // they had.
    registry.classes.insert_or_assign(className, Object(className, all));
}

Object Class(std::string_view name) {
    Registry& registry = Registered();
    std::lock_guard guard(registry.lock);
    auto found = registry.classes.find(name);
    if (found == registry.classes.end()) throw BridgeError(name, "class", "there is no such class");
    return found->second;
}

}  // namespace Java
