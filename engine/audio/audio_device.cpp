#include "engine/audio/audio_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>

#include "engine/base/log.h"

namespace Engine {

AudioBuffer::AudioBuffer(const std::shared_ptr<AudioDevice>& device, const AudioClip& clip)
    : device_(device) {
    alGenBuffers(1, &number_);
    const auto& samples = clip.Samples();
    alBufferData(number_, clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof samples[0]), clip.Frequency());
}

AudioBuffer::~AudioBuffer() {
    auto device = device_.lock();  // One that was closed took its buffers along.
    if (device && device->IsCurrent()) alDeleteBuffers(1, &number_);
}

AudioVoice::AudioVoice(std::shared_ptr<AudioDevice> device, const AudioClip& clip, int priority)
    : device_(std::move(device)), source_(device_->TakeSource()), priority_(priority) {
    if (clip.Open()) {
        queue_ = std::make_unique<SoundQueue>(source_, clip.Open());
    } else {
        buffer_ = device_->BufferOf(clip);
        alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffer_->number_));
    }
}

AudioVoice::~AudioVoice() {
    queue_ = nullptr;
    Apply({});
    device_->ReturnSource(source_);
}

// The library takes long for each setting, and most stay as they are from frame to frame.
void AudioVoice::Apply(const VoiceSettings& settings) {
    if (settings == applied_) return;
    auto changed = [&](auto setting) { return settings.*setting != applied_.*setting; };
    if (changed(&VoiceSettings::volume)) alSourcef(source_, AL_GAIN, std::max(0.0f, settings.volume));
    if (changed(&VoiceSettings::pitch)) alSourcef(source_, AL_PITCH, std::max(0.01f, settings.pitch));
    const bool loopChanged = changed(&VoiceSettings::loop);
    if (loopChanged && !queue_) alSourcei(source_, AL_LOOPING, settings.loop);
    if (changed(&VoiceSettings::placed)) alSourcei(source_, AL_SOURCE_SPATIALIZE_SOFT, settings.placed);
    if (changed(&VoiceSettings::place))
        alSource3f(source_, AL_POSITION, settings.place.x, settings.place.y, -settings.place.z);
    applied_ = settings;
    if (loopChanged && queue_ && queue_->Begun()) SetTime(Time());  // What was read ahead is another now.
}

void AudioVoice::Play() {
    if (queue_)
        queue_->SetPlaying(true);
    else
        alSourcePlay(source_);
    Remember(AL_PLAYING);
}
void AudioVoice::Pause() {
    if (queue_) queue_->SetPlaying(false);
    alSourcePause(source_);
    Remember(AL_PAUSED);
}
void AudioVoice::Stop() {
    if (queue_) queue_->SetPlaying(false);
    alSourceStop(source_);
    Remember(AL_STOPPED);
}

// Many ask in each frame, and the library takes long to answer.
int AudioVoice::State() const {
    if (queue_) return state_ == AL_PLAYING && queue_->Over() ? AL_STOPPED : state_;
    if (stateOf_ != device_->frame_) {
        ALint state;
        alGetSourcei(source_, AL_SOURCE_STATE, &state);
        Remember(state);
    }
    return state_;
}
void AudioVoice::Remember(int state) const {
    state_ = state;
    stateOf_ = device_->frame_;
}
bool AudioVoice::Playing() const { return State() == AL_PLAYING; }
bool AudioVoice::Paused() const { return State() == AL_PAUSED; }

float AudioVoice::Time() const {
    if (queue_) return queue_->Time();
    float seconds = 0;
    alGetSourcef(source_, AL_SEC_OFFSET, &seconds);
    return seconds;
}
void AudioVoice::SetTime(float seconds) {
    if (queue_)
        queue_->Begin(seconds, applied_.loop);
    else if (seconds > 0 || state_)  // A new one begins at its start.
        alSourcef(source_, AL_SEC_OFFSET, seconds);
}

AudioDevice::AudioDevice(Loudspeaker loudspeaker) : loudspeaker_(loudspeaker == Loudspeaker::On) {
    ALCdevice* device = loudspeaker_ ? alcOpenDevice(nullptr) : nullptr;
    if (loudspeaker_ && !device) {
        Log::Warning("this machine has no sound");
        loudspeaker_ = false;
    }
    if (!device) device = alcLoopbackOpenDeviceSOFT(nullptr);
    const ALCint format[] = {
        ALC_FREQUENCY,  frequency, ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
        ALC_FLOAT_SOFT, 0};
    ALCcontext* context = device ? alcCreateContext(device, loudspeaker_ ? nullptr : format) : nullptr;
    device_ = device;
    context_ = context;
    if (!context || !alcMakeContextCurrent(context)) throw Error("the sound library doesn't start");
}

AudioDevice::~AudioDevice() {
    if (alcGetCurrentContext() == context_) alcMakeContextCurrent(nullptr);
    alcDestroyContext(static_cast<ALCcontext*>(context_));
    alcCloseDevice(static_cast<ALCdevice*>(device_));
}

void AudioDevice::Mix(std::vector<float>& stereo) {
    if (paused_) return;
    constexpr std::size_t moment = frequency / 10 * 2;
    for (auto rest = std::span(stereo); !rest.empty();) {
        auto next = rest.first(std::min(rest.size(), moment));
        rest = rest.subspan(next.size());
        Fill(&SoundQueue::FillNow);
        alcRenderSamplesSOFT(static_cast<ALCdevice*>(device_), next.data(),
                             static_cast<ALCsizei>(next.size() / 2));
    }
    Fill(&SoundQueue::Fill);
}

void AudioDevice::NextFrame() {
    ++frame_;
    if (!loudspeaker_) return;
    Fill(&SoundQueue::Fill);
    const bool sounds = std::ranges::any_of(voices_, [](const auto& entry) {
        auto voice = entry.lock();
        return voice && voice->Playing();
    });
    silentFrames_ = sounds ? 0 : silentFrames_ + 1;
    SwitchLoudspeaker();
}

// Silence costs power, too. Between two sounds that follow each other it stays on.
void AudioDevice::SwitchLoudspeaker() {
    constexpr int longestSilence = 60;  // In frames.
    const bool on = !paused_ && silentFrames_ <= longestSilence;
    if (!loudspeaker_ || std::exchange(loudspeakerOn_, on) == on) return;
    (on ? alcDeviceResumeSOFT : alcDevicePauseSOFT)(static_cast<ALCdevice*>(device_));
}

void AudioDevice::Fill(void (SoundQueue::*fill)()) {
    for (const auto& entry : voices_)
        if (auto voice = entry.lock(); voice && voice->queue_) (*voice->queue_.*fill)();
}

void AudioDevice::SetPaused(bool paused) {
    paused_ = paused;
    SwitchLoudspeaker();
}

bool AudioDevice::IsCurrent() const { return alcGetCurrentContext() == context_; }

unsigned AudioDevice::TakeSource() {
    unsigned source = 0;
    if (!freeSources_.empty()) {
        source = freeSources_.back();
        freeSources_.pop_back();
        return source;
    }
    alGenSources(1, &source);
    const VoiceSettings usual;  // Every source that waits for a voice has these.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcei(source, AL_SOURCE_SPATIALIZE_SOFT, usual.placed);
    alSource3f(source, AL_POSITION, usual.place.x, usual.place.y, -usual.place.z);
    return source;
}

void AudioDevice::ReturnSource(unsigned source) {
    alSourceStop(source);
    alSourcei(source, AL_BUFFER, 0);
    freeSources_.push_back(source);
}

void AudioDevice::MakeRoom(int priority) {
    std::erase_if(voices_, [](const auto& entry) { return entry.expired(); });
    if (voices_.size() < mostVoices) return;
    std::erase_if(voices_, [](const auto& entry) {
        auto voice = entry.lock();
        return !(voice->Playing() || voice->Paused());
    });
    if (voices_.size() < mostVoices) return;
    auto least =
        std::ranges::max_element(voices_, {}, [](const auto& entry) { return entry.lock()->Priority(); });
    if (least->lock()->Priority() <= priority) return;
    least->lock()->Stop();
    voices_.erase(least);
}

std::shared_ptr<AudioVoice> AudioDevice::NewVoice(const AudioClip& clip, int priority) {
    MakeRoom(priority);
    if (voices_.size() >= mostVoices) return nullptr;
    auto voice = std::make_shared<AudioVoice>(shared_from_this(), clip, priority);
    voices_.push_back(voice);
    return voice;
}

std::shared_ptr<AudioBuffer> AudioDevice::BufferOf(const AudioClip& clip) {
    auto self = shared_from_this();
    if (!clip.buffer_ || clip.buffer_->device_.lock() != self)
        clip.buffer_ = std::make_shared<AudioBuffer>(self, clip);
    return clip.buffer_;
}

}  // namespace Engine
