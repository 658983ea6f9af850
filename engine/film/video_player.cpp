#include "engine/film/video_player.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "engine/device/application.h"
#include "engine/film/decoder/film_decoder.h"
#include "engine/scene/pace.h"

namespace Engine {
namespace {

constexpr std::size_t picturesAhead = 4;

FinishAsset ReadFilm(const std::string& address) {
    auto file = Application::FileOf(address);
    auto bytes = file ? ReadFile(*file) : std::nullopt;
    if (!bytes) throw ArgumentError("there is no such file");
    return [finish = VideoClip::Unpack(*bytes), address] {
        auto clip = finish();
        clip->name = address;
        return clip;
    };
}

}  // namespace

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::OnStart() {
    if (playAtStart) Play();
}

void VideoPlayer::OnDisabled() {
    if (state_ != State::Playing) return;
    Pause();
    interrupted_ = true;
}

void VideoPlayer::Play() {
    interrupted_ = !Running();
    if (interrupted_) return;
    if (state_ == State::Paused) {
        state_ = State::Playing;
        if (track_ && sound) sound->Resume();
        if (track_ && sound && !sound->IsPlaying()) PlaySound();  // It was switched off meanwhile.
    }
    if (state_ != State::Stopped) return;
    if (clip || (ownClip_ && ownClip_->name == address))
        Open(clip ? clip : ownClip_);
    else if (!address.empty())
        OpenFile();
}

void VideoPlayer::OpenFile() {
    auto read =
        std::make_shared<std::packaged_task<FinishAsset()>>([from = address] { return ReadFilm(from); });
    file_ = read->get_future();
    Worker::Run([read] { (*read)(); });
    state_ = State::Opening;
}

void VideoPlayer::TakeFile() {
    if (file_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    try {
        ownClip_ = file_.get()().As<VideoClip>();
        ownClip_->LiveWhileHeld();
        Open(ownClip_);
    } catch (const Error& error) {
        Fail(address + ": " + error.what());
    }
}

void VideoPlayer::Open(const Ref<VideoClip>& film) {
    film_ = film;
    pictures_ = std::make_unique<ReadAhead<FilmPicture>>(
        picturesAhead,
        [bytes = film->FileBytes(), film = std::unique_ptr<FilmDecoder>()](FilmPicture& picture) mutable {
            if (!film) film = VideoClip::Open(bytes);
            return film && film->ReadPicture(picture);
        });
    time_ = 0;
    state_ = State::Preparing;
}

void VideoPlayer::Pause() {
    interrupted_ = false;
    if (state_ != State::Playing) return;
    state_ = State::Paused;
    if (sound) sound->Pause();
}

void VideoPlayer::Stop() {
    interrupted_ = false;
    state_ = State::Stopped;
    pictures_ = nullptr;
    if (track_ && sound && sound->clip == track_) {
        sound->Stop();
        sound->clip = nullptr;
    }
    track_ = nullptr;
    film_ = nullptr;
}

void VideoPlayer::OnFrame(float) {
    if (interrupted_) Play();
    if (state_ == State::Stopped) return;
    if (state_ == State::Opening) return TakeFile();
    if (!film_) return Stop();
    if (state_ == State::Preparing && pictures_->Ready()) return Begin();
    if (state_ != State::Playing) return;
    time_ =
        track_ && sound && sound->IsPlaying() ? std::max(time_, sound->Time()) : time_ + StepOf(Pace::Real);
    ShowDue();
    if (pictures_->Over() && time_ >= film_->Length()) End();
}

void VideoPlayer::Begin() {
    if (pictures_->Over()) return Fail(film_->name + " has no picture that can be read");
    state_ = State::Playing;
    if (!texture_ || texture_->Width() != film_->Width() || texture_->Height() != film_->Height()) {
        texture_ = Asset::Make<Engine::Texture>(film_->Width(), film_->Height());
        texture_->LiveWhileHeld();
    }
    ShowDue();
    if (sound && film_->HasSound()) {
        track_ = Asset::Make<AudioClip>([bytes = film_->FileBytes()] { return VideoClip::Open(bytes); }, 2,
                                        44100, film_->Length());
        track_->LiveWhileHeld();
        sound->clip = track_;
        sound->loop = false;  // Each round of the film begins it anew.
        PlaySound();
    }
    prepared(this);
}

void VideoPlayer::PlaySound() {
    sound->SetTime(time_);
    sound->Play();
}

void VideoPlayer::ShowDue() {
    while (auto due = pictures_->Take([this](const FilmPicture& picture) { return picture.time <= time_; })) {
        texture_->Edit().swap(due->pixels);
        pictures_->GiveBack(std::move(*due));
    }
}

void VideoPlayer::End() {
    Stop();
    if (loop) Play();
    ended(this);
}

void VideoPlayer::Fail(const std::string& reason) {
    Stop();
    Log::Warning(reason);
    failed(this, reason);
}

}  // namespace Engine
