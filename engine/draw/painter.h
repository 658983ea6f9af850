#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/draw_list.h"

namespace Engine {

// Paints a draw list into memory, the same everywhere, with or without a screen.
class Painter {
public:
    // Paints nothing and answers false when the picture would be the last one again.
    bool Paint(const DrawList& list, int width, int height, Color background = {0, 0, 0, 1});

    int Width() const { return width_; }
    int Height() const { return height_; }
    // RGBA bytes with the colours multiplied by their alpha; row 0 is the lowest.
    std::span<const std::uint32_t> Pixels() const { return pixels_; }
    Ref<Texture> Picture() const;

private:
    struct Area {
        int left, bottom, right, top;
    };

    std::uint64_t Fingerprint(const DrawList& list, Color background) const;
    bool PaintRectangle(const Vertex* const (&corners)[4], const Texture* texture, const Area& clip);
    void PaintPlain(const Area& area, std::uint32_t color);
    void PaintCopy(const Area& area, const Texture& texture, int u, int v, Color tint);
    void PaintStretched(const Area& area, const Texture& texture, const Rect& place, const Rect& part,
                        Color tint);
    bool StretchRow(const std::uint32_t* low, const std::uint32_t* high, std::uint32_t share, int width);
    void PaintTriangle(const Vertex* const (&corners)[3], const Texture* texture, const Area& clip);
    void FillRow(int x, int y, int count, std::uint32_t color);
    void BlendRow(int x, int y, const std::uint32_t* from, int count, std::uint32_t tint);

    int width_ = 0, height_ = 0;
    std::vector<std::uint32_t> pixels_;
    std::uint64_t fingerprint_ = 0;

    std::vector<std::uint32_t> row_, columns_, parts_;  // Kept between calls for their memory.
};

}  // namespace Engine
