/*
 * Puts up toasts and keeps them stacked. ShowPrompt clones the template and starts the copy; the
 * copy reports back through ShowTips, which adds it to tipsObjects and moves the stack, and
 * DestroyTips takes it off that list. The canvas and the template are made when first needed and
 * then shared by the toasts that follow.
 */
#include "kit/ui/tips_manager.h"

#include <algorithm>
#include <ranges>

#include "engine/base/log.h"
#include "kit/ui/load_template.h"
#include "kit/ui/overlay_canvas.h"
#include "kit/ui/tips.h"

namespace BKPublic::UI {
namespace {

// In whatever order they came.
bool SameParameters(const std::optional<TextMap>& a, const std::optional<TextMap>& b) {
    // Two absent maps are the same, but an absent one differs from an empty one.
    if (!a || !b) return !a && !b;
    return a->Count() == b->Count() && std::ranges::all_of(*a, [&](const TextMap::Entry& entry) {
               const std::string* value = b->Find(entry.first);
               return value && *value == entry.second;
           });
}

}  // namespace

void TipsManager::InitTipsManager() {
    if (!tipsCanvas) tipsCanvas = OverlayCanvas("TipsManager", defaultLayerOrder)->Get<Engine::Canvas>();
    if (!tipsPrefab)
        tipsPrefab = LoadTemplate(sExtraFile.empty() ? "com.brasko.baseui" : sExtraFile, "tips_item.prefab",
                                  !sExtraFile.empty());
    // The canvas stays, and as tipsPrefab is still null, the next prompt tries to load it again.
    if (!tipsPrefab) return Engine::Log::Error("not find tips prefab!");
    tipsPrefab->Root().SetActive(false);
    tipsPrefab->Root().GetOrAdd<Tips>();
}

void TipsManager::ShowPrompt(const std::string& message, const Object& parent,
                             const std::optional<TextMap>& paramDict) {
    if (ShowInGame(message, paramDict) || message.empty()) return;
    if (!tipsCanvas || !tipsPrefab) InitTipsManager();
    if (!tipsPrefab) return;
    for (const auto& shown : Shown())
        if (shown->tipsMessage == message && SameParameters(shown->tipsParam, paramDict))
            shown->DestroyTips();

    auto& toast = tipsPrefab->Root().Clone(parent ? parent.Get() : &tipsCanvas->Owner());
    toast.SetName("tips_item_" + std::to_string(tipsCount));
    toast.SetActive(true);
    toast.Need<Tips>("").ShowPrompt(message, paramDict);
    // Runs from 1 to 100000 and then starts again, as 100000 % 100000 + 1 is 1.
    tipsCount = tipsCount % 100'000 + 1;
}

void TipsManager::ShowTips(const Object& tipsObject) {
    auto shown = Shown();
    // The check for an empty list matters when TipsLimit is zero or less.
    if (static_cast<int>(shown.size()) >= TipsLimit && !shown.empty()) shown.front()->DestroyTips();
    tipsObjects.push_back(tipsObject->Get<Tips>());
    float height = 0;
    // The newest stays at its finalPos and older ones go above it: with an interval of 5, a newest
    // of height 40 and a next of height 60 give the offsets 0, 45 and 110.
    for (const auto& toast : Shown() | std::views::reverse) {
        toast->MoveTo(toast->finalPos + Engine::Vector2{0, height});
        height += toast->Owner().Need<Engine::LayoutRect>("").Height() + toast->interval;
    }
}

// Hands out a copy, so that a toast can leave tipsObjects while a caller still loops over the
// result.
std::vector<Engine::Ref<Tips>> TipsManager::Shown() {
    std::erase(tipsObjects, nullptr);
    return tipsObjects;
}

void TipsManager::DestroyTips(const Object& tipsObject) { std::erase(tipsObjects, tipsObject->Get<Tips>()); }

void TipsManager::DestroyAllTips() {
    for (const auto& toast : Shown()) toast->DestroyTips();
}

void TipsManager::SetTipsCanvasAsParent(const Object& tipsTrans) {
    if (!tipsCanvas) InitTipsManager();
    tipsTrans->SetParent(&tipsCanvas->Owner());
}

void TipsManager::SetDefaultLayerOrder(int order) {
    defaultLayerOrder = order;
    if (tipsCanvas) tipsCanvas->SetSortingOrder(order);
}

}  // namespace BKPublic::UI
