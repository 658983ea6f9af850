/*
 * Keeps one dialog per class on a family's canvas. Get copies a dialog's template on the first
 * request and returns the cached one afterwards. Dialogs call SoftMask when they open or close,
 * and it puts the mask right below the topmost open one.
 */
#include "kit/ui/dialogs/dialog_stack.h"

#include "kit/foundation/files/pub_ab_manager.h"

namespace BKPublic::UI {

using Engine::SceneObject;

static SceneObject& CopyPrefab(const std::string& package, const std::string& prefab, SceneObject* parent) {
    auto asset = PubABManager::Load<Engine::Template>(package, prefab);
    if (!asset) throw Engine::Error("Prefab can't be loaded from " + prefab);
    return asset->Root().Clone(parent);
}

SceneObject& DialogStack::Canvas(const std::string& package, const std::string& name) {
    auto canvas = SceneObject::Find(name);
    if (!canvas) canvas = &CopyPrefab(package, "UI/" + name, nullptr);
    // The next call finds the canvas by this name, whatever the copy was called.
    canvas->SetName(name);
    canvas->KeepAcrossScenes();
    return *canvas;
}

void DialogStack::OnFrame(float /*step*/) {
    if (UpdateEventHandler) UpdateEventHandler();
}

Engine::Ref<DialogBase> DialogStack::Existing(const Engine::ComponentClass& type) const {
    auto found = openedDialogsCache.find(&type);
    return found == openedDialogsCache.end() ? nullptr : found->second;
}

DialogBase& DialogStack::Get(const Engine::ComponentClass& type, const std::string& package,
                             const std::string& prefab) {
    if (auto existing = Existing(type)) return *existing;
    SceneObject& copy = CopyPrefab(package, prefab, view->dialogs.Get());
    copy.SetName(type.name);
    auto& dialog = copy.Need<DialogBase>("");
    openedDialogsCache[&type] = &dialog;
    return dialog;
}

void DialogStack::Clear() {
    // The cache is emptied first, so nothing that a Close sets off can get a dialog that is about
    // to be destroyed.
    for (const auto& [type, dialog] : std::exchange(openedDialogsCache, {})) {
        if (!dialog) continue;
        dialog->Close();
        dialog->Owner().Destroy();
    }
    view->mask->SetActive(false);
    view->toast->Close();
}

void DialogStack::SoftMask() {
    auto open = view->dialogs->GetAllInside<DialogBase>();
    SceneObject& mask = *view->mask;
    // Two open dialogs dim in any case, a single one only if it wants to.
    bool dims = open.size() > 1 || (!open.empty() && open.front()->DimsTheGame());
    mask.SetActive(dims);
    if (!dims) return;
    std::size_t top = open.back()->Owner().SiblingIndex();
    // Moving the mask up from below shifts the dialog down by one. With the mask at 0 and the
    // dialog at 3, the mask goes to 2 and the dialog stays at 3. With the mask at 4 it takes 3 and
    // pushes the dialog to 4.
    mask.SetSiblingIndex(mask.SiblingIndex() < top ? top - 1 : top);
}

}  // namespace BKPublic::UI
