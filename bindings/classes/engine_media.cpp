#include "bindings/modules.h"
#include "engine/assets/resources.h"
#include "engine/assets/text_asset.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"

namespace Bindings::Classes {

using namespace Engine;

void engine_media(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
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
        .Method<[](Template& from, std::optional<SceneObject*> parent) -> SceneObject& {
            return from.Root().Clone(Existing(parent));
        }>("Clone", nullptr);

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

}  // namespace Bindings::Classes
