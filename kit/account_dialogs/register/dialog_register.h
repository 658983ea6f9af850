#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/base/step_dialog.h"

namespace BKPublic::DaDed::Vessel::UI {

// What a new account is for.
struct Registration {
    bool regAndBind = false;             // It shall lead to the present game.
    bool isOpenedByDialogLogin = false;  // The player may log in with it in the end.
};

// Registers a platform account, by phone or by mail.
class DialogRegister : public StepDialog {
public:
    static constexpr auto prefab = "prefab/register";
    void OnCreated() override;

    // Opens it where the edition begins.
    static void Start(const Registration& registration);
    // Opens it on one of its panels.
    template <class Panel>
    static void Show(const auto&... what) {
        QLUIManager::OpenDialog<DialogRegister>().template GetPanel<Panel>().Open(what...);
    }
};

}  // namespace BKPublic::DaDed::Vessel::UI
