#pragma once

#include "engine/scene/component.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"

// Shows the first pictures of the app and fades over to the login. The very first launch has one picture
// more, with time to read it.
class Splash : public Engine::Component {
public:
    void OnCreated() override;
    void OnStart() override;

    void Fields(auto& io) {
        io("fadeDuration", fadeDuration);
        io("audioDuration", audioDuration);
        io("fadeAudioDuration", fadeAudioDuration);
        io("voiceBG", voiceBG);
    }

private:
    float fadeDuration = 0.5f, audioDuration = 1.5f, fadeAudioDuration = 0.25f;
    Engine::Ref<Engine::Image> voiceBG;
};
