#include "engine/assets/scenes.h"

#include "engine/assets/resources.h"
#include "engine/assets/text_asset.h"
#include "engine/base/text.h"

namespace Engine {

void ServeScenes(World& world) {
    world.openScene = [](const std::string& name) { return Resources::Load<Template>("Scenes/" + name); };
    if (auto list = Resources::Load<TextAsset>("Scenes"))
        for (const std::string& line : Split(list->Text(), "\n"))
            if (!Trim(line).empty()) world.sceneList.emplace_back(Trim(line));
}

}  // namespace Engine
