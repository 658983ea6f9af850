/*
 * Puts the live picture of one camera model on the renderer's main texture while enabled, and
 * unloads it when disabled.
 */
#include "presentation/scene/cameras/ar_camera_mgr.h"

#include <algorithm>

#include "engine/draw/renderer.h"

using Engine::CaptureTexture;

void ARCameraMgr::OnEnabled() {
    constexpr auto model = "Creative GestureCam";
    const auto cameras = CaptureTexture::Cameras();
    if (std::ranges::find(cameras, model) == cameras.end()) return;
    picture_ = CaptureTexture::Of(model, 30);
    Owner().Need<Engine::Renderer>("").Material()->SetMainTexture(picture_);
    picture_->Play();
}

void ARCameraMgr::OnDisabled() {
    // Empty if the camera wasn't there on enabling.
    if (picture_) picture_->Unload();
}
