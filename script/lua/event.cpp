#include "script/lua/event.h"

#include "engine/base/text.h"
#include "script/lua/libraries.h"

namespace Lua {
namespace {

EventOperand& Operand(lua_State* L) {
    Box* box = BoxAt(L, 1);
    if (!box || box->type->kind != Kind::Event) ThrowWrongType(L, 1, "event");
    return *static_cast<EventOperand*>(box->object);
}

// A bare function takes out its handler whatever table that was made with.
template <EventChange change>
Engine::DelegateList ReadHandler(lua_State* L, const Type& type) {
    if (lua_isnil(L, 2)) ThrowWrongType(L, 2, "function");
    if (change == EventChange::Remove && lua_isfunction(L, 2)) return AnyCallbackWith(type, Function(L, 2));
    return ReadCallback(L, 2, type);
}

// The operand with the handler on the right side, for the assignment that follows.
template <EventChange change>
int Combine(lua_State* L) {
    EventOperand operand = Operand(L);
    operand.callback = ReadHandler<change>(L, *operand.callbackType);
    operand.change = change;
    PushValue(L, typeOf<EventOperand>, std::make_shared<EventOperand>(std::move(operand)));
    return 1;
}

template <EventChange change>
int ChangeNow(lua_State* L) {
    EventOperand& operand = Operand(L);
    if (int count = lua_gettop(L); count > 2)
        throw Engine::ArgumentError(Engine::Format(ErrorText::wrongCount, count));
    auto handler = ReadHandler<change>(L, *operand.callbackType);
    if (!operand.target.Alive()) throw Engine::NullReferenceError();
    operand.changeEvent(operand.target.object, change, handler);
    return 0;
}

}  // namespace

void PushEvent(lua_State* L, void* target, Type& callbackType, ChangeEvent changeEvent) {
    Box box = *BoxAt(L, 1);
    box.object = target;
    PushValue(L, typeOf<EventOperand>,
              std::make_shared<EventOperand>(std::move(box), &callbackType, changeEvent));
}

// Takes the sum or difference that the script made of this event; that of any other changes nothing.
void AssignEvent(lua_State* L, void* target, ChangeEvent changeEvent) {
    Box* box = BoxAt(L, 2);
    if (!box)
        throw Engine::ArgumentError(Engine::Format(ErrorText::eventMisuse,
                                                   lua_tostring(L, lua_upvalueindex(1)),
                                                   lua_tostring(L, lua_upvalueindex(2))));
    if (box->type->kind != Kind::Event) return;
    auto& operand = *static_cast<EventOperand*>(box->object);
    if (operand.changeEvent == changeEvent && operand.callback)
        changeEvent(target, operand.change, operand.callback);
}

void OpenEvents(lua_State* L) {
    static constexpr luaL_Reg functions[] = {
        {"__add", Guarded<Combine<EventChange::Add>>},
        {"__sub", Guarded<Combine<EventChange::Remove>>},
        {"Add", Guarded<ChangeNow<EventChange::Add>>},
        {"Remove", Guarded<ChangeNow<EventChange::Remove>>},
        {"__gc", Collect},
        {nullptr, nullptr},
    };
    lua_newtable(L);
    luaL_register(L, nullptr, functions);
    lua_pushvalue(L, -1);
    lua_setfield(L, -2, "__index");
    lua_setfield(L, LUA_REGISTRYINDEX, "event");
}

}  // namespace Lua
