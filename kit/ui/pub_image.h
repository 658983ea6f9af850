#pragma once

#include "engine/ui/image.h"
#include "kit/foundation/texts/translator_manager.h"

namespace BKPublic::UI {

// A picture of the game that may differ from language to language. Its key is the sprite's path.
class PubImage : public Engine::Image, public ITranslatorUIControl {
public:
    std::string LanKey;
    bool isCancelTranslated = false;  // Despite its name: the path is the key's translation.

    void SetKey(const std::string& key) override;
    void UpdateByKey() override;

    void OnStart() override;
    void OnDestroyed() override;
    void Fields(auto& io) {
        Image::Fields(io);
        io("LanKey", LanKey);
        io("isCancelTranslated", isCancelTranslated);
    }
};

}  // namespace BKPublic::UI
