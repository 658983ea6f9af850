#pragma once

#include "editor/panels/shared/panel.h"
#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

namespace LevelEditor {

// Asks before edits would be lost: save all, go on without them, or stay. So it also does when the designer
// closes the window; during a test run it leads back to the editor for that.
class UnsavedQuestion : public Popup<UnsavedQuestion> {
public:
    // Calls `goOn` at once when no level has edits that aren't saved.
    void Ask(const Engine::Delegate<void()>& goOn);
    // Once the editor is there again.
    void AskIfClosedElsewhere();

    void OnCreated() override;

private:
    static bool OnWindowClosed();
    void SaveAll();
    void GoOn();

    struct Parts {
        Engine::SceneObject& popup;
        Engine::Ref<Engine::Label> levels = popup.Need("Levels");
        Engine::Ref<Engine::Button> save = popup.Need("Save"), goOn = popup.Need("GoOn"),
                                    stay = popup.Need("Close");
    };
    Engine::View<Parts> view{*this};
    Engine::Delegate<void()> goOn_;
    static inline bool closedElsewhere_ = false;
};

}  // namespace LevelEditor
