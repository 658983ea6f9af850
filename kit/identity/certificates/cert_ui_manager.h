#pragma once

#include "kit/ui/dialogs/dialog_manager.h"

namespace BKPublic::Cert {

// The dialogs of the certificates.
class CertUIManager : public UI::DialogManager<CertUIManager> {
public:
    static constexpr auto package = "com.brasko.cert", canvas = "CertUIParent";

    // The one that is on the screen.
    template <class Dialog>
    static Engine::Ref<Dialog> Showing() {
        auto dialog = GetOpenedDialog<Dialog>();
        return dialog && dialog->Opening() ? dialog : nullptr;
    }
    template <class Dialog>
    static void Hide() {
        if (auto dialog = Showing<Dialog>()) dialog->Close();
    }

    // Also before the first dialog.
    static void PopMsg(const std::string& msg, const TextMap& paramDict = {}) {
        Root().view->toast->PopMsg(msg, paramDict, 3);
    }
};

}  // namespace BKPublic::Cert
