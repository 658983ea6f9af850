#include "kit/social/bk_game_board.h"

#include "engine/device/application.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/social/js_data.h"
#include "native/bridge/java.h"

namespace {

constexpr auto pageClass = "com.k2brasko.gameboard.GBEntryActivity";
constexpr auto privacyClass = "com.k2brasko.gameboard.GBVesselActivity";

Engine::Ref<Engine::SceneObject> mask;

// What an address asks for may hold the player's tokens, so the log gets only the page.
bool MayOpen(const char* how, const std::string& url) {
    const std::string page = url.substr(0, url.find_first_of("?#"));
    bool web = url.starts_with("https://") || url.starts_with("http://");
    if (web)
        Engine::Log::Info(how + page);
    else
        Engine::Log::Warning("not a web page: " + page);
    return web;
}

Java::Object Callback(const BKGameBoard::Action& left, const BKGameBoard::Action& right) {
    auto run = [](const BKGameBoard::Action& action) {
        return [=] {
            if (action) action();
        };
    };
    return {"com.k2brasko.gameboard.IBtnClickCallback",
            {{"LeftBtnClick", run(left)},
             {"RightBtnClick", run(right)},
             {"OnJsCallback", [](const std::string& msg) { JsData::Put(msg); }}}};
}

}  // namespace

void BKGameBoard::OpenBKGameBoard(Url url, bool /*isOtherUrl*/, const JsCallback& onJsCallback) {
    if (!MayOpen("打开GB:", url)) return;
    JsData::Instance()->InitJsCallback(onJsCallback);
    Java::CallStatic(pageClass, "OpenBKGameBoard", url, Callback(nullptr, nullptr));
}

void BKGameBoard::OpenCustomizeBKGameBoard(Url url, bool /*isOtherUrl*/, const Engine::Rect& place,
                                           const JsCallback& onJsCallback) {
    if (!MayOpen("打开自定义GB:", url)) return;
    JsData::Instance()->InitJsCallback(onJsCallback);
    Java::CallStatic(pageClass, "OpenCustomizeBKGameBoard", url, place.x, place.y, place.width, place.height,
                     Callback(nullptr, nullptr));
}

void BKGameBoard::OpenBKGameBoardByBrowser(Url url, bool /*isOtherUrl*/) {
    if (MayOpen("浏览器打开GB:", url)) Engine::Application::OpenUrl(url);
}

void BKGameBoard::OpenPrivacyGameBoad(Url url, bool onlyOneBtn, const std::string& leftBtnWord,
                                      const std::string& rightBtnWord, const Action& leftBtnClick,
                                      const Action& rightBtnClick) {
    if (!MayOpen("打开GB:", url)) return;
    if (mask) mask->Destroy();
    mask = nullptr;
    if (auto asset = BKPublic::PubABManager::Load<Engine::Template>("com.brasko.gameboard", "Mask")) {
        mask = asset->Root().Clone();
        mask->KeepAcrossScenes();
    }
    Java::CallStatic(privacyClass, "OpenBKGameBoardOnVessel", url, onlyOneBtn, leftBtnWord, rightBtnWord,
                     Callback(leftBtnClick, rightBtnClick));
}

void BKGameBoard::CloseGameboard() {
    if (mask) mask->Destroy();
    mask = nullptr;
    Engine::Log::Info("关闭gameboard");
    Java::CallStatic(privacyClass, "CloseBKGameBoardOnVessel");
}
