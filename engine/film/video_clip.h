#pragma once

#include <memory>
#include <string>

#include "engine/assets/asset_kinds.h"

namespace Engine {

class FilmDecoder;

// A film with its sound.
class VideoClip : public Asset {
public:
    // From the bytes of a file, "mp4" say; on any thread. Throws for a damaged one.
    static FinishAsset Unpack(std::string_view bytes);

    using Bytes = std::shared_ptr<const std::string>;
    VideoClip(Bytes bytes, const FilmDecoder& film);
    int Width() const { return width_; }
    int Height() const { return height_; }
    float Length() const { return length_; }  // In seconds.

    const Bytes& FileBytes() const { return bytes_; }  // For those who read on when the clip is gone.
    static std::unique_ptr<FilmDecoder> Open(const std::string& bytes);  // Nothing when it is damaged.

protected:
    std::size_t DataSize() const override { return bytes_->size(); }

private:
    Bytes bytes_;
    int width_, height_;
    float length_;
};

}  // namespace Engine
