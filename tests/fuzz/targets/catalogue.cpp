#include "editor/level/level_editor_data_manager.h"
#include "editor/level/path_manager.h"
#include "engine/device/application.h"
#include "tests/fuzz/target.h"
#include "tests/support/temp_folder.h"

// A catalogue of the level editor that somebody else made.
static const FuzzTarget target(
    __FILE__,
    {"content/levels/Assets/Editor/LevelEditor/Config/Editor/block_info*",
     R"(<r><a name="b"><size x="1" y="-2"/><int name="c" min_value="9" max_value="1"/><enum value_range="1,2"/><lib/></a></r>)"},
    [](std::string_view bytes) {
        static TempFolder folder;
        static const bool ready = [] {
            Engine::Application::SetUp(folder.Path() / "phone", {});
            Engine::Application::OpenProject(folder.Path());
            std::filesystem::create_directories(folder.Path() / "Assets" /
                                                LevelEditor::PathManager::RP_EDITOR_CONFIG);
            return true;
        }();
        if (!ready) return;
        Engine::ReplaceFile(folder.Path() / "Assets" / LevelEditor::PathManager::RP_EDITOR_CONFIG / "c.xml",
                            bytes);
        LevelEditor::LevelEditorDataManager::LoadUIDataConfigs("c");
        LevelEditor::LevelEditorDataManager::problems.clear();
    });
