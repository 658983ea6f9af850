#pragma once

#include "script/lua/adapter.h"
#include "script/lua/callback.h"

// Events of host objects. A script adds a handler with `button.clicked = button.clicked + f`, removes it with
// `- f`, or calls `button.clicked:Add(f)` and `:Remove(f)`.
namespace Lua {

enum class EventChange { Add, Remove };
using ChangeEvent = void (*)(void* target, EventChange change, const Engine::DelegateList& callback);

// What a script gets when it reads the variable.
struct EventOperand {
    Box target;  // The object with the event.
    Type* callbackType;
    ChangeEvent changeEvent;
    Engine::DelegateList callback;  // After + or -.
    EventChange change;
};
template <>
inline Type typeOf<EventOperand> = {.name = "event", .kind = Kind::Event};

void PushEvent(lua_State* L, void* target, Type& callbackType, ChangeEvent changeEvent);
void AssignEvent(lua_State* L, void* target, ChangeEvent changeEvent);

template <class T, auto event>
struct EventAdapter {
    using Event = std::remove_reference_t<decltype(std::declval<T&>().*event)>;

    static void Change(void* target, EventChange change, const Engine::DelegateList& callback) {
        Event& changed = static_cast<T*>(target)->*event;
        const typename Event::Handler handler(callback);
        change == EventChange::Add ? changed.Add(handler) : changed.Remove(handler);
    }
    static int Get(lua_State* L) {
        PushEvent(L, &ReadSelf<T>(L), typeOf<typename Event::Handler>, Change);
        return 1;
    }
    static int Set(lua_State* L) {
        AssignEvent(L, &ReadSelf<T>(L), Change);
        return 0;
    }
};

}  // namespace Lua
