#include "engine/device/application.h"
#include "engine/device/system_prompt.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"

namespace Java {
namespace {

// The page on which the player still has to press a button; empty when there is none.
std::string waitingPage;

// As on a phone, the game hears of a press on another thread than its own.
Engine::PromptButton Button(const std::string& word, const Object& callback, const char* click) {
    return {word, [=] {
                waitingPage.clear();
                PhoneThread::Run([=] { callback.Call(click); });
            }};
}

// The system's browser shows the page, and a message over the game has its buttons.
void OpenWithButtons(const std::string& url, bool onlyOneButton, const std::string& left,
                     const std::string& right, const Object& callback) {
    Engine::Application::OpenUrl(url);
    Engine::SystemPrompt prompt{.message = url};
    prompt.buttons.push_back(Button(left, callback, "LeftBtnClick"));
    if (!onlyOneButton) prompt.buttons.push_back(Button(right, callback, "RightBtnClick"));
    waitingPage = url;
    Engine::SystemPrompt::Show(std::move(prompt));
}

void CloseBoard() {
    const auto& open = Engine::SystemPrompt::Open();
    if (!waitingPage.empty() && !open.empty() && open.back().message == waitingPage)
        Engine::SystemPrompt::Dismiss();
    waitingPage.clear();
}

}  // namespace

void RegisterGameBoard() {
    using Engine::Application;
    Register("com.k2brasko.gameboard.GBEntryActivity",
             {
                 {"OpenBKGameBoard",
                  [](const std::string& url, const Object& /*callback*/) { Application::OpenUrl(url); }},
                 {"OpenCustomizeBKGameBoard",
                  [](const std::string& url, float /*x*/, float /*y*/, float /*width*/, float /*height*/,
                     const Object& /*callback*/) { Application::OpenUrl(url); }},
             });
    Register("com.k2brasko.gameboard.GBVesselActivity",
             {{"OpenBKGameBoardOnVessel", &OpenWithButtons}, {"CloseBKGameBoardOnVessel", &CloseBoard}});
}

}  // namespace Java
