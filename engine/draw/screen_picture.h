#pragma once

#include "engine/base/slot.h"
#include "engine/device/screen.h"
#include "engine/draw/draw_list.h"

namespace Engine {

// What the game shows on its screen.
class ScreenPicture {
public:
    // The frame's picture as it stands, painted for the purpose. Whoever paints the frame fills this in.
    static inline Slot<Ref<Texture>()> take{"ScreenPicture::take"};
    // The next frame's, without holding up the game: it comes some frames later.
    using Taken = Delegate<void(Ref<Texture>)>;
    static void TakeLater(Taken taken);

    // For whoever paints the frame. One that somebody wants is painted even if nothing in it is new.
    static bool Wanted();
    static void Painted(const Ref<RenderTexture>& screen);  // None for the window, before it shows it.

    // For those who add what lies over everything, whenever the frame is drawn.
    static inline Event<DrawList&> drawnLast;

    static Rect Area() {
        return {0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
    }
};

}  // namespace Engine
