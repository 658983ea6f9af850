#include "script/lua/callback.h"

#include "script/lua/delegate_factory.h"
#include "script/lua/libraries.h"

namespace Lua {
namespace {

Box& BoxedCallback(lua_State* L, int at) {
    Box* box = BoxAt(L, at);
    if (!box || box->type->kind != Kind::Callback) ThrowWrongType(L, at, "callback");
    return *box;
}

const Engine::DelegateList& In(const Box& box) {
    return *static_cast<const Engine::DelegateList*>(box.object);
}

int Join(lua_State* L) {
    Box& left = BoxedCallback(L, 1);
    Engine::DelegateList joined = In(left);
    joined += lua_isfunction(L, 2) ? DelegateFactory::CreateDelegate(*left.type, Function(L, 2))
                                   : ReadCallback(L, 2, *left.type);
    PushCallback(L, *left.type, joined);
    return 1;
}

int Part(lua_State* L) {
    Box& left = BoxedCallback(L, 1);
    PushCallback(L, *left.type,
                 lua_isfunction(L, 2)
                     ? DelegateFactory::RemoveDelegate(In(left), Function(L, 2))
                     : DelegateFactory::RemoveDelegate(In(left), ReadCallback(L, 2, *left.type)));
    return 1;
}

int EqualCallbacks(lua_State* L) {
    Box &left = BoxedCallback(L, 1), &right = BoxedCallback(L, 2);
    lua_pushboolean(L, left.type == right.type && In(left) == In(right));
    return 1;
}

int CallIt(lua_State* L) {
    Box& callback = BoxedCallback(L, 1);
    return callback.type->callback->call(In(callback), L);
}

}  // namespace

bool ScriptTarget::SameAs(const Engine::DelegateList::Entry& other) const {
    auto* target = dynamic_cast<const ScriptTarget*>(&other);
    return target && function == target->function &&
           (fitsAnySelf || target->fitsAnySelf || self.value_or(Table()) == target->self.value_or(Table()));
}

Engine::DelegateList MakeCallback(const Type& type, const Function& function, std::optional<Table> self) {
    if (!function) self.reset();
    std::shared_ptr<const Engine::DelegateList::Entry> entry(type.callback->make(function, std::move(self)));
    return Engine::DelegateList(std::move(entry));
}

Engine::DelegateList AnyCallbackWith(const Type& type, const Function& function) {
    std::shared_ptr<Engine::DelegateList::Entry> entry(type.callback->make(function, {}));
    dynamic_cast<ScriptTarget&>(*entry).fitsAnySelf = true;
    return Engine::DelegateList(std::move(entry));
}

Engine::DelegateList ReadCallback(lua_State* L, int at, const Type& type) {
    if (lua_isnil(L, at)) return {};
    if (lua_isfunction(L, at)) return MakeCallback(type, Function(L, at));
    Box* box = BoxAt(L, at);
    if (!box || box->type != &type) ThrowWrongType(L, at, type.ScriptName());
    return In(*box);
}

void PushCallback(lua_State* L, Type& type, const Engine::DelegateList& callback) {
    if (callback)
        PushValue(L, type, std::make_shared<Engine::DelegateList>(callback));
    else
        lua_pushnil(L);
}

bool IsCallback(lua_State* L, int at, const Type& type) {
    Box* box = BoxAt(L, at);
    return lua_isnil(L, at) || lua_isfunction(L, at) || (box && box->type == &type);
}

int NewCallback(lua_State* L) {
    auto& type = *static_cast<Type*>(lua_touserdata(L, lua_upvalueindex(1)));
    auto function = Value<Function>::Read(L, 1);
    std::optional<Table> self;
    if (lua_gettop(L) > 1) self = Value<Table>::Read(L, 2);
    PushCallback(L, type, MakeCallback(type, function, std::move(self)));
    return 1;
}

void OpenCallbacks(lua_State* L) {
    static constexpr luaL_Reg functions[] = {
        {"__add", Guarded<Join>},    {"__sub", Guarded<Part>},          {"__eq", Guarded<EqualCallbacks>},
        {"__call", Guarded<CallIt>}, {"__tostring", Guarded<Describe>}, {"__gc", Collect},
        {nullptr, nullptr},
    };
    lua_newtable(L);
    luaL_register(L, nullptr, functions);
    lua_setfield(L, LUA_REGISTRYINDEX, "callback");
}

}  // namespace Lua
