/*
 * Decides whether its object is shown: by the pay channel where that settles it, otherwise by the
 * cached region, for which it waits if need be.
 */
#include "game/startup/login_tips_canvas_ctrl.h"

#include "frame/base/game_constant.h"
#include "frame/platform/ip_locator.h"

using DAvevorizi::EPayChannel;
using DAvevorizi::IPLocator;

namespace {

IPLocator::Result Region() {
    auto locator = IPLocator::Instance();
    // Without a locator the region counts as unknown.
    return locator ? static_cast<IPLocator::Result>(locator->GetLocationCodeFromCache())
                   : IPLocator::Result::NONE;
}
bool IsKnown(IPLocator::Result region) {
    // A failed lookup counts as no answer yet, so the wait goes on.
    return region != IPLocator::Result::NONE && region != IPLocator::Result::NET_ERROR;
}

}  // namespace

void LoginTipsCanvasCtrl::OnCreated() {
    EPayChannel channel = DAvevorizi::GameConstant::PayChannel();
    if (channel == EPayChannel::IAPAli)
        Owner().SetActive(true);
    else if (channel == EPayChannel::IAPGoogle || channel == EPayChannel::IAPMyCard)
        Owner().SetActive(false);
    else if (IsKnown(Region()))
        Owner().SetActive(Region() == IPLocator::Result::MAINLAND);
    else
        StartRoutine(WaitForRegion());
}

// Looks at the cache once a frame. Until a region is known the object stays as the scene had it.
Engine::Routine LoginTipsCanvasCtrl::WaitForRegion() {
    while (!IsKnown(Region())) co_await Engine::NextFrame();
    Owner().SetActive(Region() == IPLocator::Result::MAINLAND);
}
