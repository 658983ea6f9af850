/*
 * Ties the animator to the dialog: it is enabled and plays "loading" on opening, and is switched
 * off on closing.
 */
#include "kit/account_dialogs/base/dialog_loading.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogLoading::Open() {
    DialogBase::Open();
    view->paws->SetEnabled(true);
    view->paws->Play("loading");
}

void DialogLoading::Close() {
    DialogBase::Close();
    view->paws->SetEnabled(false);
}

}  // namespace BKPublic::DaDed::Vessel::UI
