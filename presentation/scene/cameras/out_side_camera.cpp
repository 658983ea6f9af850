/*
 * Turns pointer presses into camera control: the left button starts a routine that opens the
 * camera and hands its picture to the image, the right one pauses it.
 */
#include "presentation/scene/cameras/out_side_camera.h"

#include "engine/input/input.h"
#include "engine/ui/raw_image.h"

using namespace Engine;

void OutSideCamera::OnFrame(float) {
    if (!Input::Exists()) return;
    const Pointer& pointer = Input::Current().pointer;
    if (pointer.State(PointerButton::Left).Pressed()) StartRoutine(Capture());
    if (pointer.State(PointerButton::Right).Pressed() && camera_.Picture()) camera_.Picture()->Pause();
}

Routine OutSideCamera::Capture() {
    co_await camera_.Open(12);
    // Without a picture the image keeps its texture.
    if (camera_.Picture()) oImageTrans->Need<RawImage>("").SetTexture(camera_.Picture());
}
