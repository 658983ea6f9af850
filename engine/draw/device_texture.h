#pragma once

#include <cstdint>

#include "engine/draw/render_texture.h"

namespace Engine {

// A texture as the graphics device holds it, its colours multiplied by their alpha. It is sent there when it
// is first painted, and again, as far as it changed, when it is painted next.
class DeviceTexture {
public:
    enum class Filter { Full, Shrunk };  // Only shrunk pictures need the smaller sizes.

    // For what is painted next. None is white. A shader finds it under the unit's number.
    static void Bind(unsigned unit, const Texture* texture, Filter filter = Filter::Full);
    static void BeginPainting(const RenderTexture& target);
    static void BeginReading(const RenderTexture* target);  // None is the window.
    static void Read(const RenderTexture& texture, std::vector<Pixel>& pixels);

    DeviceTexture() = default;
    DeviceTexture(const DeviceTexture&) = delete;
    ~DeviceTexture();

private:
    static DeviceTexture& Of(const Texture& texture);
    void Allocate(const Texture& texture);
    void Send(const Texture& texture);
    unsigned Frame();

    int life_ = 0;  // Of the device.
    unsigned id_ = 0, frame_ = 0;
    std::uint64_t revision_ = 0;
    bool hasSmallerSizes_ = false;
};

}  // namespace Engine
