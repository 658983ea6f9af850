#pragma once

#include "engine/film/video_player.h"
#include "engine/scene/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/raw_image.h"

// Shows the opening film on its panel. One tap brings a hint, a second one while it shows ends the film.
//
// The panel has an image and a button, and in it a text for the hint, a video player, an audio source and a
// raw image for the film.
class PlayVideo : public Engine::Component {
public:
    using Told = Engine::Delegate<void()>;
    Told onPlayFinish;     // The film is over, was ended or couldn't be played,
    Told onFadeOutFinish;  // and now the panel has faded, too.

    void OnCreated() override;
    void OnFrame(float step) override;

private:
    void OnLoadFinished(const Engine::Ref<Engine::VideoClip>& clip);
    void OnPrepareCompleted(Engine::Ref<Engine::VideoPlayer> player);
    void OnErrorReceived(Engine::Ref<Engine::VideoPlayer> player, std::string message);
    void OnPlayFinish(Engine::Ref<Engine::VideoPlayer>) { FadeOutVideo(); }
    void OnClickHandler();
    void ShowSkipTips();
    void FadeOutVideo();

    static constexpr float TIMEOUT = 3;  // Then the film counts as ready, come what may.

    std::string m_videoName;
    Engine::Ref<Engine::VideoPlayer> m_Player;
    Engine::Ref<Engine::AudioSource> m_Audio;
    Engine::Ref<Engine::RawImage> m_Renderer;
    Engine::Ref<Engine::Image> m_BGImage;
    Engine::Ref<Engine::Label> m_SkipTipsText;
    Engine::Ref<Engine::Button> m_TriggerButton;
    std::shared_ptr<Engine::Sequence> m_SkipTipsSeq;
    bool m_TouchOne = false;        // The hint shows.
    bool m_FadeInFinished = false;  // Taps count.
    bool m_IsPrepareComplete = false;
    bool m_Finished = false;
    float m_ElapsedTime = 0;
};
