#pragma once

#include <map>
#include <string>

#include "script/lua/type.h"

// Where classes are told to scripts, as far as it depends on no type; class.h builds on it.
namespace Lua {

// The metatable of a class's objects. The class's tables are filled when a script or an object first needs
// them: most of the many classes are never used in a run.
void PushMeta(lua_State* L, Type& type);

// Every class, library and enum that scripts can name, by that name.
std::map<std::string, Type*> ShownTypes(lua_State* L);

class ModuleTable {
public:
    explicit ModuleTable(lua_State* L);  // The global one.
    ModuleTable(const ModuleTable& outer, std::string_view name);
    ModuleTable(const ModuleTable&) = delete;
    ~ModuleTable();

    void Add(const char* name, Type& type) const;
    void AddCallback(const char* name, Type& type) const;
    Type& LibraryType(const char* name) const;
    void Refuse() const;

private:
    void Add(const char* name) const;  // What lies on the stack.

    lua_State* L_;
    int reference_;
    std::string path_;
};

}  // namespace Lua
