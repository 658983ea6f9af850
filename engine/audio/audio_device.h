#pragma once

#include <memory>
#include <vector>

#include "engine/audio/sound_queue.h"

namespace Engine {

enum class Loudspeaker { Off, On };

struct VoiceSettings {
    float volume = 1, pitch = 1;
    bool loop = false;
    // As heard: x to the right, y up, z ahead. Up to a distance of 1 a sound has its full volume.
    Vector3 place{0, 0, 1};
    bool placed = false;  // Otherwise each channel sounds on its side.

    bool operator==(const VoiceSettings&) const = default;
};

class AudioDevice;
struct AudioConnection;

// A short clip as the sound library has it. The clip keeps it for the next time that it is played.
class AudioBuffer {
public:
    AudioBuffer(const std::shared_ptr<AudioConnection>& connection, const AudioClip& clip);
    AudioBuffer(const AudioBuffer&) = delete;
    ~AudioBuffer();

private:
    friend class AudioDevice;
    friend class AudioVoice;

    std::weak_ptr<AudioConnection> connection_;
    unsigned number_ = 0;
};

// One sound being played.
class AudioVoice {
public:
    AudioVoice(std::shared_ptr<AudioDevice> device, const AudioClip& clip, int priority);
    AudioVoice(const AudioVoice&) = delete;
    ~AudioVoice();

    void Apply(const VoiceSettings& settings);
    void Play();
    void Pause();
    void Stop();
    bool Playing() const;
    bool Paused() const;
    float Time() const;           // In seconds; 0 after the end.
    void SetTime(float seconds);  // Once before it plays, too.
    int Priority() const { return priority_; }

private:
    friend class AudioDevice;

    struct Moment {
        int state;
        float time;
    };
    int State() const;
    void Remember(int state) const;
    void Load();
    Moment Leave();                   // Before its device changes the connection,
    void GoOn(const Moment& moment);  // and after.

    std::shared_ptr<AudioDevice> device_;
    Ref<const AudioClip> clip_;
    std::shared_ptr<AudioBuffer> buffer_;
    unsigned source_;
    std::unique_ptr<SoundQueue> queue_;  // Of a long sound.
    VoiceSettings applied_;
    int priority_;
    mutable int state_ = 0;
    mutable std::uint64_t stateOf_ = 0;  // The frame that it was asked in.
};

// The sound library's device. It stays open until its last voice is gone. When the loudspeaker is lost, as
// when the system's sound server restarts, all sounds pass unheard until there is one again.
class AudioDevice : public std::enable_shared_from_this<AudioDevice> {
public:
    explicit AudioDevice(Loudspeaker loudspeaker);  // Off too when there is none.
    AudioDevice(const AudioDevice&) = delete;
    ~AudioDevice();

    static constexpr int frequency = 44100;
    static constexpr std::size_t mostVoices = 64;

    bool HasLoudspeaker() const;
    void Mix(std::vector<float>& stereo);  // Fills it; for a device without a loudspeaker.
    void NextFrame();                      // Sounds may have ended, and long ones go on.
    void SetPaused(bool paused);           // All sounds together.

    // When there are too many voices, one with a higher priority number gives way; none if there is no such.
    std::shared_ptr<AudioVoice> NewVoice(const AudioClip& clip, int priority);

private:
    friend class AudioBuffer;
    friend class AudioVoice;

    // The sources of ended voices serve the next ones.
    unsigned TakeSource();
    void ReturnSource(unsigned source);
    std::shared_ptr<AudioBuffer> BufferOf(const AudioClip& clip);
    void Fill(void (SoundQueue::*fill)());
    bool MakeRoom(int priority);
    void SwitchLoudspeaker();
    void FollowLoudspeaker();
    void GoOnWith(std::shared_ptr<AudioConnection> next);

    std::shared_ptr<AudioConnection> connection_;
    bool loudspeakerOn_ = true, paused_ = false;
    int silentFrames_ = 0, framesUntilSearch_ = 0;  // For a loudspeaker that was lost.
    std::uint64_t frame_ = 1;
    std::vector<unsigned> freeSources_;
    std::vector<AudioVoice*> voices_;
};

}  // namespace Engine
