/*
 * Declares the row, which shares ownership of its library's config and offers its operations by
 * name.
 */
#pragma once

#include "editor/level/generate_lib_config.h"
#include "engine/scene/component.h"

namespace LevelEditor {

// One of the libraries that the selected cells use.
class TerrainGenerateLibItem : public Engine::Component {
public:
    void Init(const std::shared_ptr<GenerateLibConfig>& config);

    static void Operations(auto& list) {
        list("UpMove", &TerrainGenerateLibItem::UpMove);
        list("DownMove", &TerrainGenerateLibItem::DownMove);
        list("Remove", &TerrainGenerateLibItem::Remove);
    }

private:
    void UpMove();
    void DownMove();
    void Remove();

    // Empty until Init, and the operations read its id unchecked, so Init has to come first.
    std::shared_ptr<GenerateLibConfig> m_Config;
};

}  // namespace LevelEditor
