/*
 * Publishes the drawing side of the engine to Lua: textures, sprites, shaders, materials,
 * renderers, command lists and cameras. Assets get a New made of a lambda, as they are created
 * through the engine's own makers, while a CommandList is built directly. A script can make a
 * list, fill it with commands and hand it to a camera. Base classes are bound ahead of the classes
 * that name them, as Texture before RenderTexture and Renderer before SpriteRenderer.
 */
#include "bindings/modules.h"
#include "engine/draw/camera.h"
#include "engine/draw/font.h"
#include "engine/draw/material_step.h"
#include "engine/draw/screen_picture.h"
#include "engine/draw/sprite_renderer.h"

namespace Bindings::Classes {

using namespace Engine;

void engine_drawing(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    // New goes through Asset::Make and not the constructor binding that CommandList uses.
    // EncodeJpeg gets 90 when a script gives no second value.
    engine.Class<Texture, Asset>("Texture")
        .Method<[](int width, int height) { return Asset::Make<Texture>(width, height); }>("New")
        .Method<&Texture::Decode>("Decode")
        .Variable<&Texture::Width>("Width")
        .Variable<&Texture::Height>("Height")
        .Method<&Texture::EncodePng>("EncodePng")
        .Method<&Texture::EncodeJpeg>("EncodeJpeg", 90);
    engine.Class<Sprite, Asset>("Sprite")
        .Method<&Sprite::Of>("Of")
        .Variable<&Sprite::texture>("texture")
        .Variable<&Sprite::area>("area")
        .Variable<&Sprite::pivot>("pivot")
        .Variable<&Sprite::pixelsPerUnit>("pixelsPerUnit");
    engine.Library("ScreenPicture").Method<&ScreenPicture::TakeLater>("TakeLater");
    // Has a New of its own, so that it makes a RenderTexture and not the plain Texture that its
    // base's New returns.
    engine.Class<RenderTexture, Texture>("RenderTexture")
        .Method<[](int width, int height) { return Asset::Make<RenderTexture>(width, height); }>("New");

    engine.Class<Shader, Asset>("Shader")
        .Method<&Shader::Find>("Find")
        .Variable<&Shader::Supported>("Supported")
        .Variable<&Shader::Time>("Time")
        .Variable<&Shader::Global>("Global");
    // New takes either a shader, for a fresh material, or another material, for a copy of it.
    // Shader and MainTexture have setters, so assigning them runs SetShader and SetMainTexture.
    engine.Class<Material, Asset>("Material")
        .Method<[](Shader& shader) { return Material::Of(shader); }, [](Material& other) { return other.Copy(); }>("New")
        .Variable<&Material::opaque>("opaque")
        .Variable<&Material::Shader, &Material::SetShader>("Shader")
        .Variable<&Material::MainTexture, &Material::SetMainTexture>("MainTexture")
        .Method<&Material::Has>("Has")
        .Method<&Material::Float>("Float")
        .Method<&Material::SetFloat>("SetFloat")
        .Method<&Material::Int>("Int")
        .Method<&Material::SetInt>("SetInt")
        .Method<&Material::Color>("Color")
        .Method<&Material::SetColor>("SetColor")
        .Method<&Material::Vector>("Vector")
        .Method<&Material::SetVector>("SetVector")
        .Method<&Material::SetVectorArray>("SetVectorArray")
        .Method<&Material::SetFloatArray>("SetFloatArray")
        .Method<&Material::Texture>("Texture")
        .Method<&Material::SetTexture>("SetTexture")
        .Method<&Material::Keyword>("Keyword")
        .Method<&Material::SetKeyword>("SetKeyword");

    // Material and SharedMaterial are read by different functions but share the setter
    // SetMaterial, so assigning one or the other does the same and the choice matters only when
    // reading.
    engine.Class<Renderer, Component>("Renderer")
        .Variable<&Renderer::Material, &Renderer::SetMaterial>("Material")
        .Variable<&Renderer::SharedMaterial, &Renderer::SetMaterial>("SharedMaterial")
        .Variable<&Renderer::sortingLayerName>("sortingLayerName")
        .Variable<&Renderer::sortingOrder>("sortingOrder");
    engine.Class<SpriteRenderer, Renderer>("SpriteRenderer")
        .Variable<&SpriteRenderer::sprite>("sprite")
        .Variable<&SpriteRenderer::color>("color")
        .Variable<&SpriteRenderer::flipX>("flipX")
        .Variable<&SpriteRenderer::flipY>("flipY");
    engine.Class<Font, Asset>("Font").Method<&Font::Default>("Default");

    engine.Class<CommandList>("CommandList")
        .New()
        .Method<&CommandList::Clear>("Clear")
        .Method<[](CommandList& list, const std::string& name, int width, int height) {
            // The result of GetTemporary is dropped, since a script refers to the temporary target
            // by its name: the same string goes to SetTarget, whose other form takes a
            // RenderTexture, and to ReleaseTemporary.
            list.GetTemporary(name, width, height);
        }>("GetTemporary")
        .Method<&CommandList::ReleaseTemporary>("ReleaseTemporary")
        .Method<Lua::Pick<void(const std::string&)>(&CommandList::SetTarget),
                Lua::Pick<void(const Ref<RenderTexture>&)>(&CommandList::SetTarget)>("SetTarget")
        .Method<&CommandList::SetCameraTarget>("SetCameraTarget")
        .Method<&CommandList::ClearTarget>("ClearTarget")
        .Method<&CommandList::SetGlobalTexture>("SetGlobalTexture")
        .Method<&CommandList::DrawRenderer>("DrawRenderer", 0);
    engine.Class<Camera, Component>("Camera")
        .Method<&Camera::Main>("Main")
        .Variable<&Camera::orthographic>("orthographic")
        .Variable<&Camera::orthographicSize>("orthographicSize")
        .Variable<&Camera::fieldOfView>("fieldOfView")
        .Variable<&Camera::depth>("depth")
        .Variable<&Camera::background>("background")
        .Variable<&Camera::target>("target")
        .Method<&Camera::WorldToScreen>("WorldToScreen")
        .Method<&Camera::ScreenToWorld>("ScreenToWorld")
        .Method<[](Camera& camera, std::shared_ptr<CommandList> commands) {
            // Scripts can't choose the point at which their commands run; it is fixed to AfterAll.
            // The list is a shared pointer taken by value and moved on, so ownership is shared
            // with the script, and a list changed after this call is the same object that was
            // handed over.
            camera.AddCommandList(CameraPoint::AfterAll, std::move(commands));
        }>("AddCommandList")
        .Method<&Camera::RemoveCommandLists>("RemoveCommandLists")
        .Method<&Camera::Render>("Render");
    // The step's material is its one member here; the rest of its use from Lua comes from
    // Component.
    engine.Class<MaterialStep, Component>("MaterialStep").Variable<&MaterialStep::material>("material");
}

}  // namespace Bindings::Classes
