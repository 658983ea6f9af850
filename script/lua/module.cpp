/*
 * Tells host classes, libraries and enums to Lua scripts, and fills most of their tables late.
 * ModuleTable::Add gives a class an empty table whose metatable calls FirstUse; the first access
 * to it, or the first object pushed, goes through PushMeta to Fill, which builds the metatable and
 * adds the members. Two records in the Lua registry tie this together: "class tables" maps types
 * to tables and back, and a Type's address leads to its finished metatable. OpenClasses must run
 * before a class is added, and the registry's "classes" must exist before one is filled.
 */
#include "script/lua/module.h"

#include <map>

#include "engine/base/text.h"
#include "script/lua/callback.h"
#include "script/lua/libraries.h"

namespace Lua {
namespace {

// Takes the value on top of the stack and stores it without metamethods. The table's index must be
// absolute, as the name is pushed before the index is used.
void SetField(lua_State* L, int table, std::string_view name) {
    lua_pushlstring(L, name.data(), name.size());
    lua_insert(L, -2);
    lua_rawset(L, table);
}

int IntToEnum(lua_State* L) {
    auto* type = static_cast<Type*>(lua_touserdata(L, lua_upvalueindex(1)));
    PushEnum(L, *type, ToInteger<std::int32_t>(lua_tonumber(L, 1)));
    return 1;
}

// An adapter knows its class's name and its own for error texts.
void PushAdapter(lua_State* L, int fullName, const Member& member, lua_CFunction adapter) {
    lua_pushvalue(L, fullName);
    lua_pushstring(L, member.name);
    // The extra upvalues come behind the two names, from number 3 on. pushOptional must return how
    // many it pushed, or the closure takes the wrong values off the stack.
    int optional = member.pushOptional ? member.pushOptional(L) : 0;
    lua_pushcclosure(L, adapter, 2 + optional);
}

// Both find the class's metatable on top of the stack and leave it there.
void AddClassMembers(lua_State* L, Type& type) {
    int meta = lua_gettop(L), fullName = meta + 1, getters = meta + 2, setters = meta + 3,
        functions = meta + 4;
    Push(L, type.ScriptName());
    for (const char* table : {"getters", "setters", "class"}) lua_getfield(L, meta, table);
    for (const Member& member : type.members) {
        PushAdapter(L, fullName, member, member.call);
        bool isOperator = std::string_view(member.name).starts_with("__");
        // A variable's adapter is its getter. A function such as __add goes into the metatable
        // itself, where Lua looks for operators, and the others into the class's own table.
        SetField(L, member.isVariable ? getters : isOperator ? meta : functions, member.name);
        if (!member.set) continue;
        PushAdapter(L, fullName, member, member.set);
        SetField(L, setters, member.name);
    }
    if (type.base) {
        lua_getfield(L, meta, "derive");
        // This may fill the base first, and its base in turn, so the use of one class readies the
        // chain above it.
        PushMeta(L, *type.base);
        lua_call(L, 1, 0);
    }
    lua_settop(L, meta);
}

void AddEnumMembers(lua_State* L, Type& type) {
    int meta = lua_gettop(L), values = meta + 1, names = meta + 2, methods = meta + 3;
    for (const char* table : {"class", "names", "classMethods"}) lua_getfield(L, meta, table);
    for (auto [name, number] : type.values) {
        PushEnum(L, type, number);
        // If two names share a number, both get a value, but the names table keeps the later one:
        // after A = 1 and B = 1, number 1 reads as B.
        SetField(L, values, name);
        Push(L, name);
        lua_rawseti(L, names, number);
    }
    lua_pushlightuserdata(L, &type);
    lua_pushcclosure(L, IntToEnum, 1);
    SetField(L, methods, "IntToEnum");
    lua_settop(L, meta);
}

void AddMembers(lua_State* L, Type& type) {
    type.kind == Kind::Enum ? AddEnumMembers(L, type) : AddClassMembers(L, type);
}

// Makes the class whose table lies on top of the stack ready for use and leaves its metatable in its place.
void Fill(lua_State* L, Type& type) {
    lua_getfield(L, LUA_REGISTRYINDEX, "classes");
    lua_getfield(L, -1, type.kind == Kind::Enum ? "enum" : "object");
    lua_replace(L, -2);
    lua_insert(L, -2);
    Push(L, type.ScriptName());
    lua_pushboolean(L, type.isEngineObject);
    lua_call(L, 3, 1);
    // The metatable is recorded before the members are added, so that a PushMeta for this same
    // type meanwhile finds it instead of filling the class again without end.
    lua_pushlightuserdata(L, &type);
    lua_pushvalue(L, -2);
    lua_rawset(L, LUA_REGISTRYINDEX);
    AddMembers(L, type);
}

// The first look into a class's table, or the first change there.
int FirstUse(lua_State* L) {
    // Lua calls __index with the table and the key, and __newindex with the new value as well, so
    // two arguments mean a read.
    bool reads = lua_gettop(L) == 2;
    lua_getfield(L, LUA_REGISTRYINDEX, "class tables");
    lua_pushvalue(L, 1);
    lua_rawget(L, -2);
    PushMeta(L, *static_cast<Type*>(lua_touserdata(L, -1)));
    lua_settop(L, reads ? 2 : 3);
    reads ? lua_gettable(L, 1) : lua_settable(L, 1);
    return reads;
}

int RefuseUse(lua_State* L) {
    throw ScriptError(Engine::Format(ErrorText::leftOut, lua_tostring(L, lua_upvalueindex(1))));
}

}  // namespace

Type* FindType(lua_State* L, int at) {
    if (!lua_istable(L, at)) return nullptr;
    // Copied first, since `at` may be negative and would point elsewhere after the next push. A
    // table that is no class finds nil, which gives a null type.
    lua_pushvalue(L, at);
    lua_getfield(L, LUA_REGISTRYINDEX, "class tables");
    lua_insert(L, -2);
    lua_rawget(L, -2);
    auto* type = static_cast<Type*>(lua_touserdata(L, -1));
    lua_pop(L, 2);
    return type;
}

void PushMeta(lua_State* L, Type& type) {
    for (auto [kind, name] :
         {std::pair{Kind::Callback, "callback"}, {Kind::List, "list"}, {Kind::Event, "event"}})
        if (type.kind == kind) return lua_getfield(L, LUA_REGISTRYINDEX, name);  // All of a kind have one.
    lua_pushlightuserdata(L, &type);
    lua_rawget(L, LUA_REGISTRYINDEX);
    if (!lua_isnil(L, -1)) return;
    lua_pop(L, 1);
    lua_getfield(L, LUA_REGISTRYINDEX, "class tables");
    lua_pushlightuserdata(L, &type);
    // The lookup must be raw: this table carries the FirstUse metatable too, and a plain one would
    // call it for a missing type.
    lua_rawget(L, -2);
    lua_replace(L, -2);
    if (lua_isnil(L, -1)) {  // Scripts get its objects, but the class itself was not told to them.
        lua_pop(L, 1);
        lua_newtable(L);
    }
    Fill(L, type);
}

std::map<std::string, Type*> ShownTypes(lua_State* L) {
    std::map<std::string, Type*> types;
    lua_getfield(L, LUA_REGISTRYINDEX, "class tables");
    // A class stands here twice, type to table and table to type. Only the second has a light
    // userdata as its value, so the first is passed over.
    for (lua_pushnil(L); lua_next(L, -2); lua_pop(L, 1))
        if (lua_islightuserdata(L, -1)) {
            auto* type = static_cast<Type*>(lua_touserdata(L, -1));
            types.emplace(type->ScriptName(), type);
        }
    lua_pop(L, 1);
    return types;
}

ModuleTable::ModuleTable(lua_State* L) : L_(L) {
    lua_pushvalue(L, LUA_GLOBALSINDEX);
    reference_ = luaL_ref(L, LUA_REGISTRYINDEX);
}

ModuleTable::ModuleTable(const ModuleTable& outer, std::string_view name) : L_(outer.L_), path_(outer.path_) {
    lua_rawgeti(L_, LUA_REGISTRYINDEX, outer.reference_);
    for (const std::string& part : Engine::Split(name, ".")) {
        // With the outer path "Game." and the name "Ui.Menu", path_ becomes "Game.Ui." and then
        // "Game.Ui.Menu.", ready for a class name behind it.
        path_ += part + '.';
        Push(L_, part);
        lua_rawget(L_, -2);
        if (lua_isnil(L_, -1)) {
            lua_pop(L_, 1);
            lua_newtable(L_);
            lua_pushvalue(L_, -1);
            SetField(L_, lua_gettop(L_) - 2, part);
        }
        lua_replace(L_, -2);
        if (!lua_istable(L_, -1)) {
            lua_pop(L_, 1);
            throw ScriptError(Engine::Format(ErrorText::noModule, part));
        }
    }
    reference_ = luaL_ref(L_, LUA_REGISTRYINDEX);
}

ModuleTable::~ModuleTable() { luaL_unref(L_, LUA_REGISTRYINDEX, reference_); }

void ModuleTable::Add(const char* name) const {
    lua_rawgeti(L_, LUA_REGISTRYINDEX, reference_);
    lua_insert(L_, -2);
    SetField(L_, lua_gettop(L_) - 1, name);
    lua_pop(L_, 1);
}

void ModuleTable::Add(const char* name, Type& type) const {
    if (!type.name.contains('<')) type.scriptName = path_ + name;
    lua_pushlightuserdata(L_, &type);
    lua_rawget(L_, LUA_REGISTRYINDEX);
    if (!lua_isnil(L_, -1)) {  // Scripts had one of its objects before.
        // The metatable exists already and PushMeta would not fill it again, so the members are
        // added here, with adapters that carry the script name as it is now.
        AddMembers(L_, type);
        lua_getfield(L_, -1, "class");
        Add(name);
        lua_pop(L_, 1);
        return;
    }
    lua_pop(L_, 1);
    lua_newtable(L_);
    lua_getfield(L_, LUA_REGISTRYINDEX, "class tables");
    // The new table borrows the metatable of "class tables", so that its first access runs
    // FirstUse.
    lua_getmetatable(L_, -1);
    lua_setmetatable(L_, -3);
    lua_pushvalue(L_, -2);
    lua_pushlightuserdata(L_, &type);
    lua_pushvalue(L_, -1);
    lua_pushvalue(L_, -3);
    lua_rawset(L_, -5);  // From the type to its table,
    lua_rawset(L_, -3);  // and back.
    lua_pop(L_, 1);
    Add(name);
    if (type.kind == Kind::Enum) {  // So that `pairs` finds all values from the start on.
        PushMeta(L_, type);
        lua_pop(L_, 1);
    }
}

void ModuleTable::AddCallback(const char* name, Type& type) const {
    type.scriptName = path_ + name;
    lua_pushlightuserdata(L_, &type);
    lua_pushstring(L_, name);
    lua_pushcclosure(L_, Guarded<NewCallback>, 2);
    Add(name);
}

void ModuleTable::Refuse() const {
    lua_rawgeti(L_, LUA_REGISTRYINDEX, reference_);
    lua_newtable(L_);
    for (const char* use : {"__index", "__newindex", "__call"}) {
        // The path ends in a dot, which the message does without. Lua asks __index and __newindex
        // only for keys the table lacks, so names already in it still work.
        Push(L_, std::string_view(path_).substr(0, path_.size() - 1));
        lua_pushcclosure(L_, Guarded<RefuseUse>, 1);
        lua_setfield(L_, -2, use);
    }
    lua_setmetatable(L_, -2);
    lua_pop(L_, 1);
}

Type& ModuleTable::LibraryType(const char* name) const {
    // The address of a Type serves as a registry key, and a std::map does not move its entries, so
    // the reference stays good while others are added. The same path gives the same Type again.
    static std::map<std::string, Type> libraries;
    Type& type = libraries[path_ + name];
    type.scriptName = path_ + name;
    return type;
}

void OpenClasses(lua_State* L) {
    lua_newtable(L);
    lua_newtable(L);
    for (const char* event : {"__index", "__newindex"}) {
        lua_pushcfunction(L, Guarded<FirstUse>);
        lua_setfield(L, -2, event);
    }
    lua_setmetatable(L, -2);
    lua_setfield(L, LUA_REGISTRYINDEX, "class tables");
}

}  // namespace Lua
