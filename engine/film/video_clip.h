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
    static std::unique_ptr<FilmDecoder> Open(const Bytes& bytes);  // Nothing when it is damaged.
    const Bytes& FileBytes() const { return bytes_; }              // For who reads on when the clip is gone.

    int Width() const { return width_; }
    int Height() const { return height_; }
    float Length() const { return length_; }  // In seconds.
    bool HasSound() const { return hasSound_; }

protected:
    std::size_t DataSize() const override { return bytes_->size(); }

private:
    Bytes bytes_;
    int width_, height_;
    float length_;
    bool hasSound_;
};

}  // namespace Engine
