#pragma once

#include <map>

#include "kit/account/ql_impl_gs.h"
#include "kit/account_dialogs/base/dialog_base.h"
#include "kit/account_dialogs/base/ql_ui_tips.h"

namespace BKPublic::DaDed::Vessel::UI {

// Makes, opens and closes the account dialogs. They live on one canvas that outlives the scenes and comes
// with the first of them; it also carries the toast, and the mask that dims what lies below the topmost
// dialog.
class QLUIManager : public Engine::Component {
public:
    // Makes the dialog when there is none yet, and doesn't open it.
    template <class T>
    static T& GetDialog() {
        return static_cast<T&>(GetDialog(Engine::ComponentClass::Of<T>(), T::prefab));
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
    static Ref<T> GetOpenedDialog() {
        return Existing(Engine::ComponentClass::Of<T>()).template As<T>();
    }

    static void CloseAll();  // The next one that is opened knows nothing of before.
    static void DestoryPanel();

    static void SetDialogsParentActive(bool active);
    static bool IsDialogActive();

    // Runs every frame, also for dialogs that are hidden.
    static void RegisterUpdateAction(const Engine::Delegate<void()>& action);
    static void UnRegisterUpdateAction(const Engine::Delegate<void()>& action);

    // For the dialogs themselves.
    static void SoftMask();
    static void PopMsg(const std::string& msg, const TextMap& paramDict, float time);

    void OnEnabled() override;
    void OnFrame(float step) override;
    void OnDisabled() override;

private:
    static QLUIManager& Root();
    static DialogBase& GetDialog(const Engine::ComponentClass& type, const std::string& prefab);
    static Ref<DialogBase> Existing(const Engine::ComponentClass& type);
    void OnErrorOccurred(Ref<Engine::Object> sender, const QLImplGS::ErrorEventArgs& e);

    static inline Ref<QLUIManager> root;

    struct Parts {
        SceneObject& canvas;
        Ref<SceneObject> dialogs = canvas.Need("Dialogs");
        Ref<SceneObject> mask = canvas.Need("Dialogs/Mask");
        Ref<QLUITips> toast = canvas.Need("tips_item");
    };
    Engine::View<Parts> view{*this};
    std::map<const Engine::ComponentClass*, Ref<DialogBase>> openedDialogsCache;
    Engine::Delegate<void()> UpdateEventHandler;
};

}  // namespace BKPublic::DaDed::Vessel::UI
