#pragma once

#include "kit/foundation/object_pool.h"
#include "kit/foundation/singleton.h"
#include "kit/ui/confirm_panel_data.h"
#include "kit/ui/prompt_hook.h"

namespace Engine {
class SceneObject;
class Template;
}  // namespace Engine

namespace BKPublic::ConfirmPanel {

// Asks the player to accept or decline something. Several dialogs can be open at once.
class ConfirmPanelMgr : public Singleton<ConfirmPanelMgr>, public UI::PromptHook<ConfirmPanelMgr> {
public:
    // Where the game shows prompts itself, it gets the message and nothing else of this.
    void ShowConfirm(const ConfirmPanelData& param);
    void ShowConfirmPanel(const ConfirmPanelData& param);  // In the kit's own dialog in any case.

    void InitConfirmManager();  // Makes the canvas and loads the template before they are needed.

    // Dialogs that were answered wait here for the next question.
    using Dialog = Engine::Ref<Engine::SceneObject>;
    void ReleaseComfirms(const Dialog& comfirmObject) { pool.Release(comfirmObject); }
    void CleanConfirmPool(int cleanNum);
    int countAll() const { return pool.CountAll(); }
    int countActive() const { return pool.CountActive(); }
    int countInactive() const { return pool.CountInactive(); }

private:
    int defaultLayerOrder = 4500;  // Before all other dialogs: a question waits for its answer.
    Engine::Ref<Engine::Template> confirmPrefab;
    Dialog confirmCanvas;
    ObjectPool<Dialog> pool;
};

}  // namespace BKPublic::ConfirmPanel
