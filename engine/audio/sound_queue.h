#pragma once

#include <deque>

#include "engine/audio/audio_clip.h"
#include "engine/base/read_ahead.h"

namespace Engine {

// Hands a long sound to a source of the sound library, some pieces ahead of what is heard.
class SoundQueue {
public:
    SoundQueue(unsigned source, OpenSound open) : source_(source), open_(std::move(open)) {}
    SoundQueue(const SoundQueue&) = delete;
    ~SoundQueue();

    void Begin(float time, bool loop);  // Anew, also while it plays.
    void SetPlaying(bool playing) { playing_ = playing; }
    // Once in each frame. The source starts with the first piece, and again after it ran dry.
    void Fill();
    void FillNow();  // Waits for the pieces of the next moment.
    bool Begun() const { return pieces_ != nullptr; }
    bool Over() const { return queued_.empty() && pieces_ && pieces_->Over(); }
    float Time() const;  // Into the sound, in seconds.

private:
    struct Piece {
        float time = 0, length = 0;
        int channels = 0, frequency = 0;
        std::vector<float> samples;
        unsigned buffer = 0;
    };
    struct Reading;
    void Empty();
    void Add(Piece piece);
    void RemovePlayed();

    unsigned source_;
    OpenSound open_;
    bool playing_ = false;
    float time_ = 0;  // Where the next piece begins when none is queued.
    std::deque<Piece> queued_;
    std::vector<unsigned> freeBuffers_;
    std::unique_ptr<ReadAhead<Piece>> pieces_;
};

}  // namespace Engine
