#pragma once

#include "engine/base/slot.h"
#include "engine/device/screen.h"
#include "engine/draw/draw_list.h"

namespace Engine {

// What the game shows on its screen.
class ScreenPicture {
public:
    // The frame's picture as it stands. Whoever paints it fills this in.
    static inline Slot<Ref<Texture>()> take{"ScreenPicture::take"};
    // For those who add what lies over everything, whenever the frame is drawn.
    static inline Event<DrawList&> drawnLast;

    static Rect Area() {
        return {0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
    }
};

}  // namespace Engine
