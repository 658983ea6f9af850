#pragma once

#include "engine/draw/draw_list.h"

namespace Engine {

// A component beside a camera that changes the camera's finished picture. Several work one after the other.
class CameraStep {
public:
    virtual ~CameraStep() = default;

    // Brings the first picture into the second one, with DrawList::Copy mostly. If it does nothing, the
    // picture stays as it is. Without a second one it is the screen.
    virtual void OnCameraPicture(DrawList& list, const Ref<Texture>& from, const Ref<RenderTexture>& to) = 0;
};

}  // namespace Engine
