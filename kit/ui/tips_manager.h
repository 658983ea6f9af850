#pragma once

#include <vector>

#include "engine/ui/canvas.h"
#include "kit/foundation/singleton.h"
#include "kit/ui/prompt_hook.h"

namespace BKPublic::UI {

class Tips;

// Tells the player something short in a toast above everything else. The message is a translation key, and
// its parameters are named like "{0}".
class TipsManager : public Singleton<TipsManager>, public PromptHook<TipsManager> {
public:
    using Object = Engine::Ref<Engine::SceneObject>;

    void EasyShowPrompt(const std::string& message, const std::optional<TextMap>& paramDict = std::nullopt) {
        ShowPrompt(message, nullptr, paramDict);
    }
    // Below `parent`, or else on the toasts' own canvas. A toast that says the same gives way.
    void ShowPrompt(const std::string& message, const Object& parent,
                    const std::optional<TextMap>& paramDict);

    int TipsLimit = 2;  // So many are shown at most.

    // A bundle of the game with a template of its own, instead of the kit's.
    static inline std::string sExtraFile;

    // Makes the canvas and loads the template before they are needed.
    void InitTipsManager();
    Engine::Ref<Engine::Canvas> tipsCanvas;
    int DefaultLayerOrder() const { return defaultLayerOrder; }
    void SetDefaultLayerOrder(int order);
    void SetTipsCanvasAsParent(const Object& tipsTrans);

    // For the toasts themselves: one is ready to be seen, and one is going.
    void ShowTips(const Object& tipsObject);
    void DestroyTips(const Object& tipsObject);
    void DestroyAllTips();

private:
    std::vector<Engine::Ref<Tips>> Shown();  // The oldest first.

    int tipsCount = 1, defaultLayerOrder = 10000;
    Engine::Ref<Engine::Template> tipsPrefab;
    std::vector<Engine::Ref<Tips>> tipsObjects;
};

}  // namespace BKPublic::UI
