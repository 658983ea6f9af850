/*
 * Turns a script's name into its text. Read tries the folders from LoosePlaces, then the
 * resources, then the mounted bundle, and stops at the first hit; an empty optional means that
 * none had it. PlacesTried builds its list from the same LoosePlaces, so the folders it names
 * follow the same settings.
 */
#include "script/lua_file_loader.h"

#include "engine/assets/resources.h"
#include "engine/assets/text_asset.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/device/application.h"

namespace DAvevorizi {
namespace {

struct ScriptSettings {
    // Off unless the settings say otherwise, which leaves the loose folder out of the search.
    bool loose = false;
    void Fields(auto& io) { io("loose", loose); }
};
const Engine::SettingsGroup<ScriptSettings> scripts("scripts");

std::optional<std::string> TakeText(const Engine::Ref<Engine::TextAsset>& asset) {
    if (!asset) return std::nullopt;
    // The text is copied out first, so it no longer depends on the asset being unloaded.
    std::string text = asset->Text();
    asset->Unload();
    return text;
}

}  // namespace

LuaFileLoader::LuaFileLoader() : m_LooseFolder(Engine::Application::PersistentFolder() / "Android" / "Lua") {}

LuaFileLoader::~LuaFileLoader() {
    if (m_Bundle) m_Bundle->Unload(Engine::LoadedAssets::Unload);
}

// The main script of a project would begin its game, where somebody wants to edit it.
std::vector<Engine::Path> LuaFileLoader::LoosePlaces(const std::string& file) const {
    std::vector<Engine::Path> places;
    Engine::Path project = Engine::Application::DataFolder();
    // An empty path means that there is no project folder to search.
    if (!project.empty() && file != "Main.lua") places.push_back(project / "Lua" / file);
    if (scripts->loose) places.push_back(m_LooseFolder / file);
    return places;
}

std::optional<std::string> LuaFileLoader::Read(const std::string& name) {
    // "Main" and "Main.lua" both lead to Main.lua.
    std::string file = name.ends_with(".lua") ? name : name + ".lua";
    for (const Engine::Path& place : LoosePlaces(file))
        if (auto text = Engine::ReadFile(place)) return text;
    if (auto text = TakeText(Engine::Resources::Load<Engine::TextAsset>("Lua/" + file))) return text;
    if (!m_Bundle) return std::nullopt;
    // The bundle has flat names: "UI/Shop/View.lua" is looked up as "ui_shop_view.lua.bytes".
    std::string asset = Engine::ReplaceAll(Engine::ToLower(file), "/", "_") + ".bytes";
    return TakeText(m_Bundle->Load<Engine::TextAsset>(asset));
}

std::vector<std::string> LuaFileLoader::PlacesTried(const std::string& name) const {
    std::string file = (name.ends_with(".lua") ? name.substr(0, name.size() - 4) : name) + ".lua";
    std::vector<std::string> places{"./Resources/" + file};
    for (const Engine::Path& place : LoosePlaces(file)) places.push_back(place.string());
    return places;
}

}  // namespace DAvevorizi
