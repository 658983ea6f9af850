/*
 * Streams one sound through an OpenAL source in pieces of a quarter second. Begin empties the
 * queue and hands a Reading to a ReadAhead. Fill takes back the buffers already heard, queues the
 * pieces that Take gives and starts the source if it isn't playing. Buffers go round between
 * queued_ and freeBuffers_ until the destructor deletes them. Each piece carries its own time in
 * the sound, so Time stays right across a loop.
 */
#include "engine/audio/sound_queue.h"

#include <AL/al.h>
#include <AL/alext.h>

namespace Engine {
namespace {

// Two seconds, so that a frame that takes long isn't heard.
constexpr std::size_t mostQueued = 8, neededNow = 4, readAhead = 4;
constexpr int piecesInSecond = 4;

}  // namespace

// Reads from some time on, and again from the start when the sound loops.
struct SoundQueue::Reading {
    OpenSound open;
    float time;
    bool loop;
    std::unique_ptr<SoundReader> sound{};

    bool operator()(Piece& piece) {
        if (!sound && (sound = open()) && time > 0) sound->Skip(time);
        if (Next(piece)) return true;
        if (!loop || time == 0) return false;  // An empty sound ends all the same.
        sound = open();
        time = 0;
        return Next(piece);
    }

    bool Next(Piece& piece) {
        if (!sound) return false;
        piece = {.time = time, .channels = sound->channels, .frequency = sound->frequency};
        // At 44100 Hz in stereo this makes 2 * (44100 / 4) = 22050 samples.
        piece.samples.resize(static_cast<std::size_t>(piece.channels * (piece.frequency / piecesInSecond)));
        // The last piece shrinks to what was read, and its length below follows from that.
        piece.samples.resize(sound->Read(piece.samples));
        if (piece.samples.empty()) return false;
        piece.length =
            static_cast<float>(piece.samples.size()) / static_cast<float>(piece.channels * piece.frequency);
        time += piece.length;
        return true;
    }
};

SoundQueue::~SoundQueue() {
    Empty();
    alDeleteBuffers(static_cast<ALsizei>(freeBuffers_.size()), freeBuffers_.data());
}

void SoundQueue::Begin(float time, bool loop) {
    Empty();
    time_ = time;
    pieces_ = std::make_unique<ReadAhead<Piece>>(readAhead, Reading{open_, time, loop});
}

void SoundQueue::Empty() {
    alSourceStop(source_);
    // A source gives up its whole queue only once it is stopped, and buffers still attached can be
    // neither refilled nor deleted.
    alSourcei(source_, AL_BUFFER, 0);
    for (const Piece& piece : queued_) freeBuffers_.push_back(piece.buffer);
    queued_.clear();
}

void SoundQueue::Fill() {
    if (!playing_ || !pieces_) return;
    RemovePlayed();
    while (queued_.size() < mostQueued) {
        auto piece = pieces_->Take();
        if (!piece) break;
        Add(std::move(*piece));
    }
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING && !queued_.empty()) alSourcePlay(source_);
}

void SoundQueue::FillNow() {
    for (Fill(); playing_ && pieces_ && queued_.size() < neededNow && !pieces_->Over(); Fill())
        pieces_->WaitUntilReady();
}

void SoundQueue::Add(Piece piece) {
    if (freeBuffers_.empty()) alGenBuffers(1, &freeBuffers_.emplace_back());
    piece.buffer = freeBuffers_.back();
    freeBuffers_.pop_back();
    alBufferData(piece.buffer, piece.channels == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32,
                 piece.samples.data(), static_cast<ALsizei>(piece.samples.size() * sizeof(float)),
                 piece.frequency);
    alSourceQueueBuffers(source_, 1, &piece.buffer);
    // OpenAL has copied the samples, so the piece only needs its times and its buffer from here
    // on.
    piece.samples = {};
    queued_.push_back(std::move(piece));
}

void SoundQueue::RemovePlayed() {
    ALint played = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0 && !queued_.empty(); --played) {
        alSourceUnqueueBuffers(source_, 1, &queued_.front().buffer);
        freeBuffers_.push_back(queued_.front().buffer);
        // Should the queue run empty, Time answers with this end of the last piece heard.
        time_ = queued_.front().time + queued_.front().length;
        queued_.pop_front();
    }
}

float SoundQueue::Time() const {
    if (queued_.empty()) return time_;
    float offset = 0;
    alGetSourcef(source_, AL_SEC_OFFSET, &offset);
    auto piece = queued_.begin();
    // The offset counts from the start of the first queued buffer. With pieces of 0.25 s queued
    // from 10 s on, an offset of 0.6 leaves 0.1 in the third piece, which begins at 10.5, so the
    // result is 10.6.
    for (; offset > piece->length && std::next(piece) != queued_.end(); ++piece) offset -= piece->length;
    return piece->time + std::min(offset, piece->length);
}

}  // namespace Engine
