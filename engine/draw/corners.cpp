#include "engine/draw/corners.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/pixel_math.h"

namespace Engine {
namespace {

constexpr Vector4 wholeTexture{0, 0, 1, 1};
constexpr float mostShrunk = 1.4f;  // Beyond it a texture of half the size looks better.

bool Near(float a, float b) { return std::abs(a - b) < 0.01f; }

struct Quad {
    const Vertex &topLeft, &topRight, &bottomRight, &bottomLeft;

    bool ShowsUprightPart() const {
        return topLeft.texturePoint.y == topRight.texturePoint.y &&
               bottomLeft.texturePoint.y == bottomRight.texturePoint.y &&
               topLeft.texturePoint.x == bottomLeft.texturePoint.x &&
               topRight.texturePoint.x == bottomRight.texturePoint.x;
    }
    // From the middle of its first pixel to the middle of the last one, in the size in which it shows.
    Vector4 Part(int halvings, Vector2 size) const {
        const float inset = std::ldexp(0.5f, halvings);
        auto [left, right] = std::minmax(topLeft.texturePoint.x, topRight.texturePoint.x);
        auto [low, high] = std::minmax(bottomLeft.texturePoint.y, topLeft.texturePoint.y);
        float across = std::min(inset, (right - left) / 2), up = std::min(inset, (high - low) / 2);
        return {(left + across) / size.x, (low + up) / size.y, (right - across) / size.x,
                (high - up) / size.y};
    }
    int Halvings() const {
        const float shrunk = Shrunk();
        return shrunk > mostShrunk ? static_cast<int>(std::ceil(std::log2(shrunk / mostShrunk))) : 0;
    }
    float Shrunk() const {
        if (topLeft.pixelSize > 0) return 1 / topLeft.pixelSize;
        auto factor = [](const Vertex& a, const Vertex& b) {
            float length = (b.position - a.position).Length();
            return length > 0 ? (b.texturePoint - a.texturePoint).Length() / length : 0;
        };
        return std::max(factor(topLeft, topRight), factor(topLeft, bottomLeft));
    }
    // A picture in its own size is moved to whole pixels, so that texts stay sharp.
    Vector2 Shift() const {
        Vector2 size = topRight.position - bottomLeft.position,
                shown = topRight.texturePoint - bottomLeft.texturePoint;
        bool upright =
            Near(topLeft.position.y, topRight.position.y) && Near(topLeft.position.x, bottomLeft.position.x);
        if (!upright || !Near(std::abs(size.x), std::abs(shown.x)) ||
            !Near(std::abs(size.y), std::abs(shown.y)))
            return {};
        float left = std::min(bottomLeft.position.x, topRight.position.x);
        float bottom = std::min(bottomLeft.position.y, topRight.position.y);
        return {static_cast<float>(FirstPixel(left)) - left, static_cast<float>(FirstPixel(bottom)) - bottom};
    }
};

}  // namespace

int FirstPixel(float edge) {
    // Also for an edge that is no number.
    return static_cast<int>(std::ceil(std::min(1e6f, std::max(-1e6f, edge)) - 0.51f));
}

const std::vector<Corner>& Corners::Of(const DrawList& list) {
    corners_.resize(list.Vertices().size());
    shrunk_.clear();
    for (const DrawList::Batch& batch : list.Batches()) shrunk_.push_back(Add(list, batch));
    return corners_;
}

bool Corners::Add(const DrawList& list, const DrawList::Batch& batch) {
    const auto& vertices = list.Vertices();
    const Vector2 size = batch.texture ? Vector2{static_cast<float>(batch.texture->Width()),
                                                 static_cast<float>(batch.texture->Height())}
                                       : Vector2{1, 1};
    const bool inPixels = !batch.look || !batch.look->toTarget;
    auto add = [&](std::uint32_t index, Vector2 shift, const Vector4& part, int halvings) {
        const Vertex& from = vertices[index];
        corners_[index] = {{from.position.x + shift.x, from.position.y + shift.y, from.depth},
                           {from.texturePoint.x / size.x, from.texturePoint.y / size.y},
                           PixelMath::Premultiplied(from.color),
                           part,
                           static_cast<float>(halvings)};
    };
    bool shrunk = false;
    const std::uint32_t* index = &list.Indices()[batch.firstIndex];
    for (const std::uint32_t* end = index + batch.indexCount; index + 3 <= end;) {
        bool isQuad = index + 6 <= end && index[3] == index[0] && index[4] == index[2];
        if (!isQuad) {
            for (int i = 0; i < 3; ++i) add(index[i], {}, wholeTexture, 0);
            index += 3;
            continue;
        }
        const Quad quad{vertices[index[0]], vertices[index[1]], vertices[index[2]], vertices[index[5]]};
        Vector2 shift;
        Vector4 part = wholeTexture;
        int halvings = 0;
        if (batch.texture && inPixels) {
            halvings = quad.Halvings();
            shrunk = shrunk || halvings > 0;
            shift = quad.Shift();
            if (quad.ShowsUprightPart()) part = quad.Part(halvings, size);
        }
        for (int i : {0, 1, 2, 5}) add(index[i], shift, part, halvings);
        index += 6;
    }
    return shrunk;
}

}  // namespace Engine
