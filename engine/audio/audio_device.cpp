#include "engine/audio/audio_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/log.h"

namespace Engine {
namespace {

// The library would ask JACK first, and wait for ever for a lock that a game left behind which was killed
// while it asked. Whoever names drivers decides himself. This runs before main(), where no other thread reads
// the environment yet.
[[maybe_unused]] const int leavesJackOut = setenv("ALSOFT_DRIVERS", "-jack,", 0);

}  // namespace

// What the sound library has opened. All buffers and sources belong to it and go with it.
struct AudioConnection {
    Loudspeaker loudspeaker;
    ALCdevice* device;
    ALCcontext* context = nullptr;

    explicit AudioConnection(Loudspeaker wanted)
        : loudspeaker(wanted),
          device(wanted == Loudspeaker::On ? alcOpenDevice(nullptr) : alcLoopbackOpenDeviceSOFT(nullptr)) {
        const ALCint format[] = {ALC_FREQUENCY,
                                 AudioDevice::frequency,
                                 ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 0};
        if (device) context = alcCreateContext(device, wanted == Loudspeaker::On ? nullptr : format);
    }
    AudioConnection(const AudioConnection&) = delete;
    ~AudioConnection() {
        if (IsCurrent()) alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }

    static std::shared_ptr<AudioConnection> Open(Loudspeaker loudspeaker) {
        auto connection = std::make_shared<AudioConnection>(loudspeaker);
        return connection->context ? connection : nullptr;
    }
    bool IsCurrent() const { return alcGetCurrentContext() == context; }
    bool Lost() const {
        ALCint connected = 1;
        alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
        return !connected;
    }
};

AudioBuffer::AudioBuffer(const std::shared_ptr<AudioConnection>& connection, const AudioClip& clip)
    : connection_(connection) {
    alGenBuffers(1, &number_);
    const auto& samples = clip.Samples();
    alBufferData(number_, clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof samples[0]), clip.Frequency());
}

AudioBuffer::~AudioBuffer() {
    auto connection = connection_.lock();  // One that was closed took its buffers along.
    if (connection && connection->IsCurrent()) alDeleteBuffers(1, &number_);
}

AudioVoice::AudioVoice(std::shared_ptr<AudioDevice> device, const AudioClip& clip, int priority)
    : device_(std::move(device)), clip_(clip), source_(device_->TakeSource()), priority_(priority) {
    Load();
    device_->voices_.push_back(this);
}

AudioVoice::~AudioVoice() {
    std::erase(device_->voices_, this);
    queue_ = nullptr;
    Apply({});
    device_->ReturnSource(source_);
}

void AudioVoice::Load() {
    if (clip_->Open()) {
        queue_ = std::make_unique<SoundQueue>(source_, clip_->Open());
    } else {
        buffer_ = device_->BufferOf(*clip_);
        alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffer_->number_));
    }
}

AudioVoice::Moment AudioVoice::Leave() {
    const Moment moment{State(), Time()};
    queue_ = nullptr;
    buffer_ = nullptr;
    return moment;
}

void AudioVoice::GoOn(const Moment& moment) {
    Remember(0);
    const VoiceSettings settings = std::exchange(applied_, {});
    source_ = device_->TakeSource();
    if (!clip_) return;  // It was unloaded.
    Load();
    Apply(settings);
    if (moment.state != AL_PLAYING && moment.state != AL_PAUSED) return;
    SetTime(moment.time);
    Play();
    if (moment.state == AL_PAUSED) Pause();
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
        // What a lost loudspeaker stopped will go on.
        Remember(state == AL_STOPPED && device_->connection_->Lost() ? state_ : state);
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

AudioDevice::AudioDevice(Loudspeaker loudspeaker) : connection_(AudioConnection::Open(loudspeaker)) {
    if (!connection_ && loudspeaker == Loudspeaker::On) {
        Log::Warning("this machine has no sound");
        connection_ = AudioConnection::Open(Loudspeaker::Off);
    }
    if (!connection_ || !alcMakeContextCurrent(connection_->context))
        throw Error("the sound library doesn't start");
}

AudioDevice::~AudioDevice() = default;

bool AudioDevice::HasLoudspeaker() const { return connection_->loudspeaker == Loudspeaker::On; }

void AudioDevice::Mix(std::vector<float>& stereo) {
    if (paused_) return;
    constexpr std::size_t moment = frequency / 10 * 2;
    for (auto rest = std::span(stereo); !rest.empty();) {
        auto next = rest.first(std::min(rest.size(), moment));
        rest = rest.subspan(next.size());
        Fill(&SoundQueue::FillNow);
        alcRenderSamplesSOFT(connection_->device, next.data(), static_cast<ALCsizei>(next.size() / 2));
    }
    Fill(&SoundQueue::Fill);
}

void AudioDevice::NextFrame() {
    ++frame_;
    FollowLoudspeaker();
    if (!HasLoudspeaker()) return;
    Fill(&SoundQueue::Fill);
    const bool sounds = std::ranges::any_of(voices_, &AudioVoice::Playing);
    silentFrames_ = sounds ? 0 : silentFrames_ + 1;
    SwitchLoudspeaker();
}

// Silence costs power, too. Between two sounds that follow each other it stays on.
void AudioDevice::SwitchLoudspeaker() {
    constexpr int longestSilence = 60;  // In frames.
    const bool on = !paused_ && silentFrames_ <= longestSilence;
    if (!HasLoudspeaker() || std::exchange(loudspeakerOn_, on) == on) return;
    (on ? alcDeviceResumeSOFT : alcDevicePauseSOFT)(connection_->device);
}

void AudioDevice::FollowLoudspeaker() {
    constexpr int pause = 60;  // In frames.
    if (connection_->Lost()) {
        Log::Warning("the loudspeaker is gone");
        GoOnWith(AudioConnection::Open(Loudspeaker::Off));
        framesUntilSearch_ = pause;
    } else if (framesUntilSearch_ > 0 && --framesUntilSearch_ == 0) {
        auto found = AudioConnection::Open(Loudspeaker::On);
        if (found)
            GoOnWith(std::move(found));
        else
            framesUntilSearch_ = pause;
    }
}

// All sounds go on where they are. Of short ones a lost loudspeaker doesn't know it, so they begin anew.
void AudioDevice::GoOnWith(std::shared_ptr<AudioConnection> next) {
    if (!next) return;
    std::vector<AudioVoice::Moment> moments;
    for (AudioVoice* voice : voices_) moments.push_back(voice->Leave());
    connection_.swap(next);
    alcMakeContextCurrent(connection_->context);
    loudspeakerOn_ = true;
    freeSources_.clear();
    for (std::size_t i = 0; i < voices_.size(); ++i) voices_[i]->GoOn(moments[i]);
}

void AudioDevice::Fill(void (SoundQueue::*fill)()) {
    for (AudioVoice* voice : voices_)
        if (voice->queue_) (*voice->queue_.*fill)();
}

void AudioDevice::SetPaused(bool paused) {
    paused_ = paused;
    SwitchLoudspeaker();
}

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

bool AudioDevice::MakeRoom(int priority) {
    if (voices_.size() < mostVoices) return true;
    auto heard = voices_;
    std::erase_if(heard, [](const AudioVoice* voice) { return !voice->Playing() && !voice->Paused(); });
    if (heard.size() < mostVoices) return true;
    AudioVoice* least = *std::ranges::max_element(heard, {}, &AudioVoice::Priority);
    if (least->Priority() <= priority) return false;
    least->Stop();
    return true;
}

std::shared_ptr<AudioVoice> AudioDevice::NewVoice(const AudioClip& clip, int priority) {
    return MakeRoom(priority) ? std::make_shared<AudioVoice>(shared_from_this(), clip, priority) : nullptr;
}

std::shared_ptr<AudioBuffer> AudioDevice::BufferOf(const AudioClip& clip) {
    if (!clip.buffer_ || clip.buffer_->connection_.lock() != connection_)
        clip.buffer_ = std::make_shared<AudioBuffer>(connection_, clip);
    return clip.buffer_;
}

}  // namespace Engine
