#pragma once

#include <future>
#include <memory>

#include "engine/audio/audio_source.h"
#include "engine/base/read_ahead.h"
#include "engine/draw/texture.h"
#include "engine/film/video_clip.h"

namespace Engine {

struct FilmPicture;

// Plays a film into a texture. Its sound comes from an audio source, which then sets the pace. Switched off
// it pauses, and goes on when it is switched on again.
class VideoPlayer : public Component {
public:
    Ref<VideoClip> clip;
    std::string address;     // Without a clip, the film in this file: "jar:file://...!/assets/cats.mp4".
    Ref<AudioSource> sound;  // Silent without one.
    bool loop = false;
    bool playAtStart = false;

    using Told = Event<Ref<VideoPlayer>>;
    using Failed = Event<Ref<VideoPlayer>, std::string>;
    Told prepared;  // The first picture can be seen.
    Told ended;     // Also after each round.
    Failed failed;

    void Play();  // From its beginning, or from where it paused.
    void Pause();
    void Stop();
    bool IsPlaying() const { return state_ == State::Playing; }
    float Time() const { return time_; }  // In seconds.
    // None before it is prepared. It lives as long as somebody shows it.
    const Ref<Engine::Texture>& Texture() const { return texture_; }

    void Fields(auto& io) {
        io("clip", clip);
        io("address", address);
        io("sound", sound);
        io("loop", loop);
        io("playAtStart", playAtStart);
    }
    static void Operations(auto& list) {
        list("Play", &VideoPlayer::Play);
        list("Pause", &VideoPlayer::Pause);
        list("Stop", &VideoPlayer::Stop);
    }
    VideoPlayer();
    ~VideoPlayer() override;
    void OnStart() override;
    void OnFrame(float step) override;
    void OnDisabled() override;

private:
    enum class State { Stopped, Opening, Preparing, Playing, Paused };

    void Open(const Ref<VideoClip>& film);
    void OpenFile();
    void TakeFile();
    void Begin();
    void ShowDue();
    void PlaySound();
    void End();
    void Fail(const std::string& reason);

    State state_ = State::Stopped;
    bool interrupted_ = false;  // It plays as soon as it is switched on.
    float time_ = 0;
    std::future<FinishAsset> file_;
    Ref<VideoClip> ownClip_;  // Made from the file.
    Ref<VideoClip> film_;     // The one that plays.
    std::unique_ptr<ReadAhead<FilmPicture>> pictures_;
    Ref<Engine::Texture> texture_;
    Ref<AudioClip> track_;
};

}  // namespace Engine
