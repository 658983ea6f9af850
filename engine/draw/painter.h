#pragma once

#include <cstdint>
#include <vector>

#include "engine/draw/draw_list.h"

namespace Engine {

// Paints draw lists with the graphics device: into pictures of its own, which need no screen, or into the
// window.
class Painter {
public:
    Painter() = default;
    Painter(const Painter&) = delete;
    ~Painter();

    // Paints nothing and answers false when the picture would be the last one again.
    bool Paint(const DrawList& list, int width, int height, Color background = {0, 0, 0, 1});
    Ref<Texture> Picture() const;  // A copy of it.
    const Ref<RenderTexture>& Screen() const { return screen_; }

    // The same without a picture of its own. The window has to be as large.
    bool PaintWindow(const DrawList& list, int width, int height);
    void Forget() { fingerprint_ = 0; }  // The next picture counts as new.

    // A list that doesn't draw on the screen.
    static void PaintTargets(const DrawList& list);

private:
    bool PaintNew(const DrawList& list, const Ref<RenderTexture>& screen, int width, int height,
                  Color background);

    Ref<RenderTexture> screen_;
    std::uint64_t fingerprint_ = 0;
};

}  // namespace Engine
