#pragma once

#include <atomic>

#include "kit/foundation/mono_singleton.h"
#include "kit/social/bk_game_board.h"

// Shows a page that the player accepts, refuses or has read, and tells it on the main thread.
class PrivacyHelper : public BKPublic::MonoSingleton<PrivacyHelper> {
public:
    using Action = BKGameBoard::Action;

    void OpenPrivacy(const std::string& url, const std::string& cancelBtnWord,
                     const std::string& confirmBtnWord, const Action& cancelCallback,
                     const Action& confirmCallback);
    void CheckPrivacy(const std::string& url, const std::string& checkBtnWord, const Action& checkBtnClick);
    void Close() { BKGameBoard::CloseGameboard(); }

    void OnFrame(float step) override;

private:
    enum Status { Waiting, Left, Right };
    void Open(const std::string& url, bool onlyOneBtn, const std::string& leftWord,
              const std::string& rightWord);

    static inline std::atomic<int> status = Waiting;  // The phone's thread writes the click.
    Action leftBtnClick, rightBtnClick;
};
