#pragma once

#include <string>

#include "engine/scene/component.h"
#include "script/lua/function.h"

namespace DAvevorizi {

// Hands the sounds of a character's clips to the character's script table.
class LuaRoleAnimationEvent : public Engine::Component {
public:
    static void Operations(auto& list) { list("PlaySound", &LuaRoleAnimationEvent::PlaySound); }

    void SetLuaTable(Lua::Table table) { self = std::move(table); }
    void PlaySound(const std::string& param) {
        if (self) self.Get<Lua::Function>("PlayAnimationSound")(self, param);
    }

private:
    Lua::Table self;
};

}  // namespace DAvevorizi
