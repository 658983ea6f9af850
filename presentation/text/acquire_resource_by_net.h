#pragma once

#include <map>

#include "engine/ui/image.h"
#include "presentation/text/hyperlink_text.h"

namespace DAvevorizi {

// Opens the links of the text beside it in the system's browser, and fetches pictures for images.
class AcquireResourceByNet : public Engine::Component {
public:
    void OpenURL(std::string url);
    void SetSpriteByURL(const std::string& url,
                        const Engine::Ref<Engine::Image>& image);  // As it was, if it fails.

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Routine Fetch(std::string url, Engine::Ref<Engine::Image> image);

    Engine::Ref<HyperlinkText> hlText;
    std::map<const Engine::Image*, Engine::RoutineHandle> _fetching;
};

}  // namespace DAvevorizi
