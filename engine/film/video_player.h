#pragma once

#include <memory>

#include "engine/audio/audio_source.h"
#include "engine/draw/texture.h"
#include "engine/film/video_clip.h"

namespace Engine {

class FilmReader;

// Plays a film into a texture. Its sound comes from an audio source, which then sets the pace.
class VideoPlayer : public Component {
public:
    Ref<VideoClip> clip;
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
    float Time() const { return time_; }                              // In seconds.
    const Ref<Engine::Texture>& Texture() const { return texture_; }  // None before it is prepared.

    void Fields(auto& io) {
        io("clip", clip);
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
    void OnDisabled() override { Stop(); }

private:
    enum class State { Stopped, Preparing, Playing, Paused };

    void Begin();
    void ShowDue();
    void End();

    State state_ = State::Stopped;
    float time_ = 0;
    std::unique_ptr<FilmReader> reader_;
    Ref<Engine::Texture> texture_;
    Ref<AudioClip> track_;
};

}  // namespace Engine
