/*
 * Opens the first camera listed, once leave is given, and plays it.
 */
#include "presentation/scene/cameras/phone_camera.h"

#include "native/device/permissions.h"

using Engine::CaptureTexture;

Engine::Routine PhoneCamera::Open(float picturesPerSecond) {
    const auto answer = Java::Permissions::Ask("android.permission.CAMERA");
    co_await Engine::NextFrame();
    const auto cameras = CaptureTexture::Cameras();
    if (answer != Java::PermissionAnswer::Granted || cameras.empty()) co_return;
    // Lets go of the earlier picture before picture_ is overwritten, which would lose the means to
    // unload it.
    Close();
    picture_ = CaptureTexture::Of(cameras[0], picturesPerSecond);
    picture_->Play();
}

void PhoneCamera::Close() {
    if (picture_) picture_->Unload();
}
