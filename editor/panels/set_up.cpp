#include "editor/level/level_editor_content_manager.h"

// Each folder has its classes in its own list, classes.cpp.
namespace LevelEditor {
void RegisterShared();
void RegisterBoard();
void RegisterCells();
void RegisterChips();
void RegisterLevel();
void RegisterBoss();
}  // namespace LevelEditor

namespace SetUp {

void editor_panels() {
    using namespace LevelEditor;
    Engine::ComponentClass::Register<LevelEditorContentManager>();
    RegisterShared();
    RegisterBoard();
    RegisterCells();
    RegisterChips();
    RegisterLevel();
    RegisterBoss();
}

}  // namespace SetUp
