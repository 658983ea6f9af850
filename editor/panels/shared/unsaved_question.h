#pragma once

#include "editor/level/level_config.h"
#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Asks before edits would be lost: save all, go on without them, or stay.
class UnsavedQuestion : public Popup<UnsavedQuestion> {
public:
    // Calls `goOn` at once when no level has edits that aren't saved.
    void Ask(const Engine::Delegate<void()>& goOn);
};

}  // namespace LevelEditor
