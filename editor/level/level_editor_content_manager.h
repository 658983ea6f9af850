#pragma once

#include <map>

#include "engine/draw/texture.h"
#include "engine/scene/component.h"

namespace LevelEditor {

// Keeps the editor's pictures, by name, as long as its scene lives.
class LevelEditorContentManager : public Engine::Component {
public:
    static Engine::Ref<LevelEditorContentManager> instance();
    // Nothing for an unknown name, which is logged.
    static Engine::Ref<Engine::Sprite> GetSprite(const std::string& name);

    void OnCreated() override;

private:
    static inline Engine::Ref<LevelEditorContentManager> m_Instance;
    std::map<std::string, Engine::Ref<Engine::Sprite>> m_Sprites;
};

}  // namespace LevelEditor
