#include "engine/draw/picture_file.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/base/worker.h"

namespace Engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Far beyond any picture of a game: 64 MB of pixels.
constexpr std::uint64_t mostPixels = 4096 * 4096;

// What the first bytes tell. The library could find the reader by itself, but takes some damaged pictures for
// other kinds, whose readers we don't trust.
struct Head {
    SDL_Surface* (*read)(SDL_RWops*);
    std::uint64_t width, height;
    // Of printers' pictures, which have ink for colours: whether full ink is 0.
    enum class Ink { None, Usual, Reversed } ink = Ink::None;
};

// The number of so many bytes there, the highest first; 0 beyond the end.
std::uint64_t NumberAt(std::string_view bytes, std::size_t at, std::size_t length) {
    if (at + length > bytes.size()) return 0;
    std::uint64_t number = 0;
    for (char byte : bytes.substr(at, length)) number = number << 8 | static_cast<unsigned char>(byte);
    return number;
}

// A JPEG file is a row of segments; the one that begins the frame tells the size. The picture may come in
// passes, each of which goes over all pixels. Usual ones have ten or so.
Head ReadJpegHead(std::string_view bytes) {
    Head head{IMG_LoadJPG_RW, 0, 0};
    auto ink = Head::Ink::Usual;
    int passes = 0;
    for (std::size_t at = 2; (at = bytes.find('\xff', at)) != bytes.npos;) {
        const std::uint64_t kind = NumberAt(bytes, ++at, 1);
        if (kind == 0xd9) break;  // The picture's end. Phones put a short film behind it.
        const bool isEmpty = kind <= 0x01 || kind == 0xff || (kind >= 0xd0 && kind <= 0xd8);
        if (isEmpty) continue;
        if (kind == 0xda && ++passes > 100) throw ArgumentError("the picture comes in too many passes");
        if (kind == 0xee && bytes.substr(std::min(at + 3, bytes.size())).starts_with("Adobe"))
            ink = Head::Ink::Reversed;
        const bool frame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (frame && !head.width)
            head = {IMG_LoadJPG_RW, NumberAt(bytes, at + 6, 2), NumberAt(bytes, at + 4, 2),
                    NumberAt(bytes, at + 8, 1) == 4 ? ink : Head::Ink::None};
        at += 1 + NumberAt(bytes, at + 1, 2);
    }
    return head;
}

// A PNG file is a row of pieces. Behind the end of one that is cut short the library would read on for good.
bool IsWholePng(std::string_view bytes) {
    constexpr std::size_t frame = 12;  // Length, name and checksum.
    for (std::size_t at = 8; at + frame <= bytes.size();) {
        const bool last = bytes.substr(at + 4, 4) == "IEND";
        at += frame + NumberAt(bytes, at, 4);
        if (last) return at <= bytes.size();
    }
    return false;
}

// All colours in four bytes. The library takes the grey and the alpha of a grey picture with one transparent
// colour for two bytes of colours.
Surface Spread(SDL_Surface& file) {
    if (file.format->BytesPerPixel != 2)
        return {SDL_ConvertSurfaceFormat(&file, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface};
    Surface spread(SDL_CreateRGBSurfaceWithFormat(0, file.w, file.h, 32, SDL_PIXELFORMAT_RGBA32),
                   SDL_FreeSurface);
    for (int y = 0; spread && y < file.h; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(file.pixels) + std::ptrdiff_t{file.pitch} * y;
        auto* to = static_cast<std::uint8_t*>(spread->pixels) + std::ptrdiff_t{spread->pitch} * y;
        for (int x = 0; x < file.w; ++x, from += 2, to += 4) {
            to[0] = to[1] = to[2] = from[0];
            to[3] = from[1];
        }
    }
    return spread;
}

// The library passes the inks on as they are: yellow, magenta, cyan and black.
void MixInks(std::vector<Pixel>& pixels, Head::Ink ink) {
    for (Pixel& pixel : pixels) {
        auto light = [&](int value) { return ink == Head::Ink::Usual ? 255 - value : value; };
        auto mix = [&](int value) { return static_cast<std::uint8_t>(light(value) * light(pixel.a) / 255); };
        pixel = {mix(pixel.b), mix(pixel.g), mix(pixel.r), 255};
    }
}

Head ReadHead(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG\r\n\x1a\n")) {
        if (!IsWholePng(bytes)) return {IMG_LoadPNG_RW, 0, 0};
        return {IMG_LoadPNG_RW, NumberAt(bytes, 16, 4), NumberAt(bytes, 20, 4)};
    }
    if (bytes.starts_with("\xff\xd8")) return ReadJpegHead(bytes);
    throw ArgumentError("the picture is neither a PNG nor a JPEG file");
}

// Once, because the library's own start isn't made for several threads.
void StartPictureLibrary() {
    [[maybe_unused]] static const int started = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
}

// A file begins with the highest row.
template <class Save>
std::string WritePicture(Picture picture, Save save) {
    StartPictureLibrary();
    auto& [width, height, pixels] = picture;
    for (int y = 0; y < height / 2; ++y) {
        auto row = pixels.begin() + std::ptrdiff_t{y} * width;
        std::swap_ranges(row, row + width, pixels.begin() + std::ptrdiff_t{height - 1 - y} * width);
    }
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4,
                                                             SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    std::string file(pixels.size() * 4 + 65536, '\0');  // More than the worst compression needs.
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> memory(
        SDL_RWFromMem(file.data(), static_cast<int>(file.size())), SDL_RWclose);
    if (!surface || !memory || save(surface.get(), memory.get()) != 0)
        throw Error(std::string("the picture can't be written: ") + SDL_GetError());
    file.resize(static_cast<std::size_t>(SDL_RWtell(memory.get())));
    return file;
}

}  // namespace

Picture ReadPicture(std::string_view fileBytes) {
    StartPictureLibrary();
    auto [read, width, height, ink] = ReadHead(fileBytes);
    if (!width || !height) throw ArgumentError("the picture is damaged");
    if (width > mostPixels || height > mostPixels || width * height > mostPixels)
        throw ArgumentError("the picture is too large: " + std::to_string(width) + " x " +
                            std::to_string(height));

    std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> bytes(
        SDL_RWFromConstMem(fileBytes.data(), static_cast<int>(fileBytes.size())), SDL_RWclose);
    Surface file(read(bytes.get()), SDL_FreeSurface);
    if (!file) throw ArgumentError(std::string("the picture can't be read: ") + IMG_GetError());
    const Surface surface = Spread(*file);
    if (!surface) throw ArgumentError(std::string("the picture can't be read: ") + SDL_GetError());

    Picture picture{surface->w, surface->h, {}};
    auto row = static_cast<std::size_t>(surface->w);
    picture.pixels.resize(row * static_cast<std::size_t>(surface->h));
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(
            &picture.pixels[row * static_cast<std::size_t>(surface->h - 1 - y)],
            static_cast<const char*>(surface->pixels) + static_cast<std::ptrdiff_t>(surface->pitch) * y,
            row * sizeof(Pixel));
    if (ink != Head::Ink::None) MixInks(picture.pixels, ink);
    return picture;
}

std::string PngOf(Picture picture) {
    return WritePicture(std::move(picture),
                        [](SDL_Surface* surface, SDL_RWops* to) { return IMG_SavePNG_RW(surface, to, 0); });
}
std::string JpegOf(Picture picture, int quality) {
    return WritePicture(std::move(picture), [=](SDL_Surface* surface, SDL_RWops* to) {
        return IMG_SaveJPG_RW(surface, to, 0, quality);
    });
}

Ref<Texture> TextureOf(Picture picture) {
    return Asset::Make<Texture>(picture.width, picture.height, std::move(picture.pixels));
}
Picture PictureOf(const Texture& texture) { return {texture.Width(), texture.Height(), texture.Pixels()}; }

void PackPng(const Texture& texture, Delegate<void(const std::string& file)> packed) {
    Worker::Run([picture = PictureOf(texture), packed = std::move(packed)]() mutable {
        std::string file;
        try {
            file = PngOf(std::move(picture));
        } catch (const std::exception& error) {
            Log::Exception(error);
        }
        MainThread::Post([packed = std::move(packed), file = std::move(file)] { packed(file); });
    });
}

}  // namespace Engine
