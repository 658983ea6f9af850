#pragma once

#include "kit/account/ql_impl_gs.h"
#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// Goes on with a server's answer as long as the player still looks at the panel that asked. Of a refusal the
// player hears, and what was typed stays.
template <class Result = QLResult>
QuillonDelegate<Result> OnSuccess(const QLDialogBehavior& panel,
                                  const std::type_identity_t<QuillonDelegate<Result>>& next) {
    return [panel = Ref(&panel), next](const Result& result) {
        if (!panel || !panel->Opening()) return;
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        next(result);
    };
}

}  // namespace BKPublic::DaDed::Vessel::UI
