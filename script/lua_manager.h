#pragma once

#include "script/lua_client.h"

namespace DAvevorizi {

class LuaFileLoader;

// Runs the scripts of the installed content.
class LuaManager : public LuaClient {
public:
    void InitLuaBundle();  // A failure is logged; loose and built-in scripts are still found.

protected:
    std::unique_ptr<Lua::Loader> InitLoader() override;
    void LoadLuaFiles() override;

private:
    LuaFileLoader* m_Loader = nullptr;  // The state owns it.
};

}  // namespace DAvevorizi
