/*
 * Hands its object's camera and GreyScreen to the manager, shows the remembered status, then has
 * NetAction call SetGreyScreen until the component goes.
 */
#include "presentation/effects/grey_camera_before_login.h"

#include "kit/net/net_grey_screen.h"
#include "presentation/effects/grey_screen_mgr.h"

using namespace BKPublic;

namespace {

Engine::Delegate<void()> ShowsStatus() { return {GreyScreenMgr::Instance(), &GreyScreenMgr::SetGreyScreen}; }

}  // namespace

void GreyCameraBeforeLogin::OnCreated() {
    auto grey = GreyScreenMgr::Instance();
    GreyScreenMgr::SceneCamera = Owner().Get<Engine::Camera>();
    // Must stand before UseCacheToSetGrey, whose last step leaves the picture alone while tempobj
    // is empty.
    GreyScreenMgr::tempobj = Owner().Get<GreyScreen>();
    grey->CreateSaveFile();
    grey->UseCacheToSetGrey();
    auto& changed = NetGreyScreen::Instance()->NetAction;
    changed -= ShowsStatus();  // Scripts may call this again.
    changed += ShowsStatus();
}

void GreyCameraBeforeLogin::OnDestroyed() {
    NetGreyScreen::Instance()->NetAction -= ShowsStatus();
    if (!IsReverWhenDestory) return;
    // Cleared first, as SetGreyScreen reads it.
    GreyScreenMgr::SetIgreyStatus(0);
    GreyScreenMgr::Instance()->SetGreyScreen();
}
