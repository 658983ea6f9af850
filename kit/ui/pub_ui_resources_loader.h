#pragma once

#include "kit/foundation/singleton.h"

namespace BKPublic::UI {

// Loads what the panels of several features share.
class PubUIResourcesLoader : public Singleton<PubUIResourcesLoader> {
public:
    void LoadFont();  // Opens the package of the kit's font, unless a scene has brought the font along.
};

}  // namespace BKPublic::UI
