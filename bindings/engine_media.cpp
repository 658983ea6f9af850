#include "bindings/modules.h"
#include "engine/assets/resources.h"
#include "engine/assets/text_asset.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/draw/camera.h"
#include "engine/draw/font.h"
#include "engine/draw/sprite_renderer.h"

namespace Bindings {

using namespace Engine;

void BindMedia(const Lua::Module& engine) {
    engine.Class<Asset, Object>("Asset")
        .Variable<&Asset::name>("name")
        .Method<&Asset::Unload>("Unload")
        .Method<[] { return static_cast<int>(Asset::ReleaseUnreferenced()); }>("ReleaseUnreferenced");
    engine.Library("Resources").Method<[](const std::string& path) {
        return Resources::Find(path, WantedClass::Of<Asset>());
    }>("Load");
    engine.Class<TextAsset, Asset>("TextAsset")
        .Variable<&TextAsset::Text>("Text")
        .Variable<&TextAsset::Bytes>("Bytes");
    engine.Class<Template, Asset>("Template")
        .Method<[](Template& from, SceneObject* parent) -> SceneObject& { return from.Root().Clone(parent); }>(
            "Clone", nullptr);

    engine.Class<Rect>("Rect")
        .New<void(), void(float, float, float, float)>()
        .Variable<&Rect::x>("x")
        .Variable<&Rect::y>("y")
        .Variable<&Rect::width>("width")
        .Variable<&Rect::height>("height")
        .Variable<&Rect::Right>("Right")
        .Variable<&Rect::Top>("Top")
        .Variable<&Rect::Center>("Center")
        .Method<&Rect::Contains>("Contains")
        .Method<&Rect::Overlaps>("Overlaps");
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
    engine.Class<SpriteRenderer, Component>("SpriteRenderer")
        .Variable<&SpriteRenderer::sprite>("sprite")
        .Variable<&SpriteRenderer::color>("color")
        .Variable<&SpriteRenderer::flipX>("flipX")
        .Variable<&SpriteRenderer::flipY>("flipY")
        .Variable<&SpriteRenderer::sortingLayerName>("sortingLayerName")
        .Variable<&SpriteRenderer::sortingOrder>("sortingOrder");
    engine.Class<Font, Asset>("Font").Method<&Font::Default>("Default");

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
        .Method<&Camera::Render>("Render");

    engine.Class<AudioClip, Asset>("AudioClip")
        .Variable<&AudioClip::Length>("Length")
        .Variable<&AudioClip::Channels>("Channels")
        .Variable<&AudioClip::Frequency>("Frequency");
    engine.Class<AudioSource, Component>("AudioSource")
        .Variable<&AudioSource::clip>("clip")
        .Variable<&AudioSource::mute>("mute")
        .Variable<&AudioSource::loop>("loop")
        .Variable<&AudioSource::volume>("volume")
        .Variable<&AudioSource::pitch>("pitch")
        .Variable<&AudioSource::IsPlaying>("IsPlaying")
        .Variable<&AudioSource::Time, &AudioSource::SetTime>("Time")
        .Method<&AudioSource::Play>("Play")
        .Method<&AudioSource::Stop>("Stop")
        .Method<&AudioSource::Pause>("Pause")
        .Method<&AudioSource::Resume>("Resume");
    engine.Class<AudioListener, Component>("AudioListener");
}

}  // namespace Bindings
