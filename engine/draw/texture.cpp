/*
 * Keeps a picture's pixels in memory and tracks which rows the graphics device has yet to learn.
 * Changes end in Changed, which gives a new revision and marks all rows; EditRows then narrows the
 * mark. Reading goes through Pixels, which first fetches a picture that exists only on the device.
 * A sprite needs its texture before ShowAll can take the area from it.
 */
#include "engine/draw/texture.h"

#include <algorithm>
#include <atomic>
#include <memory>

#include "engine/draw/device_texture.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/pixel_math.h"
#include "engine/scene/asset_json.h"

namespace Engine {
namespace {

// Far beyond any picture of a game, and small enough that its bytes fit into memory.
constexpr int largestSide = 16384;

}  // namespace

// The constructor it delegates to checks the sides first, so a refused size never gets as far as
// taking memory.
Texture::Texture(int width, int height) : Texture(width, height, Storage::Memory) {
    pixels_.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
}

Texture::Texture(int width, int height, std::vector<Pixel> pixels) : Texture(width, height, Storage::Memory) {
    SetPixels(std::move(pixels));
}

Texture::Texture(int width, int height, Storage storage)
    : width_(width), height_(height), onlyOnDevice_(storage == Storage::Device) {
    if (width <= 0 || height <= 0 || width > largestSide || height > largestSide)
        throw ArgumentError("a texture can't be " + std::to_string(width) + " x " + std::to_string(height));
    Changed();
}

// Stands here because the unique_ptr to DeviceTexture needs the complete type, which the header
// only declares.
Texture::~Texture() = default;

Ref<Texture> Texture::Decode(std::string_view fileBytes) { return TextureOf(ReadPicture(fileBytes)); }

std::string Texture::EncodePng() const { return PngOf(PictureOf(*this)); }
std::string Texture::EncodeJpeg(int quality) const { return JpegOf(PictureOf(*this), quality); }

const std::vector<Pixel>& Texture::Pixels() const {
    // Fetches once. From then on the copy in memory counts, until a derived class says otherwise.
    if (onlyOnDevice_) {
        Fetch(pixels_);
        onlyOnDevice_ = false;
    }
    return pixels_;
}

Pixel Texture::At(int x, int y) const {
    x = std::clamp(x, 0, width_ - 1);
    y = std::clamp(y, 0, height_ - 1);
    return Pixels()[static_cast<std::size_t>(y) * static_cast<std::size_t>(width_) +
                    static_cast<std::size_t>(x)];
}

void Texture::Set(int x, int y, Pixel pixel) {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return;
    // EditRows returns the pixels of the whole texture, not of the row, so the index counts from
    // row 0.
    EditRows(
        y, 1)[static_cast<std::size_t>(y) * static_cast<std::size_t>(width_) + static_cast<std::size_t>(x)] =
        pixel;
}

void Texture::SetPixels(std::vector<Pixel> pixels) {
    std::size_t expected = static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_);
    // Checked before anything changes, so a texture that refuses the pixels keeps its old ones.
    if (pixels.size() != expected)
        throw ArgumentError("expected " + std::to_string(expected) + " pixels, not " +
                            std::to_string(pixels.size()));
    pixels_ = std::move(pixels);
    // Without this the next call of Pixels would fetch the device's picture over the new pixels.
    onlyOnDevice_ = false;
    Changed();
}

std::vector<Pixel>& Texture::Edit() { return EditRows(0, height_); }

std::vector<Pixel>& Texture::EditRows(int first, int count) {
    Pixels();
    // One range has to cover all pending rows. With 2 up to 4 pending, an edit of row 10 makes it
    // 2 up to 11, rows between included. It is worked out before Changed, which marks the whole
    // height.
    bool othersToo = firstChanged_ < endChanged_;
    int from = othersToo ? std::min(firstChanged_, first) : first;
    int end = othersToo ? std::max(endChanged_, first + count) : first + count;
    Changed();
    firstChanged_ = from;
    endChanged_ = end;
    return pixels_;
}

std::size_t Texture::DataSize() const {
    std::size_t here = pixels_.size() * sizeof(Pixel);
    if (!onDevice_) return here;  // Nobody has seen it yet.
    return here + static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_) * sizeof(Pixel);
}

void Texture::Changed() {
    // One counter for all textures, atomic so that two threads can't draw the same number. The
    // first revision is 1.
    static std::atomic<std::uint64_t> last = 0;
    revision_ = ++last;
    firstChanged_ = 0;
    endChanged_ = height_;
}

Ref<Sprite> Sprite::Of(Texture& texture) {
    auto sprite = Make<Sprite>();
    sprite->texture = texture;
    sprite->ShowAll();
    return sprite;
}

Ref<Sprite> Sprite::Read(std::string_view json, const std::string& name, const AssetFinder& assets) {
    auto sprite = ReadAssetJson<Sprite>(json, name, assets);
    // Comes before ShowAll, which reads the texture's size. The sprite already exists here, so it
    // is unloaded before the error leaves.
    if (!sprite->texture) {
        sprite->Unload();
        throw ArgumentError(name + ": texture: missing");
    }
    // An area of all zeros in the file counts as none, too.
    if (sprite->area == Rect{}) sprite->ShowAll();
    return sprite;
}

void Sprite::ShowAll() {
    area = {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
}

}  // namespace Engine
