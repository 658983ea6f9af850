/*
 * Binds the dialog manager to the account kit's package and canvas, and listens to its errors
 * between OnEnabled and OnDisabled.
 */
#pragma once

#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account_dialogs/base/dialog_base.h"
#include "kit/ui/dialogs/dialog_manager.h"

namespace BKPublic::DaDed::Vessel::UI {

// The account dialogs. Their toast tells each error of the account kit.
class QLUIManager : public BKPublic::UI::DialogManager<QLUIManager> {
public:
    static constexpr auto package = "com.brasko.daded", canvas = QLConfig::RootName;

    // Hides the base's CloseAll rather than overriding it, so the extra steps run only when it is
    // called through QLUIManager.
    static void CloseAll();

    static void SetDialogsParentActive(bool active) { Root().view->dialogs->SetActive(active); }
    static bool IsDialogActive() { return Root().view->dialogs->Active(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnErrorOccurred(Ref<Engine::Object> sender, const QLImplGS::ErrorEventArgs& e);
};

}  // namespace BKPublic::DaDed::Vessel::UI
