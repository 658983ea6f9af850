/*
 * Lets the waiting player ask for the state of the check, with two brakes on it: a few seconds
 * between two questions, and a longer rest of the button after several. The answer doesn't come
 * back to this panel; the network handler closes it when the check is over.
 */
#include "kit/identity/real_name/certification_panel.h"

#include "kit/identity/real_name/verification_mgr.h"
#include "kit/identity/real_name/wait_for_answer.h"
#include "kit/ui/count_down.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Verification {
namespace {

constexpr float betweenQuestions = 3, longestAnswer = 7;
constexpr int questionsBeforeRest = 5;

}  // namespace

void CertificationPanel::OnInitComponent() {
    view->again->onClick.Add({this, &CertificationPanel::RequestInfo});
    view->showMore->onClick.Add([this] { ControlMorePanel(true); });
    view->close->onClick.Add([this] { ControlMorePanel(false); });
    view->change->onClick.Add({this, &CertificationPanel::ChangeAcct});
    view->kefu->onClick.Add([] { VerificationMgr::Instance()->OpenKefu(); });
}

void CertificationPanel::ControlMorePanel(bool open) {
    view->tips->SetActive(true);
    view->more->SetActive(open);
}

void CertificationPanel::RequestInfo() {
    if (isButtonCooling) return UI::TipsManager::Instance()->EasyShowPrompt("点击过于频繁，请稍后再重新查询");
    isButtonCooling = true;
    // The count may outlive the panel, so it holds a reference that is tested before the flag is
    // cleared.
    std::make_shared<CountDown>(betweenQuestions, [panel = Engine::Ref(this)](float left) {
        if (panel && left <= 0) panel->isButtonCooling = false;
    })->StartCountDown();

    auto manager = VerificationMgr::Instance();
    if (manager->QueryVerifyInfo) manager->QueryVerifyInfo();
    WaitForAnswer(longestAnswer, "网络繁忙，请稍后再试");
    // Presses refused by the cooling don't count. The first four that pass return here; the fifth
    // sets the count back to 0 and rests the button for a minute.
    if (++clickButtonTime < questionsBeforeRest) return;
    clickButtonTime = 0;
    Rest(view->again, view->againText);
}

void CertificationPanel::ChangeAcct() {
    // If the manager refuses the change, the player goes on waiting here.
    if (VerificationMgr::Instance()->ChangeAccount()) Close();
}

}  // namespace BKPublic::Verification
