/*
 * One path serves both lookups: as it is for an object in the scene, and with ".ttf" for the file
 * in the package.
 */
#include "kit/ui/pub_ui_resources_loader.h"

#include "engine/draw/font.h"
#include "engine/scene/scene_object.h"
#include "kit/foundation/files/pub_ab_manager.h"

namespace BKPublic::UI {

void PubUIResourcesLoader::LoadFont() {
    const std::string font = "font/FZLanTingYuan-DB-GBK";
    if (!Engine::SceneObject::Find(font)) PubABManager::Load<Engine::Font>("com.brasko.bkui", font + ".ttf");
}

}  // namespace BKPublic::UI
