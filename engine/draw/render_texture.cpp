/*
 * Makes textures to draw into and keeps a pool of temporary ones for pictures to share. Temporary
 * hands out a free entry that fits or adds a new one, Release frees one early, and ReleaseAll,
 * which counts as the end of a picture, frees them all and unloads those that nobody asked for in
 * a long while.
 */
#include "engine/draw/render_texture.h"

#include <algorithm>

#include "engine/draw/device_texture.h"
#include "engine/scene/asset_json.h"

namespace Engine {
namespace {

struct TemporaryTexture {
    Ref<RenderTexture> texture;
    bool used = true;
    int idle = 0;  // For how many pictures nobody has asked for it.
};
std::vector<TemporaryTexture> temporaries;

constexpr int longestIdle = 60;

struct RenderTextureFile : Asset {
    int width = 256, height = 256;
    void Fields(auto& io) {
        io("width", width);
        io("height", height);
    }
};

}  // namespace

RenderTexture::RenderTexture(int width, int height, Format format)
    : Texture(width, height, Storage::Device), format_(format) {}

Ref<RenderTexture> RenderTexture::Read(std::string_view json, const std::string& name,
                                       const AssetFinder& assets) {
    auto file = ReadAssetJson<RenderTextureFile>(json, name, assets);
    auto texture = Make<RenderTexture>(file->width, file->height);
    file->Unload();
    return texture;
}

Ref<RenderTexture> RenderTexture::Temporary(int width, int height, Format format) {
    for (auto& [texture, used, idle] : temporaries) {
        // Size and format must match exactly. Entries in use are passed over, so two requests in
        // one picture get different textures unless the first was released in between.
        bool fits =
            texture && texture->Width() == width && texture->Height() == height && texture->format_ == format;
        if (used || !fits) continue;
        used = true;
        idle = 0;
        return texture;
    }
    return temporaries.emplace_back(Make<RenderTexture>(width, height, format)).texture;
}

void RenderTexture::Release(const Ref<RenderTexture>& temporary) {
    auto found = std::ranges::find(temporaries, temporary, &TemporaryTexture::texture);
    if (found != temporaries.end()) found->used = false;
}

void RenderTexture::ReleaseAll() {
    for (TemporaryTexture& temporary : temporaries) {
        temporary.used = false;
        // Temporary sets the count back to 0, so a texture goes at the 61st call in a row without
        // a request for it.
        if (++temporary.idle > longestIdle && temporary.texture) temporary.texture->Unload();
    }
    std::erase_if(temporaries, [](const TemporaryTexture& temporary) { return !temporary.texture; });
}

void RenderTexture::Fetch(std::vector<Pixel>& pixels) const { DeviceTexture::Read(*this, pixels); }

}  // namespace Engine
