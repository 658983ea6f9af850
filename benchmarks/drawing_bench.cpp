/*
 * Compares the engine's painter with SDL's own renderer on the same moving sprites, then a
 * full-screen step with plain pictures, and last the frames during a screenshot with ordinary
 * ones. Ours and Known hold the same pictures in the same order, so a Shown means the same to
 * both. Each has a window and a context of its own, which is why the engine's is made current
 * before it is measured.
 */
#include <GLES3/gl3.h>
#include <SDL.h>

#include "benchmarks/ratio.h"
#include "engine/base/files.h"
#include "engine/base/main_thread.h"
#include "engine/base/worker.h"
#include "engine/draw/graphics_device.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/screen_picture.h"

using namespace Engine;

namespace {

constexpr int width = 1334, height = 750, frames = 5;
constexpr Rect screen{0, 0, width, height};

struct Shown {
    // An index into the pictures of Ours and of Known, so both have to be filled in step.
    int picture;
    Rect part, place;
};

std::vector<Pixel> Pattern(int size) {
    std::vector<Pixel> pixels;
    // The alpha changes in squares of 8: at (8, 0) it is 255, at (8, 8) it is 120, so blending has
    // work to do. The colors repeat every 64 pixels, since 64 * 4 wraps to 0 in a byte.
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            pixels.push_back({static_cast<std::uint8_t>(x * 4), static_cast<std::uint8_t>(y * 4), 90,
                              static_cast<std::uint8_t>((x ^ y) & 8 ? 255 : 120)});
    return pixels;
}

// Both draw the same sprites a little further on in each frame, and wait until the picture is there.
class Ours {
public:
    Ours() {
        // The device has to exist before its context can be asked for.
        GraphicsDevice::Need();
        context_ = SDL_GL_GetCurrentContext();
    }

    std::vector<Ref<Texture>> pictures;

    // Making SDL's renderer and drawing with it leave another context current.
    void Begin() { SDL_GL_MakeCurrent(GraphicsDevice::Surface(), context_); }
    void Frame(const std::vector<Shown>& sprites) {
        // Runs through 1 to 49 and back to 0, the same as in Known, so both move their sprites
        // alike.
        float shift = static_cast<float>(++frame_ % 50);
        list_.Clear();
        for (const Shown& sprite : sprites) {
            mesh_.Clear();
            mesh_.AddRectangle(sprite.place, sprite.part, {});
            list_.Add(mesh_, {{shift, 0}}, pictures[static_cast<std::size_t>(sprite.picture)], screen);
        }
        Paint(list_);
    }
    void Paint(const DrawList& list) {
        // Makes the painter paint the whole picture again, even where the list is the same as
        // before.
        painter_.Forget();
        painter_.PaintWindow(list, width, height);
        // Has to come before the swap, after which the content of the back buffer is undefined.
        ScreenPicture::Painted(nullptr);
        SDL_GL_SwapWindow(GraphicsDevice::Surface());
        Pixel pixel;
        // Reading a single pixel makes the processor wait until the card has finished the drawing,
        // so the time covers that as well.
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    }

private:
    SDL_GLContext context_;
    int frame_ = 0;
    Mesh mesh_;
    DrawList list_;
    Painter painter_;
};

class Known {
public:
    std::vector<SDL_Texture*> pictures;

    Known() {
        // SDL reads the driver when the renderer is made and the scaling quality when a texture is
        // made, so both hints come first.
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        SDL_Window* window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_HIDDEN);
        renderer_ = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    }
    void Add(const std::vector<Pixel>& pixels, int size) {
        SDL_Texture* picture =
            SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, size, size);
        // The last argument is the length of a row in bytes, at four bytes a pixel.
        SDL_UpdateTexture(picture, nullptr, pixels.data(), size * 4);
        SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_BLEND);
        pictures.push_back(picture);
    }
    void Frame(const std::vector<Shown>& sprites) {
        float shift = static_cast<float>(++frame_ % 50);
        SDL_RenderClear(renderer_);
        for (const auto& [picture, part, place] : sprites) {
            // SDL takes the source in whole pixels. The place keeps its fractions, as it does in
            // Ours.
            SDL_Rect from{static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
                          static_cast<int>(part.height)};
            SDL_FRect to{place.x + shift, place.y, place.width, place.height};
            SDL_RenderCopyF(renderer_, pictures[static_cast<std::size_t>(picture)], &from, &to);
        }
        SDL_RenderPresent(renderer_);
        const SDL_Rect corner{0, 0, 1, 1};
        Pixel pixel;
        // Waits for the card in the same way as Ours does, so that neither side gets away with
        // less.
        SDL_RenderReadPixels(renderer_, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
    }

private:
    SDL_Renderer* renderer_ = nullptr;
    int frame_ = 0;
};

// Spreads sprites over the screen from a fixed seed, so each run draws the same ones. The part is
// a random cell of a grid with that many cells to a side.
std::vector<Shown> Scattered(int count, int pictures, int parts, float size, float scale) {
    std::vector<Shown> sprites;
    unsigned seed = 1;
    auto random = [&](int below) {
        // Takes 15 bits of the seed, which gives a number from 0 to just under the bound: 0x4000
        // with a bound of 8 gives 4. The overflow of the unsigned seed is part of the sequence.
        return static_cast<float>((seed = seed * 1103515245 + 12345) >> 16 & 0x7fff) * below / 0x8000;
    };
    for (int i = 0; i < count; ++i) {
        Rect part{static_cast<float>(static_cast<int>(random(parts))) * size,
                  static_cast<float>(static_cast<int>(random(parts))) * size, size, size};
        // Sprites of one picture follow each other: with 300 sprites and 5 pictures the first 60
        // take picture 0, the next 60 picture 1. The 100 kept free at the far edges are enough for
        // the largest sprite, 64 * 1.5 = 96, before the shift is added.
        sprites.push_back({i * pictures / count,
                           part,
                           {random(width - 100), random(height - 100), size * scale, size * scale}});
    }
    return sprites;
}

void Sprites(Ours& ours, Known& known, const char* what, const std::vector<Shown>& sprites) {
    Bench::Ratio(
        what, "SDL_Renderer with the same ones", 1.2,
        [&] {
            ours.Begin();
            for (int i = 0; i < frames; ++i) ours.Frame(sprites);
        },
        [&] {
            for (int i = 0; i < frames; ++i) known.Frame(sprites);
        },
        30);
}

// One side paints a picture into a texture and copies that through a grey shader to the screen,
// which fills the screen's area twice. The other paints the same picture three times over.
void FullScreenStep(Ours& ours) {
    ours.Begin();
    auto grey = Material::Of(Asset::Make<Shader>(
        "void main() { vec4 c = Picture(point); shown = vec4(vec3(dot(c.rgb, vec3(0.3, 0.6, 0.1))), c.a); }",
        "grey"));
    auto between = Asset::Make<RenderTexture>(width, height);
    Mesh whole;
    // The part is the whole of the last picture, which is 256 pixels wide and high.
    whole.AddRectangle(screen, {0, 0, 256, 256}, {});
    auto add = [&](DrawList& list) { list.Add(whole, {}, ours.pictures.back(), screen); };
    DrawList stepped, plain;
    stepped.Begin(between);
    add(stepped);
    stepped.Copy(between, nullptr, grey);
    for (int i = 0; i < 3; ++i) add(plain);
    Bench::Ratio(
        "a full-screen picture led through a step", "three full-screen pictures", 1,
        [&] {
            for (int i = 0; i < frames; ++i) ours.Paint(stepped);
        },
        [&] {
            for (int i = 0; i < frames; ++i) ours.Paint(plain);
        },
        30);
}

// A picture of the screen is taken, packed and written while the game goes on.
void PictureOfTheScreen(Ours& ours, const std::vector<Shown>& sprites) {
    ours.Begin();
    const Path file = std::filesystem::temp_directory_path() / "screen_bench.png";
    // The number of frames in the last measured run. This value counts just when the side without
    // a screenshot is measured first.
    int count = 20;
    auto longestWhile = [&](auto goesOn) {
        double longest = 0;
        // Starts again from 0, so afterwards it holds how many frames fit in until the condition
        // ended.
        for (count = 0; goesOn(); ++count)
            longest = std::max(longest, Bench::SecondsOf([&] {
                                   // Work that other threads have posted to the main one counts as
                                   // part of the frame it delays.
                                   MainThread::RunPosted();
                                   ours.Frame(sprites);
                               }));
        return longest;
    };
    Bench::Ratio(
        "the longest frame while a picture of the screen is taken and written",
        "the longest of as many others", 2,
        [&] {
            // The worker sets this local from another thread. That is sound because the loop below
            // doesn't return before it is set, and setting it is the worker's last use of it.
            std::atomic<bool> written = false;
            ScreenPicture::TakeLater([&](const Ref<Texture>& screen) {
                // The pixels are fetched here, while the capture is made and before the texture is
                // unloaded. Packing and writing are left to the worker.
                Worker::Run([&, picture = PictureOf(*screen)]() mutable {
                    ReplaceFile(file, PngOf(std::move(picture)));
                    written = true;
                });
                screen->Unload();
            });
            // The longest of many frames is likely to be longer than that of a few, so the other
            // side runs as many as were counted here. It copies the count before the loop resets
            // it.
            return longestWhile([&] { return !written; });
        },
        [&] { return longestWhile([&, wanted = count] { return count < wanted; }); }, 30);
    std::filesystem::remove(file);
}

}  // namespace

int main() {
    // Comes before Known, whose renderer makes another context current. Ours takes the current one
    // for its own.
    Ours ours;
    Known known;
    // Five small pictures get the indexes 0 to 4, and the large one at 5 serves as the atlas and
    // as the full-screen picture.
    for (int size : {64, 64, 64, 64, 64, 256}) {
        auto texture = Asset::Make<Texture>(size, size);
        texture->SetPixels(Pattern(size));
        ours.pictures.push_back(texture);
        known.Add(Pattern(size), size);
    }
    const auto scattered = Scattered(300, 5, 1, 64, 1.5f);
    Sprites(ours, known, "a screen of 300 sprites", scattered);
    auto atlas = Scattered(10'000, 1, 8, 32, 1);
    // Scattered gives index 0 for a single picture. The cells, 8 by 8 of 32 pixels, fit the
    // picture of 256 at index 5.
    for (Shown& sprite : atlas) sprite.picture = 5;
    Sprites(ours, known, "10,000 sprites of one atlas", atlas);
    FullScreenStep(ours);
    PictureOfTheScreen(ours, scattered);
}
