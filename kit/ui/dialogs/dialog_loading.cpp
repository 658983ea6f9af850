/*
 * Plays the paws' animation from the start of "loading" at each opening, and turns it off on
 * closing.
 */
#include "kit/ui/dialogs/dialog_loading.h"

namespace BKPublic::UI {

void DialogLoading::Open() {
    DialogBase::Open();
    view->paws->SetEnabled(true);
    view->paws->Play("loading");
}

void DialogLoading::Close() {
    DialogBase::Close();
    view->paws->SetEnabled(false);
}

}  // namespace BKPublic::UI
