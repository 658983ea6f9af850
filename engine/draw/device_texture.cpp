#include "engine/draw/device_texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <span>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/graphics_device.h"
#include "engine/draw/pixel_math.h"

namespace Engine {
namespace {

// The newest context's samplers, one for each filter.
unsigned SamplerOf(DeviceTexture::Filter filter) {
    static int life = 0;
    static unsigned samplers[2];
    if (std::exchange(life, GraphicsDevice::Life()) != GraphicsDevice::Life()) {
        glGenSamplers(2, samplers);
        for (int i = 0; i < 2; ++i) {
            // Between two sizes it takes the nearer one.
            glSamplerParameteri(samplers[i], GL_TEXTURE_MIN_FILTER, i ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
            glSamplerParameteri(samplers[i], GL_TEXTURE_MAG_FILTER, GL_LINEAR);
            for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
                glSamplerParameteri(samplers[i], side, GL_CLAMP_TO_EDGE);
        }
    }
    return samplers[static_cast<int>(filter)];
}

std::size_t Size(const Texture& texture) {
    return static_cast<std::size_t>(texture.Width()) * static_cast<std::size_t>(texture.Height());
}

bool IsSingle(const Texture& texture) {
    auto* target = dynamic_cast<const RenderTexture*>(&texture);
    return target && target->Channels() == RenderTexture::Format::Single;
}

void SendRows(const Texture& texture, int first, int count, const std::vector<std::uint32_t>& pixels) {
    if (!IsSingle(texture))
        return glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, texture.Width(), count, GL_RGBA, GL_UNSIGNED_BYTE,
                               pixels.data());
    std::vector<std::uint8_t> reds(pixels.size());
    std::ranges::transform(pixels, reds.begin(),
                           [](std::uint32_t pixel) { return std::bit_cast<Pixel>(pixel).r; });
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, texture.Width(), count, GL_RED, GL_UNSIGNED_BYTE,
                    reds.data());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
}

const Texture& White() {
    static Ref<Texture> white;
    if (!white) {
        white = Asset::Make<Texture>(1, 1);
        white->Set(0, 0, {255, 255, 255, 255});
    }
    return *white;
}

}  // namespace

DeviceTexture::~DeviceTexture() {
    if (id_) GraphicsDevice::Discard(life_, id_, [](unsigned id) { glDeleteTextures(1, &id); });
    if (frame_)
        GraphicsDevice::Discard(life_, frame_, [](unsigned frame) { glDeleteFramebuffers(1, &frame); });
}

DeviceTexture& DeviceTexture::Of(const Texture& texture) {
    if (!texture.onDevice_) texture.onDevice_ = std::make_unique<DeviceTexture>();
    DeviceTexture& own = *texture.onDevice_;
    if (own.life_ != GraphicsDevice::Life()) own.Allocate(texture);
    return own;
}

void DeviceTexture::Allocate(const Texture& texture) {
    life_ = GraphicsDevice::Life();
    int larger = std::max(texture.Width(), texture.Height()), largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    if (larger > largest) Log::Error("the texture " + texture.name + " is too large for this device");
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    // Not for good, so that the smaller sizes take memory only when they are needed.
    glTexImage2D(GL_TEXTURE_2D, 0, IsSingle(texture) ? GL_R8 : GL_RGBA8, texture.Width(), texture.Height(), 0,
                 IsSingle(texture) ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    frame_ = 0;
    revision_ = 0;
    texture.firstChanged_ = 0;
    texture.endChanged_ = texture.Height();
    if (texture.onlyOnDevice_)
        SendRows(texture, 0, texture.Height(), std::vector<std::uint32_t>(Size(texture)));
}

unsigned DeviceTexture::Frame() {
    if (frame_) return frame_;
    glGenFramebuffers(1, &frame_);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, id_, 0);
    return frame_;
}

void DeviceTexture::Bind(unsigned unit, const Texture* texture, Filter filter) {
    const Texture& shown = texture ? *texture : White();
    glActiveTexture(GL_TEXTURE0 + unit);
    DeviceTexture& own = Of(shown);
    glBindTexture(GL_TEXTURE_2D, own.id_);
    glBindSampler(unit, SamplerOf(filter));
    if (std::exchange(own.revision_, shown.Revision()) != shown.Revision()) own.Send(shown);
    if (filter == Filter::Shrunk && !std::exchange(own.hasSmallerSizes_, true))
        glGenerateMipmap(GL_TEXTURE_2D);
}

void DeviceTexture::Send(const Texture& texture) {
    hasSmallerSizes_ = false;
    if (texture.onlyOnDevice_) return;
    // In strips that fit into the processor's fast memory.
    const int together = std::max(1, 65536 / texture.Width());
    const auto width = static_cast<std::size_t>(texture.Width());
    const int end = std::exchange(texture.endChanged_, 0);
    static std::vector<std::uint32_t> sent;
    for (int first = std::exchange(texture.firstChanged_, 0); first < end; first += together) {
        const int count = std::min(together, end - first);
        auto rows =
            std::span(texture.pixels_)
                .subspan(static_cast<std::size_t>(first) * width, static_cast<std::size_t>(count) * width);
        sent.resize(rows.size());
        std::ranges::transform(rows, sent.begin(), [](Pixel pixel) {
            return PixelMath::Premultiplied(std::bit_cast<std::uint32_t>(pixel));
        });
        SendRows(texture, first, count, sent);
    }
}

void DeviceTexture::BeginPainting(const RenderTexture& target) {
    Bind(0, &target);  // What was there before may be painted over only in part.
    DeviceTexture& own = Of(target);
    own.hasSmallerSizes_ = false;
    target.onlyOnDevice_ = true;
    glBindFramebuffer(GL_FRAMEBUFFER, own.Frame());
}

void DeviceTexture::BeginReading(const RenderTexture* target) {
    glBindFramebuffer(GL_FRAMEBUFFER, target ? Of(*target).Frame() : 0);
}

void DeviceTexture::Read(const RenderTexture& texture, std::vector<Pixel>& pixels) {
    GraphicsDevice::Need();
    pixels.resize(Size(texture));
    BeginReading(&texture);
    glReadPixels(0, 0, texture.Width(), texture.Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    std::ranges::transform(pixels, pixels.begin(), PixelMath::Straight);
}

}  // namespace Engine
