/*
 * Puts host objects into Lua userdata as Boxes and gets them out again as the class a caller
 * wants. A push of a shared or watched object finds its real class with RealType, goes down to it
 * with Descend and reuses the userdata that a weak registry table keeps for its address; a read
 * climbs to the wanted class with Ascend. OpenObjects must run before the first push, as it makes
 * the weak table and the "classes" that metatables are built with.
 */
#include "script/lua/object.h"

#include "engine/base/text.h"
#include "script/lua/libraries.h"
#include "script/lua/module.h"
#include "script/lua/state.h"

namespace Lua {
namespace {

// Only its address matters, as a registry key that no other variable can have.
constexpr char knownObjects = 0;

// The way from an object of class `from` down to `to`, which derives from it.
void* Descend(const Type& from, const Type& to, void* object) {
    // Goes up from `to` until it meets `from`, then converts on the way back: from A to C over B
    // it gives C.fromBase(B.fromBase(object)). `from` must lie above `to`, or the bases run out.
    return &to == &from ? object : to.fromBase(Descend(from, *to.base, object));
}

void PushNew(lua_State* L, Box&& box) {
    Type& type = *box.type;
    new (lua_newuserdata(L, sizeof(Box))) Box(std::move(box));
    PushMeta(L, type);
    lua_setmetatable(L, -2);
}

void PushKnown(lua_State* L, Box&& box) {
    void* key = box.object;
    if (box.type->whole) {
        // The whole object's address is the key, so that an object seen through two of its bases,
        // at different addresses, is still one userdata.
        key = box.type->whole(box.object).object;
        Type& real = RealType(*box.type, box.object);
        box.object = Descend(*box.type, real, box.object);
        box.type = &real;
    }
    lua_pushlightuserdata(L, const_cast<char*>(&knownObjects));
    lua_rawget(L, LUA_REGISTRYINDEX);
    lua_pushlightuserdata(L, key);
    lua_rawget(L, -2);
    Box* known = BoxAt(L, -1);
    // An address alone proves little: a new object may lie where a dead one was, and a first
    // member lies where its owner does. In such cases the entry is replaced.
    if (!known || known->type != box.type || !known->Alive()) {
        lua_pop(L, 1);
        PushNew(L, std::move(box));
        lua_pushlightuserdata(L, key);
        lua_pushvalue(L, -2);
        lua_rawset(L, -4);
    }
    lua_remove(L, -2);
}

// The box's object seen as `wanted`, which may be its class or any known one above.
void* Ascend(const Box& box, const Type& wanted) {
    void* object = box.object;
    for (Type* type = box.type; type; type = type->base) {
        if (type == &wanted) return object;
        if (type->base) object = type->toBase(object);
    }
    // Scripts need not know every class between an object's own and the wanted one.
    bool engineObject = box.type->isEngineObject && wanted.fromEngineObject;
    return engineObject ? wanted.fromEngineObject(box.owner.Get()) : nullptr;
}

}  // namespace

Type& RealType(Type& declared, void* object) {
    // The search below is done once for each real C++ type under a declared class; afterwards the
    // map answers.
    auto [place, isNew] = declared.real.try_emplace(*declared.whole(object).type, &declared);
    if (isNew) {
        for (std::size_t i = 0; i < place->second->derived.size(); ++i) {
            Type* derived = place->second->derived[i];
            void* found = derived->fromBase ? derived->fromBase(object) : nullptr;
            if (!found) continue;
            place->second = derived;
            object = found;
            // The loop's ++i makes this 0, so the search starts over among the classes derived
            // from the one just found.
            i = -1;  // Further down.
        }
    }
    return *place->second;
}

void* FindObject(lua_State* L, int at, Type& wanted) {
    if (lua_isnil(L, at)) return nullptr;
    Box* box = BoxAt(L, at);
    if (!box || box->type->kind == Kind::Enum) ThrowWrongType(L, at, wanted.ScriptName());
    // Asked before the class is, so a destroyed object of whatever class reads as nothing rather
    // than as a wrong type. HoldsObject, in contrast, does not accept one.
    if (!box->Alive()) return nullptr;
    if (void* object = Ascend(*box, wanted)) return object;
    ThrowWrongType(L, at, wanted.ScriptName());
}

bool HoldsObject(lua_State* L, int at, Type& wanted) {
    if (lua_isnil(L, at)) return true;
    Box* box = BoxAt(L, at);
    return box && box->Alive() && Ascend(*box, wanted);
}

void PushObject(lua_State* L, Type& type, void* object, Engine::Object& owner) {
    PushKnown(L, {.type = &type, .object = object, .watched = true, .owner = owner});
}

void PushObject(lua_State* L, Type& type, std::shared_ptr<void> object) {
    if (object)
        PushKnown(L, {.type = &type, .object = object.get(), .held = std::move(object)});
    else
        lua_pushnil(L);
}

void PushValue(lua_State* L, Type& type, std::shared_ptr<void> value) {
    PushNew(L, {.type = &type, .object = value.get(), .held = std::move(value)});
}

void PushBox(lua_State* L, const Box& box) {
    if (box.type->kind == Kind::Enum)
        PushEnum(L, *box.type, box.number);
    else if (box.Alive())
        PushKnown(L, Box(box));
    else
        lua_pushnil(L);
}

int Collect(lua_State* L) {
    if (Box* box = BoxAt(L, 1)) {
        // The held object is handed to the state instead of being released here. Without its mark
        // the box is nothing to BoxAt from then on, so a second Collect does nothing.
        if (box->held) State::Of(L).ReleaseLater(std::move(box->held));
        *box = {.mark = nullptr};
    }
    return 0;
}

int Describe(lua_State* L) {
    Box* box = BoxAt(L, 1);
    if (!box || !box->Alive())
        lua_pushnil(L);
    else
        Push(L, box->type->text ? box->type->text(box->object) : box->type->ScriptName());
    return 1;
}

namespace {

// Engine objects are equal when they are the same one, or missing or destroyed both.
int EqualObjects(lua_State* L) {
    lua_pushboolean(L, Value<Engine::Object>::Find(L, 1) == Value<Engine::Object>::Find(L, 2));
    return 1;
}

int EnumNumber(lua_State* L) {
    Box* box = BoxAt(L, 1);
    if (!box || box->type->kind != Kind::Enum) ThrowWrongType(L, 1, "enum");
    lua_pushnumber(L, static_cast<double>(ReadEnum(L, 1, *box->type)));
    return 1;
}

}  // namespace

void OpenObjects(lua_State* L) {
    lua_pushlightuserdata(L, const_cast<char*>(&knownObjects));
    lua_newtable(L);
    lua_createtable(L, 0, 1);
    // Weak values: the table finds userdata again but does not keep them alive.
    lua_pushliteral(L, "v");
    lua_setfield(L, -2, "__mode");
    lua_setmetatable(L, -2);
    lua_rawset(L, LUA_REGISTRYINDEX);

    static constexpr luaL_Reg host[] = {
        {"collect", Collect},
        {"describe", Guarded<Describe>},
        {"equal", Guarded<EqualObjects>},
        {"number", Guarded<EnumNumber>},
        {nullptr, nullptr},
    };
    RunBaseScript(L, "classes", host);
    lua_setfield(L, LUA_REGISTRYINDEX, "classes");
}

}  // namespace Lua
