#pragma once

#include <memory>
#include <string>

#include "engine/audio/sound_reader.h"

namespace Engine {

// For the bytes of a file: WAV, Ogg, FLAC or MP3. The errors of damaged ones bring the name.
std::unique_ptr<SoundReader> OpenSoundFile(std::shared_ptr<const std::string> bytes, const std::string& name);

}  // namespace Engine
