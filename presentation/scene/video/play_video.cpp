/*
 * Loads the film, plays it in a raw image and fades the panel out afterwards. OnCreated starts the
 * load, OnLoadFinished connects the player and starts it, and OnPrepareCompleted fades the picture
 * in. The film's end, an error, a missing clip and the second tap all lead to FadeOutVideo, which
 * tells the listeners once. The flags keep these steps apart, as their events may come in
 * different orders.
 */
#include "presentation/scene/video/play_video.h"

#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "frame/base/game_constant.h"

using namespace Engine;

namespace {

std::shared_ptr<Tween> FadeTo(const Ref<Graphic>& graphic, float alpha, float seconds) {
    return Tween::To<float>([graphic] { return graphic->Color().a; },
                            [graphic](float now) {
                                // The colour is read anew at each step, so changes that others
                                // make to red, green or blue survive the fade.
                                auto color = graphic->Color();
                                color.a = now;
                                graphic->SetColor(color);
                            },
                            alpha, seconds);
}

// Some stores' films have no voice.
const char* NameOfFilm() {
    using enum DAvevorizi::EPayChannel;
    auto channel = DAvevorizi::GameConstant::PayChannel();
    bool silent = channel == IAPGoogle || channel == IAPMyCard || channel == IAPHuaWei;
    return silent ? "video_cg_without_voice" : "video_cg";
}

}  // namespace

void PlayVideo::OnCreated() {
    SetEnabled(false);  // Until the film is loaded.
    m_videoName = NameOfFilm();
    m_BGImage = Owner().Get<Image>();
    m_TriggerButton = Owner().Get<Button>();
    m_SkipTipsText = Owner().GetInside<Label>();
    m_Player = Owner().GetInside<VideoPlayer>();
    m_Audio = Owner().GetInside<AudioSource>();
    m_Renderer = Owner().GetInside<RawImage>();
    // Not as a routine, which would end when the panel is switched off meanwhile.
    if (auto request = Resources::LoadAsync<VideoClip>(m_videoName))
        request->completed.Add([self = Ref(this), asked = request.get()] {
            // The panel may be gone when the load ends; self is then empty. The request is held as
            // a bare pointer, since an owning one in its own handler list would keep it alive.
            if (self) self->OnLoadFinished(asked->Result().As<VideoClip>());
        });
}

void PlayVideo::OnLoadFinished(const Ref<VideoClip>& clip) {
    if (!clip) {
        Log::Warning("there is no film " + m_videoName);
        // Listeners hear of the end here too, so whoever waits for the film isn't stuck without
        // it.
        return FadeOutVideo();
    }
    Log::Info("CG Loaded");
    if (auto canvas = SceneObject::Find("UI/UICanvas")) {
        const float width = canvas->Need<LayoutRect>("").Width();
        const float aspect = static_cast<float>(clip->Width()) / static_cast<float>(clip->Height());
        // Fills the canvas's width and keeps the film's shape: 1600 wide, a 1920 by 1080 film
        // becomes 900 high.
        m_Renderer->Frame().SetSize({width, width / aspect});
    }
    m_Player->sound = m_Audio;
    m_Player->clip = clip;
    // The handlers are in place before Play, so an early event isn't missed.
    m_Player->ended.Add({this, &PlayVideo::OnPlayFinish});
    m_Player->failed.Add({this, &PlayVideo::OnErrorReceived});
    m_Player->prepared.Add({this, &PlayVideo::OnPrepareCompleted});
    m_TriggerButton->onClick.Add({this, &PlayVideo::OnClickHandler});
    m_Player->Play();
    SetEnabled(true);
}

void PlayVideo::OnPrepareCompleted(Ref<VideoPlayer> player) {
    Log::Info("CG OnPrepareCompleted");
    m_IsPrepareComplete = true;
    m_Renderer->SetTexture(player->Texture());
    auto fade = FadeTo(m_Renderer, 1, 0.3f);
    // Taps count only from the end of the fade-in, 0.3 seconds later.
    fade->completed.Add([this] { m_FadeInFinished = true; });
    // Real time, so that the fade also runs in a game whose time stands still.
    fade->pace = Pace::Real;
    fade->Play(this);
}

void PlayVideo::OnErrorReceived(Ref<VideoPlayer>, std::string message) {
    Log::Warning(message);
    FadeOutVideo();
}

void PlayVideo::OnFrame(float) {
    // Time adds up only until the film is prepared; the first test being true skips the addition.
    if (m_IsPrepareComplete || (m_ElapsedTime += StepOf(Pace::Real)) < TIMEOUT) return;
    m_Renderer->SetTexture(m_Player->Texture());
    m_FadeInFinished = m_IsPrepareComplete = true;
}

void PlayVideo::OnClickHandler() {
    if (!m_FadeInFinished) return;
    if (m_TouchOne)
        FadeOutVideo();
    else
        ShowSkipTips();
}

// A second tap ends the film only while this runs: 0.2 + 1 + 0.2 = 1.4 seconds. After that, the
// next tap brings the hint again.
void PlayVideo::ShowSkipTips() {
    m_TouchOne = true;
    m_SkipTipsSeq = std::make_shared<Sequence>();
    m_SkipTipsSeq->Append(FadeTo(m_SkipTipsText, 1, 0.2f));
    m_SkipTipsSeq->AppendInterval(1);
    m_SkipTipsSeq->Append(FadeTo(m_SkipTipsText, 0, 0.2f));
    m_SkipTipsSeq->completed.Add([this] { m_TouchOne = false; });
    m_SkipTipsSeq->pace = Pace::Real;
    m_SkipTipsSeq->Play(this);
}

void PlayVideo::FadeOutVideo() {
    if (std::exchange(m_Finished, true)) return;  // A film that was ended plays on while it fades.
    m_TriggerButton->onClick.Clear();
    if (m_SkipTipsSeq) m_SkipTipsSeq->Stop();
    m_SkipTipsText->Owner().SetActive(false);
    // Comes before the fade; onFadeOutFinish follows about 0.6 seconds later, after the film and
    // then the background have faded.
    if (onPlayFinish) onPlayFinish();
    auto fade = std::make_shared<Sequence>();
    fade->Append(FadeTo(m_Renderer, 0, 0.3f));
    fade->Append(FadeTo(m_BGImage, 0, 0.3f));
    fade->completed.Add([this] {
        if (onFadeOutFinish) onFadeOutFinish();
    });
    fade->pace = Pace::Real;
    fade->Play(this);
}
