#pragma once

#include <optional>

#include "engine/ui/image.h"

// Puts a badge behind the end of a text.
class FlashInformation : public Engine::Component {
public:
    Engine::Ref<Engine::LayoutRect> thisRectTrans;  // The text's.
    Engine::Ref<Engine::LayoutRect> oImageTrans;    // The badge's; it has a child "Text".

    // Hides the badge when there is no sprite or no text. An empty text is one.
    void FlashTip(const Engine::Ref<Engine::Sprite>& sprite, const std::optional<std::string>& text);

    void Fields(auto& io) {
        io("thisRectTrans", thisRectTrans);
        io("oImageTrans", oImageTrans);
    }
};
