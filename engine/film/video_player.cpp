#include "engine/film/video_player.h"

#include "engine/base/log.h"
#include "engine/film/film_reader.h"

namespace Engine {

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::OnStart() {
    if (playAtStart) Play();
}

void VideoPlayer::Play() {
    if (state_ == State::Paused) {
        state_ = State::Playing;
        if (sound) sound->Resume();
    }
    if (state_ != State::Stopped || !clip || !Running()) return;
    reader_ = std::make_unique<FilmReader>(clip->FileBytes());
    time_ = 0;
    state_ = State::Preparing;
}

void VideoPlayer::Pause() {
    if (state_ != State::Playing) return;
    state_ = State::Paused;
    if (sound) sound->Pause();
}

void VideoPlayer::Stop() {
    state_ = State::Stopped;
    reader_ = nullptr;
    if (!track_) return;
    if (sound && sound->clip == track_) {
        sound->Stop();
        sound->clip = nullptr;
    }
    track_->Unload();
}

void VideoPlayer::OnFrame(float step) {
    if (state_ != State::Stopped && !clip) return Stop();
    if (state_ == State::Preparing && reader_->Ready()) return Begin();
    if (state_ != State::Playing) return;
    time_ = track_ && sound && sound->IsPlaying() ? std::max(time_, sound->Time()) : time_ + step;
    ShowDue();
    if (reader_->Over() && time_ >= clip->Length()) End();
}

void VideoPlayer::Begin() {
    if (reader_->Over()) {
        Stop();
        const std::string message = clip->name + " has no picture that can be read";
        Log::Warning(message);
        return failed(this, message);
    }
    state_ = State::Playing;
    if (!texture_ || texture_->Width() != clip->Width() || texture_->Height() != clip->Height())
        texture_ = Asset::Make<Engine::Texture>(clip->Width(), clip->Height());
    ShowDue();
    if (auto samples = reader_->TakeSound(); sound && !samples.empty()) {
        track_ = Asset::Make<AudioClip>(std::move(samples), 2, FilmDecoder::frequency);
        sound->clip = track_;
        sound->Play();
    }
    prepared(this);
}

void VideoPlayer::ShowDue() {
    if (auto picture = reader_->TakePicture(time_)) texture_->SetPixels(std::move(picture->pixels));
}

void VideoPlayer::End() {
    Stop();
    if (loop) Play();
    ended(this);
}

}  // namespace Engine
