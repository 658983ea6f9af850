/*
 * Looks up a sprite by name and switches the image off when there is none to show.
 */
#include "editor/panels/shared/picture.h"

#include "editor/level/level_editor_content_manager.h"

namespace LevelEditor {

void ShowPicture(Engine::Image& image, const std::string& name) {
    auto sprite = LevelEditorContentManager::GetSprite(name);
    image.SetSprite(sprite);
    image.SetEnabled(static_cast<bool>(sprite));
}

}  // namespace LevelEditor
