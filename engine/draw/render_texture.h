#pragma once

#include "engine/draw/texture.h"

namespace Engine {

// A texture that cameras and command lists draw into. It stays on the graphics device: its pixels are read
// back only when somebody asks for them.
class RenderTexture : public Texture {
public:
    enum class Format { Color, Single };  // Or one channel only, which shaders see as red.

    RenderTexture(int width, int height, Format format = Format::Color);
    // From a file like {"width": 256, "height": 256}.
    static Ref<RenderTexture> Read(std::string_view json, const std::string& name, const AssetFinder& assets);

    // One for the picture that is just put together; the next picture uses the same ones again.
    static Ref<RenderTexture> Temporary(int width, int height, Format format = Format::Color);
    static void Release(const Ref<RenderTexture>& temporary);  // For another use in the same picture.
    static void ReleaseAll();

    Format Channels() const { return format_; }

    // Something new was drawn into it, apart from the picture of a frame, which is always drawn as a whole.
    void Painted() { Changed(); }

private:
    void Fetch(std::vector<Pixel>& pixels) const override;

    Format format_;
};

}  // namespace Engine
