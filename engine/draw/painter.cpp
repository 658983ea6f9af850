#include "engine/draw/painter.h"

#include <GLES3/gl3.h>

#include "engine/draw/corners.h"
#include "engine/draw/device_texture.h"
#include "engine/draw/fingerprint.h"
#include "engine/draw/graphics_device.h"
#include "engine/draw/shader_program.h"

namespace Engine {
namespace {

// Where a list's corners lie on the device.
struct Buffers {
    int life = 0;
    unsigned corners = 0, indices = 0;

    static void Fill(const std::vector<Corner>& all, const std::vector<std::uint32_t>& triangles) {
        static Buffers buffers;
        if (std::exchange(buffers.life, GraphicsDevice::Life()) != GraphicsDevice::Life()) buffers.Make();
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(all.size() * sizeof(Corner)), all.data(),
                     GL_STREAM_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER,
                     static_cast<GLsizeiptr>(triangles.size() * sizeof(std::uint32_t)), triangles.data(),
                     GL_STREAM_DRAW);
    }

private:
    void Make() {
        unsigned layout = 0;
        glGenVertexArrays(1, &layout);
        glBindVertexArray(layout);
        glGenBuffers(1, &corners);
        glGenBuffers(1, &indices);
        glBindBuffer(GL_ARRAY_BUFFER, corners);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        auto part = [](GLuint place, GLint count, GLenum type, std::size_t offset) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Corner),
                                  reinterpret_cast<const void*>(offset));
        };
        part(ShaderProgram::position, 3, GL_FLOAT, offsetof(Corner, position));
        part(ShaderProgram::texturePoint, 2, GL_FLOAT, offsetof(Corner, texturePoint));
        part(ShaderProgram::color, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
        part(ShaderProgram::texturePart, 4, GL_FLOAT, offsetof(Corner, part));
        part(ShaderProgram::halvings, 1, GL_FLOAT, offsetof(Corner, halvings));
    }
};

// One list on its way through the device.
class Painting {
public:
    // The screen is the window where there is no texture for it.
    Painting(const DrawList& list, const Ref<RenderTexture>& screen, Vector2 screenSize)
        : list_(list), screen_(screen), screenSize_(screenSize) {
        GraphicsDevice::RemoveDiscarded();
        Buffers::Fill(corners_.Of(list), list.Indices());
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }

    // The background is the screen's.
    void Run(std::optional<Color> background) {
        const auto& passes = list_.Passes();
        for (std::size_t i = 0; i < passes.size(); ++i) {
            std::size_t first = passes[i].firstBatch;
            std::size_t end = i + 1 < passes.size() ? passes[i + 1].firstBatch : list_.Batches().size();
            if (first == end && !passes[i].background) continue;
            Begin(passes[i].target);
            const auto* look = first < end ? list_.Batches()[first].look.get() : nullptr;
            auto cleared = passes[i].target ? std::nullopt : std::exchange(background, std::nullopt);
            if (look && look->replaces)
                ForgetOld();
            else if (passes[i].background || cleared)
                Clear(passes[i].background ? *passes[i].background : *cleared);
            for (std::size_t batch = first; batch < end; ++batch) Paint(batch);
        }
        if (!background) return;
        Begin(nullptr);  // Nothing else did.
        Clear(*background);
    }

private:
    void Begin(const Ref<RenderTexture>& wanted) {
        const Ref<RenderTexture>& target = wanted ? wanted : screen_;
        if (target)
            DeviceTexture::BeginPainting(*target);
        else
            glBindFramebuffer(GL_FRAMEBUFFER, 0);
        toWindow_ = !target;
        size_ = target ? Vector2{static_cast<float>(target->Width()), static_cast<float>(target->Height())}
                       : screenSize_;
        glViewport(0, 0, static_cast<int>(size_.x), static_cast<int>(size_.y));
        program_ = nullptr;
    }

    static void Clear(const Color& c) {
        const float cleared[] = {c.r * c.a, c.g * c.a, c.b * c.a, c.a};
        glDisable(GL_SCISSOR_TEST);
        glClearBufferfv(GL_COLOR, 0, cleared);
    }
    // Spares a phone the way of the old picture back into its fast memory.
    void ForgetOld() const {
        const GLenum part = toWindow_ ? GL_COLOR : GL_COLOR_ATTACHMENT0;
        glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &part);
    }

    void Paint(std::size_t number) {
        const DrawList::Batch& batch = list_.Batches()[number];
        if (!Clip(batch.clip)) return;
        const Texture* texture = Use(batch);
        auto filter = corners_.Shrunk(number) ? DeviceTexture::Filter::Shrunk : DeviceTexture::Filter::Full;
        DeviceTexture::Bind(0, texture, filter);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
    }

    bool Clip(const Rect& clip) const {
        int left = FirstPixel(std::max(0.0f, clip.x)), bottom = FirstPixel(std::max(0.0f, clip.y));
        int right = FirstPixel(std::min(size_.x, clip.Right())),
            top = FirstPixel(std::min(size_.y, clip.Top()));
        if (left >= right || bottom >= top) return false;
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, bottom, right - left, top - bottom);
        return true;
    }

    // Answers the texture that the batch lies on.
    const Texture* Use(const DrawList::Batch& batch) {
        const DrawList::Look* look = batch.look.get();
        const Material::State* material = look ? look->material.get() : nullptr;
        ShaderProgram* program =
            material && material->shader ? ShaderProgram::Of(*material->shader) : nullptr;
        if (!program) program = &ShaderProgram::Plain();
        if (program != program_ || look != look_)
            program->Use(look && look->toTarget ? *look->toTarget : PixelsToTarget(), size_, look);
        program_ = program;
        look_ = look;
        look && look->replaces ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
        if (batch.texture || !material) return batch.texture.Get();
        const Material::Value* own = material->Find(Material::mainTexture);
        return own ? own->texture.Get() : nullptr;
    }

    Matrix PixelsToTarget() const { return Matrix::Orthographic(0, size_.x, 0, size_.y, -1, 1); }

    const DrawList& list_;
    const Ref<RenderTexture> screen_;
    Vector2 screenSize_, size_;
    bool toWindow_ = false;
    static inline Corners corners_;  // Kept for their memory.
    ShaderProgram* program_ = nullptr;
    const DrawList::Look* look_ = nullptr;
};

}  // namespace

Painter::~Painter() {
    if (screen_) screen_->Unload();
}

bool Painter::Paint(const DrawList& list, int width, int height, Color background) {
    GraphicsDevice::Need();
    if (!screen_ || screen_->Width() != width || screen_->Height() != height) {
        if (screen_) screen_->Unload();
        screen_ = Asset::Make<RenderTexture>(width, height);
        Forget();
    }
    return PaintNew(list, screen_, width, height, background);
}

bool Painter::PaintWindow(const DrawList& list, int width, int height) {
    return PaintNew(list, nullptr, width, height, {0, 0, 0, 1});
}

bool Painter::PaintNew(const DrawList& list, const Ref<RenderTexture>& screen, int width, int height,
                       Color background) {
    std::uint64_t picture =
        FingerprintOf(list, {width, height, screen ? 1 : 0, GraphicsDevice::Life()}, background);
    if (std::exchange(fingerprint_, picture) == picture) return false;
    Painting(list, screen, {static_cast<float>(width), static_cast<float>(height)}).Run(background);
    return true;
}

void Painter::PaintTargets(const DrawList& list) {
    GraphicsDevice::Need();
    Painting(list, nullptr, {}).Run({});
}

Ref<Texture> Painter::Picture() const {
    auto picture = Asset::Make<Texture>(screen_->Width(), screen_->Height());
    picture->SetPixels(screen_->Pixels());
    return picture;
}

}  // namespace Engine
