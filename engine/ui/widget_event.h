#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/base/fields.h"
#include "engine/scene/scene_object.h"

namespace Engine {

// A listener that a template names: an operation of a component on the target. Without an argument of its own
// the operation gets the event's value.
struct EventBinding {
    Ref<SceneObject> target;
    std::string operation;
    Json argument;

    void Fields(auto& io) {
        io("target", target);
        io("operation", operation);
        io("argument", argument);
    }
    void Run(const Json& value) const;  // Logs an operation that nobody has.
};

// An event of a widget. Listeners that its template names stay for good; code adds and removes only its own,
// and a copy of the widget takes along only the template's:
//
//     "Button": {"onClick": [{"target": "Dialog", "operation": "Close"}]}
template <class... Args>
class WidgetEvent : public Event<Args...> {
public:
    std::vector<EventBinding> bindings;

    void operator()(Args... args) const {
        if (!bindings.empty()) {
            Json value;
            if constexpr (sizeof...(Args) == 1 && (std::constructible_from<Json, Args> && ...))
                value = Json(args...);
            for (const EventBinding& binding : std::vector(bindings)) binding.Run(value);
        }
        Event<Args...>::operator()(args...);
    }
};

}  // namespace Engine
