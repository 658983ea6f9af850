/*
 * Copies the painted screen into textures without making the game wait. TakeLater queues a
 * request, Painted starts one FrameCopy for each queued request, and Deliver posts itself to the
 * main thread until the copy is done and then hands over the picture. If the graphics device began
 * a new life meanwhile, the request goes back into the queue for a later frame.
 */
#include "engine/draw/screen_picture.h"

#include <GLES3/gl3.h>

#include "engine/base/lasting.h"
#include "engine/base/main_thread.h"
#include "engine/draw/device_texture.h"
#include "engine/draw/graphics_device.h"

namespace Engine {
namespace {

std::vector<ScreenPicture::Taken> wanted;

// What was just painted, on its way from the graphics device to the game's memory.
class FrameCopy {
public:
    FrameCopy(int width, int height) : width_(width), height_(height) {
        glGenBuffers(1, &buffer_);
        glBindBuffer(GL_PIXEL_PACK_BUFFER, buffer_);
        glBufferData(GL_PIXEL_PACK_BUFFER, Size(), nullptr, GL_STREAM_READ);
        // With a pack buffer bound, the last argument is an offset into that buffer, so the call
        // needn't wait for the pixels. The fence behind it tells when they have arrived.
        glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glBindBuffer(GL_PIXEL_PACK_BUFFER, 0);
        done_ = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    }
    FrameCopy(const FrameCopy&) = delete;
    ~FrameCopy() {
        // The sync belongs to the device's life in which it was made, so it is deleted only while
        // that one lasts.
        if (!Lost()) glDeleteSync(done_);
        GraphicsDevice::Discard(life_, buffer_, [](unsigned buffer) { glDeleteBuffers(1, &buffer); });
    }

    bool Lost() const { return life_ != GraphicsDevice::Life(); }
    // A timeout of 0 asks without waiting. The flush bit sends the fence off to the device;
    // otherwise it might never be reached.
    bool Done() const { return glClientWaitSync(done_, GL_SYNC_FLUSH_COMMANDS_BIT, 0) != GL_TIMEOUT_EXPIRED; }
    Ref<Texture> Picture() const {
        glBindBuffer(GL_PIXEL_PACK_BUFFER, buffer_);
        auto* copied =
            static_cast<const Pixel*>(glMapBufferRange(GL_PIXEL_PACK_BUFFER, 0, Size(), GL_MAP_READ_BIT));
        std::vector<Pixel> pixels;
        if (copied) pixels.assign(copied, copied + Size() / GLsizeiptr{sizeof(Pixel)});
        glUnmapBuffer(GL_PIXEL_PACK_BUFFER);
        glBindBuffer(GL_PIXEL_PACK_BUFFER, 0);
        // Thrown only after the buffer is unbound, or later reads of pixels would land in it.
        if (!copied) throw Error("the graphics device doesn't give the screen's picture");
        for (Pixel& pixel : pixels) pixel.a = 255;  // Nobody looks through a screen.
        auto picture = Asset::Make<Texture>(width_, height_, std::move(pixels));
        picture->LiveWhileHeld();
        return picture;
    }

private:
    GLsizeiptr Size() const { return GLsizeiptr{width_} * height_ * GLsizeiptr{sizeof(Pixel)}; }

    int width_, height_, life_ = GraphicsDevice::Life();
    unsigned buffer_ = 0;
    GLsync done_;
};

void Deliver(const std::shared_ptr<FrameCopy>& copy, const ScreenPicture::Taken& taken) {
    if (copy->Lost()) return ScreenPicture::TakeLater(taken);
    if (!copy->Done()) return MainThread::Post([=] { Deliver(copy, taken); });
    // Whoever takes it often copies it once more, which is work enough for the next frame.
    MainThread::Post([=, picture = copy->Picture()] { taken(picture); });
}

}  // namespace

void ScreenPicture::TakeLater(Taken taken) {
    if (wanted.empty()) Lasting::Add([] { wanted.clear(); });
    wanted.push_back(std::move(taken));
}

bool ScreenPicture::Wanted() { return !wanted.empty(); }

void ScreenPicture::Painted(const Ref<RenderTexture>& screen) {
    // The queue is emptied first, so a request that comes in meanwhile waits for the next frame.
    for (const Taken& taken : std::exchange(wanted, {})) {
        DeviceTexture::BeginReading(screen.Get());
        auto copy = std::make_shared<FrameCopy>(Screen::Width(), Screen::Height());
        MainThread::Post([=] { Deliver(copy, taken); });
    }
}

}  // namespace Engine
