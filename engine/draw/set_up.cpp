/*
 * Registers the drawing components and the readers that turn an asset's bytes into a texture,
 * sprite, font, shader, material or render texture. The lambdas bring readers with other
 * parameters into the form that the registry calls.
 */
#include "engine/assets/asset_kinds.h"
#include "engine/draw/camera.h"
#include "engine/draw/font.h"
#include "engine/draw/material_step.h"
#include "engine/draw/particle_system.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/skinned_renderer.h"

using namespace Engine;

namespace SetUp {

void engine_draw() {
    ComponentClass::Register<Camera, MaterialStep, ParticleSystem, SkinnedRenderer, SpriteRenderer>();
    AssetKinds::Register("Texture", [](std::string_view bytes, const std::string&, const AssetFinder&) {
        return Ref<Asset>(Texture::Decode(bytes));
    });
    // Textures can also be read in two steps: the bytes are unpacked at once, and the returned
    // function makes the texture later. Copies of that function share one picture, which is moved
    // out, so it may run only once.
    AssetKinds::RegisterUnpacking("Texture", [](std::string_view bytes) -> FinishAsset {
        auto picture = std::make_shared<Picture>(ReadPicture(bytes));
        return [picture] { return Ref<Asset>(TextureOf(std::move(*picture))); };
    });
    AssetKinds::Register("Sprite",
                         [](std::string_view bytes, const std::string& name, const AssetFinder& others) {
                             return Ref<Asset>(Sprite::Read(bytes, name, others));
                         });
    AssetKinds::Register("Font", [](std::string_view bytes, const std::string&, const AssetFinder&) {
        return Ref<Asset>(Font::Decode(bytes));
    });
    AssetKinds::Register("Shader", &Shader::Read);
    AssetKinds::Register("Material", &Material::Read);
    AssetKinds::Register("RenderTexture", &RenderTexture::Read);
}

}  // namespace SetUp
