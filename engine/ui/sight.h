#pragma once

#include <vector>

#include "engine/ui/graphic.h"

namespace Engine {

// What the player sees at this moment.
class Sight {
public:
    Sight();
    // Whether all that is gone since then came anew, and looks the same in the same place.
    bool IsRestored() const;

private:
    struct Seen {
        Ref<Graphic> graphic;
        Ref<Texture> picture;
        Color color;
        std::vector<std::pair<Vector2, Vector2>> points;  // On the screen, and in the picture.

        bool LooksLike(const Seen& other) const {
            return picture == other.picture && color == other.color && points == other.points;
        }
    };

    std::vector<Seen> seen_;
};

}  // namespace Engine
