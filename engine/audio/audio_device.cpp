#include "engine/audio/audio_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>

#include "engine/base/log.h"

namespace Engine {

AudioVoice::AudioVoice(std::shared_ptr<AudioDevice> device, const AudioClip& clip, int priority)
    : device_(std::move(device)), priority_(priority) {
    alGenSources(1, &source_);
    alGenBuffers(1, &buffer_);
    const auto& samples = clip.Samples();
    alBufferData(buffer_, clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof samples[0]), clip.Frequency());
    alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffer_));
    alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
}

AudioVoice::~AudioVoice() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(1, &buffer_);
}

void AudioVoice::Apply(const VoiceSettings& settings) {
    alSourcef(source_, AL_GAIN, std::max(0.0f, settings.volume));
    alSourcef(source_, AL_PITCH, std::max(0.01f, settings.pitch));
    alSourcei(source_, AL_LOOPING, settings.loop);
    alSourcei(source_, AL_SOURCE_SPATIALIZE_SOFT, settings.placed);
    alSource3f(source_, AL_POSITION, settings.place.x, settings.place.y, -settings.place.z);
}

void AudioVoice::Play() { alSourcePlay(source_); }
void AudioVoice::Pause() { alSourcePause(source_); }
void AudioVoice::Stop() { alSourceStop(source_); }

bool AudioVoice::Playing() const {
    ALint state;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}
bool AudioVoice::Paused() const {
    ALint state;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    return state == AL_PAUSED;
}

float AudioVoice::Time() const {
    float seconds = 0;
    alGetSourcef(source_, AL_SEC_OFFSET, &seconds);
    return seconds;
}
void AudioVoice::SetTime(float seconds) { alSourcef(source_, AL_SEC_OFFSET, seconds); }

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
    alcRenderSamplesSOFT(static_cast<ALCdevice*>(device_), stereo.data(),
                         static_cast<ALCsizei>(stereo.size() / 2));
}

void AudioDevice::SetPaused(bool paused) {
    paused_ = paused;
    if (loudspeaker_) (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(static_cast<ALCdevice*>(device_));
}

std::shared_ptr<AudioVoice> AudioDevice::NewVoice(const AudioClip& clip, int priority) {
    std::erase_if(voices_, [](const auto& entry) {
        auto voice = entry.lock();
        return !voice || !(voice->Playing() || voice->Paused());
    });
    if (voices_.size() >= mostVoices) {
        auto least =
            std::ranges::max_element(voices_, {}, [](const auto& entry) { return entry.lock()->Priority(); });
        if (least->lock()->Priority() <= priority) return nullptr;
        least->lock()->Stop();
        voices_.erase(least);
    }
    auto voice = std::make_shared<AudioVoice>(shared_from_this(), clip, priority);
    voices_.push_back(voice);
    return voice;
}

}  // namespace Engine
