/*
 * Carries a button click from the page to the matching callback: the click only sets status, and
 * OnFrame later runs the action.
 */
#include "kit/social/privacy_helper.h"

#include <utility>

void PrivacyHelper::OpenPrivacy(const std::string& url, const std::string& cancelBtnWord,
                                const std::string& confirmBtnWord, const Action& cancelCallback,
                                const Action& confirmCallback) {
    leftBtnClick = cancelCallback;
    rightBtnClick = confirmCallback;
    Open(url, false, cancelBtnWord, confirmBtnWord);
}

void PrivacyHelper::CheckPrivacy(const std::string& url, const std::string& checkBtnWord,
                                 const Action& checkBtnClick) {
    // With a single button both sides get the same action, so it runs whichever side is reported.
    leftBtnClick = rightBtnClick = checkBtnClick;
    Open(url, true, checkBtnWord, checkBtnWord);
}

void PrivacyHelper::Open(const std::string& url, bool onlyOneBtn, const std::string& leftWord,
                         const std::string& rightWord) {
    // Drops a click left over from an earlier page.
    status = Waiting;
    BKGameBoard::OpenPrivacyGameBoad(
        url, onlyOneBtn, leftWord, rightWord, [] { status = Left; }, [] { status = Right; });
}

void PrivacyHelper::OnFrame(float /*step*/) {
    // Reads and resets in one atomic step, so each click is handled once.
    int clicked = status.exchange(Waiting);
    if (clicked == Waiting) return;
    // Both are emptied before the action runs, so it can open another page without losing the new
    // callbacks.
    auto left = std::exchange(leftBtnClick, nullptr), right = std::exchange(rightBtnClick, nullptr);
    const Action& action = clicked == Left ? left : right;
    if (action) action();
}
