#pragma once

#include <memory>

#include "engine/assets/bundle.h"
#include "engine/base/files.h"
#include "script/lua/state.h"

namespace DAvevorizi {

// Finds a script in the folder "Lua" of the project that somebody works on, then as a loose file, which may
// replace any other while one works on it, then among the built-in resources, then in the mounted bundle. On
// some phones other apps can write loose files, too, so the setting "scripts.loose" tells whether they count.
class LuaFileLoader : public Lua::Loader {
public:
    LuaFileLoader();

    void Mount(std::shared_ptr<Engine::Bundle> bundle) { m_Bundle = std::move(bundle); }
    ~LuaFileLoader() override;

    std::optional<std::string> Read(const std::string& name) override;
    std::vector<std::string> PlacesTried(const std::string& name) const override;

private:
    std::vector<Engine::Path> LoosePlaces(const std::string& file) const;

    Engine::Path m_LooseFolder;  // "Android/Lua" in the persistent folder.
    std::shared_ptr<Engine::Bundle> m_Bundle;
};

}  // namespace DAvevorizi
