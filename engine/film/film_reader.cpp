/*
 * Reads a film twice on a thread of its own: first all of its sound, then its pictures, since one
 * decoder gives just one of them. lock_ guards what passes to the taker, and taken_ wakes the
 * thread when the queue has room. As the pictures come second, the first of them also tells that
 * the sound is there.
 */
#include "engine/film/film_reader.h"

namespace Engine {

FilmReader::FilmReader(VideoClip::Bytes film)
    : film_(std::move(film)), thread_([this](const std::stop_token& stop) { Read(stop); }) {}

void FilmReader::Read(const std::stop_token& stop) {
    if (auto film = VideoClip::Open(*film_)) {
        auto sound = film->ReadSound(stop);
        std::lock_guard guard(lock_);
        sound_ = std::move(sound);
    }
    if (auto film = VideoClip::Open(*film_))
        for (FilmPicture picture; !stop.stop_requested() && film->ReadPicture(picture); picture = {})
            Add(std::move(picture), stop);
    std::lock_guard guard(lock_);
    read_ = true;
}

void FilmReader::Add(FilmPicture picture, const std::stop_token& stop) {
    std::unique_lock guard(lock_);
    taken_.wait(guard, stop, [this] { return pictures_.size() < ahead; });
    if (!begun_) picture.time = 0;  // It is seen from the beginning.
    pictures_.push_back(std::move(picture));
    begun_ = true;
}

bool FilmReader::Ready() const {
    std::lock_guard guard(lock_);
    return begun_ || read_;
}

std::vector<std::int16_t> FilmReader::TakeSound() {
    std::lock_guard guard(lock_);
    return std::move(sound_);
}

std::optional<FilmPicture> FilmReader::TakePicture(float time) {
    std::optional<FilmPicture> due;
    std::lock_guard guard(lock_);
    // Late pictures are passed over: at 0.1 s, of those due at 0, 0.04, 0.08 and 0.12, the third
    // is returned.
    while (!pictures_.empty() && pictures_.front().time <= time) {
        due = std::move(pictures_.front());
        pictures_.pop_front();
    }
    if (due) taken_.notify_one();
    return due;
}

bool FilmReader::Over() const {
    std::lock_guard guard(lock_);
    return read_ && pictures_.empty();
}

}  // namespace Engine
