/*
 * Draws marks straight into a picture's pixels. A logo or code is first scaled into a texture of
 * its own, then copied over by Lay, which cuts it off at the edges, and the scaled texture is
 * unloaded. Pixels that are too transparent are skipped and the others replace what was there,
 * without blending. CopyInto shares Lay but neither scales nor skips. Places count from the lower
 * left.
 */
#include "game/social/share_overlay.h"

#include <algorithm>
#include <climits>
#include <cmath>

using Engine::Pixel;

namespace {

// So opaque must a pixel be to be seen: a fifth.
constexpr int faintest = 51;

Pixel Between(const Engine::Texture& source, float x, float y) {
    const int left = static_cast<int>(x), bottom = static_cast<int>(y);
    const float right = x - static_cast<float>(left), top = y - static_cast<float>(bottom);
    auto mix = [&](std::uint8_t Pixel::* part) {
        auto row = [&](int at) {
            return std::lerp(static_cast<float>(source.At(left, at).*part),
                             static_cast<float>(source.At(left + 1, at).*part), right);
        };
        return static_cast<std::uint8_t>(std::lround(std::lerp(row(bottom), row(bottom + 1), top)));
    };
    return {mix(&Pixel::r), mix(&Pixel::g), mix(&Pixel::b), mix(&Pixel::a)};
}

// Scripts may lay it anywhere, even so far away that an int couldn't tell the distance.
void Lay(Engine::Texture& picture, const Engine::Texture& mark, std::int64_t left, std::int64_t bottom,
         int leastAlpha) {
    auto inside = [](std::int64_t place) {
        return static_cast<int>(std::clamp<std::int64_t>(place, 0, INT_MAX));
    };
    // Both ends count in the mark's own pixels. A mark 120 wide at left 130 in a picture 200 wide
    // gives min(120, 70), so its columns 0 to 69 are copied.
    const int top = std::min(mark.Height(), inside(picture.Height() - bottom)),
              right = std::min(mark.Width(), inside(picture.Width() - left));
    auto& pixels = picture.Edit();
    for (int y = inside(-bottom); y < top; ++y)
        for (int x = inside(-left); x < right; ++x)
            if (Pixel pixel = mark.At(x, y); pixel.a >= leastAlpha)
                pixels[static_cast<std::size_t>(bottom + y) * static_cast<std::size_t>(picture.Width()) +
                       static_cast<std::size_t>(left + x)] = pixel;
}

Engine::Ref<Engine::Texture> MadeSmaller(const Engine::Texture& mark, float size) {
    // Written as a negation so that NaN is refused too.
    if (!(size > 0)) throw Engine::ArgumentError("a mark's size must be more than 0");
    return ShareOverlay::ScaleTexture(mark, static_cast<float>(mark.Width()) / size,
                                      static_cast<float>(mark.Height()) / size);
}

}  // namespace

Engine::Ref<Engine::Texture> ShareOverlay::ScaleTexture(const Texture& source, float targetWidth,
                                                        float targetHeight) {
    // No texture is that large; it tells so itself.
    auto side = [](float length) { return static_cast<int>(std::fmin(std::fmax(length, 0.0f), 1e6f)); };
    auto scaled = Engine::Asset::Make<Texture>(side(targetWidth), side(targetHeight));
    const float stepX = static_cast<float>(source.Width()) / static_cast<float>(scaled->Width());
    const float stepY = static_cast<float>(source.Height()) / static_cast<float>(scaled->Height());
    auto pixel = scaled->Edit().begin();
    for (int y = 0; y < scaled->Height(); ++y)
        for (int x = 0; x < scaled->Width(); ++x)
            *pixel++ = Between(source, static_cast<float>(x) * stepX, static_cast<float>(y) * stepY);
    return scaled;
}

void ShareOverlay::AddLogo(float iSize, Texture& picture, const Texture& logo) {
    constexpr float margin = 100;
    auto mark = MadeSmaller(logo, iSize);
    // A logo 240 wide at size 2 in a picture 200 wide starts at 200 - 120 + 50 = 130 and ends 50
    // columns beyond the edge.
    Lay(picture, *mark, picture.Width() - mark->Width() + static_cast<int>(margin / iSize), 0, faintest);
    mark->Unload();
}

void ShareOverlay::AddLogoAndErweima(float iSize, float eSize, int offsetX, int offsetY, Texture& picture,
                                     const Texture& qrCode, const Texture& erweimaCode) {
    // Made first, so that a bad size throws before the logo has changed the picture.
    auto mark = MadeSmaller(erweimaCode, eSize);
    AddLogo(iSize, picture, qrCode);
    Lay(picture, *mark, offsetX, offsetY, faintest);
    mark->Unload();
}

void ShareOverlay::CopyInto(Texture& picture, const Texture& mark, int left, int bottom) {
    Lay(picture, mark, left, bottom, 0);
}
