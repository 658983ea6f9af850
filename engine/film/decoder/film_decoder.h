#pragma once

#include <cstdint>
#include <stop_token>
#include <string>
#include <vector>

#include "engine/draw/texture.h"

namespace Engine {

struct FilmPicture {
    float time = 0;  // When it is due, in seconds.
    std::vector<Pixel> pixels;
};

// Reads one film from its start to its end.
class FilmDecoder {
public:
    virtual ~FilmDecoder() = default;

    int width = 0, height = 0;
    float length = 0;  // In seconds.

    static constexpr int frequency = 44100;
    // The whole track, left and right in turn; empty without one. For a decoder that reads no pictures.
    virtual std::vector<std::int16_t> ReadSound(const std::stop_token& stop) = 0;
    virtual bool ReadPicture(FilmPicture& picture) = 0;  // False at the end.
};

// Makes one for the bytes, which must outlive it; null when there is no film in them.
using OpenFilm = FilmDecoder* (*)(const std::string& bytes);

}  // namespace Engine
