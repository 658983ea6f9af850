#pragma once

#include "kit/ui/dialogs/dialog_stack.h"

namespace BKPublic::UI {

// Makes, opens and closes the dialogs of one family. They live on one canvas that outlives the scenes and
// comes with the first of them. A new family is a class that names its package and its canvas in it:
//
//     class NapManager : public DialogManager<NapManager> {
//     public:
//         static constexpr auto package = "com.brasko.nap", canvas = "NapParent";
//     };
//
// `content/kit/com.brasko.nap/NapParent.Template.json` says how high the canvas lies; the account dialogs'
// has 2000:
//
//     {"include": "Parts/DialogCanvas", "name": "NapParent", "Canvas": {"sortingOrder": 2500}}
//
// Beside it lie the templates of the dialogs, `{"name": "bed", "active": false, "DialogBed": {}, …}`, and the
// folder's `set_up.cpp` registers their classes. Their texts are keys in the feature's part of
// `kit/com.brasko.xb.international`. `NapManager::OpenDialog<DialogBed>()` shows one.
template <class Family>
class DialogManager : public DialogStack {
public:
    // Makes the dialog when there is none yet, and doesn't open it.
    template <class T>
    static T& GetDialog() {
        return static_cast<T&>(Root().Get(Engine::ComponentClass::Of<T>(), Family::package, T::prefab));
    }
    template <class T>
    static T& OpenDialog() {
        T& dialog = GetDialog<T>();
        static_cast<DialogBase&>(dialog).Open();
        return dialog;
    }
    template <class T>
    static T& CloseDialog() {
        T& dialog = GetDialog<T>();
        dialog.Close();
        return dialog;
    }
    // The one that was made, open or not.
    template <class T>
    static Engine::Ref<T> GetOpenedDialog() {
        return root ? root->Existing(Engine::ComponentClass::Of<T>()).template As<T>() : nullptr;
    }

    static void CloseAll() {  // The next one that is opened knows nothing of before.
        if (root) root->Clear();
    }
    static void DestoryPanel() {
        if (!root) return;
        // What is hidden isn't found by its name any more, so that the next dialog gets a canvas of its own.
        Engine::SceneObject& canvas = std::exchange(root, nullptr)->Owner();
        canvas.SetActive(false);
        canvas.Destroy();
    }

    // A short message over all dialogs of the family. There is none before the first dialog.
    static void PopMsg(const std::string& msg, const TextMap& paramDict = {}, float time = 3) {
        if (root) root->view->toast->PopMsg(msg, paramDict, time);
    }

protected:
    static Family& Root() {
        if (!root) root = &Canvas(Family::package, Family::canvas).template GetOrAdd<Family>();
        return *root;
    }

private:
    static inline Engine::Ref<Family> root;
};

}  // namespace BKPublic::UI
