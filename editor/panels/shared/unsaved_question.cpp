#include "editor/panels/shared/unsaved_question.h"

namespace LevelEditor {

void UnsavedQuestion::Ask(const Engine::Delegate<void()>& goOn) { goOn(); }

}  // namespace LevelEditor
