#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/film/decoder/film_decoder.h"
#include "engine/film/video_clip.h"

namespace Engine {

// Decodes a film on a thread of its own, a few pictures ahead of who shows them.
class FilmReader {
public:
    explicit FilmReader(VideoClip::Bytes film);

    // Once the sound and the first picture are there, or none will come.
    bool Ready() const;
    std::vector<std::int16_t> TakeSound();
    // The latest one that is due; none while that is the one that was taken last.
    std::optional<FilmPicture> TakePicture(float time);
    bool Over() const;  // All pictures were taken.

private:
    void Read(const std::stop_token& stop);
    void Add(FilmPicture picture, const std::stop_token& stop);

    static constexpr std::size_t ahead = 4;

    VideoClip::Bytes film_;
    mutable std::mutex lock_;
    std::condition_variable_any taken_;
    std::vector<std::int16_t> sound_;
    std::deque<FilmPicture> pictures_;
    bool begun_ = false, read_ = false;
    std::jthread thread_;  // The last member, so that it ends before the others.
};

}  // namespace Engine
