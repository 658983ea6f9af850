#include "script/lua/callback.h"

#include "script/lua/libraries.h"

namespace Lua {
namespace {

Box& BoxedCallback(lua_State* L, int at) {
    Box* box = BoxAt(L, at);
    if (!box || box->type->kind != Kind::Callback) ThrowWrongType(L, at, "callback");
    return *box;
}

int PushResult(lua_State* L, Type& type, std::shared_ptr<void> callback) {
    if (callback)
        PushValue(L, type, std::move(callback));
    else
        lua_pushnil(L);
    return 1;
}

int Join(lua_State* L) {
    Box& left = BoxedCallback(L, 1);
    const CallbackOperations& operations = *left.type->callback;
    auto made = lua_isfunction(L, 2) ? operations.make(Function(L, 2), {}) : nullptr;
    return PushResult(L, *left.type,
                      operations.join(left.object, made ? made.get() : ReadCallback(L, 2, *left.type)));
}

int Part(lua_State* L) {
    Box& left = BoxedCallback(L, 1);
    const CallbackOperations& operations = *left.type->callback;
    return PushResult(L, *left.type,
                      lua_isfunction(L, 2) ? operations.partFunction(left.object, Function(L, 2))
                                           : operations.part(left.object, ReadCallback(L, 2, *left.type)));
}

int Equal(lua_State* L) {
    Box &left = BoxedCallback(L, 1), &right = BoxedCallback(L, 2);
    lua_pushboolean(L, left.type == right.type && left.type->callback->equal(left.object, right.object));
    return 1;
}

int CallIt(lua_State* L) {
    Box& callback = BoxedCallback(L, 1);
    return callback.type->callback->call(callback.object, L);
}

}  // namespace

const void* ReadCallback(lua_State* L, int at, Type& type) {
    Box* box = BoxAt(L, at);
    if (!box || box->type != &type) ThrowWrongType(L, at, type.ScriptName());
    return box->object;
}

int NewCallback(lua_State* L) {
    auto& type = *static_cast<Type*>(lua_touserdata(L, lua_upvalueindex(1)));
    auto function = Value<Function>::Read(L, 1);
    std::optional<Table> self;
    if (lua_gettop(L) > 1) self = Value<Table>::Read(L, 2);
    return PushResult(L, type, type.callback->make(function, std::move(self)));
}

void OpenCallbacks(lua_State* L) {
    static constexpr luaL_Reg functions[] = {
        {"__add", Guarded<Join>},    {"__sub", Guarded<Part>},          {"__eq", Guarded<Equal>},
        {"__call", Guarded<CallIt>}, {"__tostring", Guarded<Describe>}, {"__gc", Collect},
        {nullptr, nullptr},
    };
    lua_newtable(L);
    luaL_register(L, nullptr, functions);
    lua_setfield(L, LUA_REGISTRYINDEX, "callback");
}

}  // namespace Lua
