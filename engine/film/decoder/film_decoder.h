#pragma once

#include <string>
#include <vector>

#include "engine/audio/sound_reader.h"
#include "engine/draw/texture.h"

namespace Engine {

struct FilmPicture {
    float time = 0;  // When it is due, in seconds. The first one is due at once.
    std::vector<Pixel> pixels;
};

// Reads one film from its start to its end: either its pictures, or its sound in stereo.
class FilmDecoder : public SoundReader {
public:
    int width = 0, height = 0;
    bool hasSound = false;

    virtual bool ReadPicture(FilmPicture& picture) = 0;  // False at the end.
};

// Null when there is no film in the bytes.
using OpenFilm = FilmDecoder* (*)(std::shared_ptr<const std::string> bytes);

}  // namespace Engine
