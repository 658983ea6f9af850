/*
 * Opens the loading screen with a time limit and a callback that owns a copy of the text, since it
 * outlasts the call.
 */
#include "kit/identity/real_name/wait_for_answer.h"

#include "kit/ui/loading_mgr.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Verification {

void WaitForAnswer(float longest, const std::string& silent) {
    UI::LoadingMgr::Instance()->OpenLoading(longest, [silent](float) {
        UI::TipsManager::Instance()->EasyShowPrompt(silent);
        UI::LoadingMgr::Instance()->CloseLoading();
    });
}

}  // namespace BKPublic::Verification
