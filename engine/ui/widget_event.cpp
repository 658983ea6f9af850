#include "engine/ui/widget_event.h"

#include "engine/base/log.h"

namespace Engine {

// Sends the named operation to the target, with the binding's own argument before the event's
// value; failures are only logged.
void EventBinding::Run(const Json& value) const {
    if (!target)
        Log::Warning("no object for the operation " + operation);
    else if (!target->Send(operation, argument.IsNull() ? value : argument))
        Log::Warning(target->Name() + " has no operation " + operation);
}

}  // namespace Engine
