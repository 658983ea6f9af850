#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/base/vector.h"

// A window over the game that shows a web page. A page can send the game one message, and some have one or
// two buttons below them. Only http and https addresses are opened.
class BKGameBoard {
public:
    using Url = const std::string&;
    using JsCallback = Engine::Delegate<void(std::string msg)>;
    using Action = Engine::Delegate<void()>;

    static void OpenBKGameBoard(Url url, bool isOtherUrl, const JsCallback& onJsCallback);
    static void OpenCustomizeBKGameBoard(Url url, bool isOtherUrl, const Engine::Rect& place,
                                         const JsCallback& onJsCallback);
    static void OpenBKGameBoardByBrowser(Url url, bool isOtherUrl);

    // The game lies under a mask until the board is closed. The buttons answer on the phone's own thread.
    static void OpenPrivacyGameBoad(Url url, bool onlyOneBtn, const std::string& leftBtnWord,
                                    const std::string& rightBtnWord, const Action& leftBtnClick,
                                    const Action& rightBtnClick);
    static void CloseGameboard();
};
