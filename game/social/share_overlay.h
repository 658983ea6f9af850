#pragma once

#include "engine/draw/texture.h"

// Lays the game's marks over a picture before it is shared. A mark is made smaller by its size, which is more
// than 0; what lies beyond the picture's edges is left out.
class ShareOverlay {
public:
    using Texture = Engine::Texture;

    static Engine::Ref<Texture> ScaleTexture(const Texture& source, float targetWidth, float targetHeight);
    // At the lower right; the empty margin that marks have there lies outside.
    static void AddLogo(float iSize, Texture& picture, const Texture& logo);
    // The second one lies with its lower left corner at the offset.
    static void AddLogoAndErweima(float iSize, float eSize, int offsetX, int offsetY, Texture& picture,
                                  const Texture& qrCode, const Texture& erweimaCode);
    static void CopyInto(Texture& picture, const Texture& mark, int left, int bottom);
};
