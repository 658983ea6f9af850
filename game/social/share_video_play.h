#pragma once

#include "engine/film/video_player.h"
#include "engine/ui/raw_image.h"

// Shows the film that can be shared, over and over.
class ShareVideoPlay : public Engine::Component {
public:
    void OnCreated() override;

private:
    Engine::Routine Play();

    Engine::Ref<Engine::VideoPlayer> m_Player;
    Engine::Ref<Engine::RawImage> m_Renderer;
};
