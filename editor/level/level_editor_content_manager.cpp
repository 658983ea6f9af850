/*
 * Finds the scene's one content manager and serves pictures through its cache. Creating the
 * component also loads the colours of chips.
 */
#include "editor/level/level_editor_content_manager.h"

#include "editor/level/level_editor_data_manager.h"
#include "editor/level/path_manager.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "frame/packs/resource_mgr.h"

namespace LevelEditor {

using Engine::Ref;

Ref<LevelEditorContentManager> LevelEditorContentManager::instance() {
    // Searches the world only while no manager is held, so later calls cost little.
    if (!m_Instance) m_Instance = Engine::World::Current().FindAny<LevelEditorContentManager>();
    if (!m_Instance) Engine::Log::Error("one active LevelEditorContentManager is needed in the scene");
    return m_Instance;
}

void LevelEditorContentManager::OnCreated() { LevelEditorDataManager::LoadChipColorConfigs(); }

Ref<Engine::Sprite> LevelEditorContentManager::GetSprite(const std::string& name) {
    auto cache = instance();
    if (!cache) return nullptr;
    auto known = cache->m_Sprites.find(name);
    if (known != cache->m_Sprites.end()) return known->second;
    auto sprite = DAvevorizi::ResourceMgr::Instance()->LoadSprite(PathManager::RP_EDITOR_SPRITE, name);
    // Only pictures that were found are kept; a missing name is looked up and logged again at each
    // call.
    if (sprite)
        cache->m_Sprites.emplace(name, sprite);
    else
        Engine::Log::Warning(name + " not found");
    return sprite;
}

}  // namespace LevelEditor
