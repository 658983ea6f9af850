#include "bindings/modules.h"
#include "engine/draw/particle_system.h"
#include "engine/draw/skinned_renderer.h"
#include "engine/film/video_player.h"
#include "engine/scene/timeline_director.h"

namespace Bindings::Classes {

using namespace Engine;

// What scenes of the engine play.
void engine_shows(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    engine.Class<Curve>("Curve")
        .New()
        .Method<&Curve::Line>("Line")
        .Method<&Curve::At>("At")
        .Variable<&Curve::Length>("Length")
        .Variable<&Curve::keys>("keys");

    engine.Class<VideoClip, Asset>("VideoClip")
        .Variable<&VideoClip::Width>("Width")
        .Variable<&VideoClip::Height>("Height")
        .Variable<&VideoClip::Length>("Length");
    engine.Class<VideoPlayer, Component>("VideoPlayer")
        .Variable<&VideoPlayer::clip>("clip")
        .Variable<&VideoPlayer::address>("address")
        .Variable<&VideoPlayer::sound>("sound")
        .Variable<&VideoPlayer::loop>("loop")
        .Event<&VideoPlayer::prepared>("prepared")
        .Event<&VideoPlayer::ended>("ended")
        .Event<&VideoPlayer::failed>("failed")
        .Method<&VideoPlayer::Play>("Play")
        .Method<&VideoPlayer::Pause>("Pause")
        .Method<&VideoPlayer::Stop>("Stop")
        .Variable<&VideoPlayer::IsPlaying>("IsPlaying")
        .Variable<&VideoPlayer::Time>("Time")
        .Variable<&VideoPlayer::Texture>("Texture");

    engine.Class<Playable>("Playable")
        .ReadOnly<&Playable::name>("name")
        .ReadOnly<&Playable::length>("length")
        .ReadOnly<&Playable::time>("time")
        .ReadOnly<&Playable::director>("director");
    engine.Class<FrameInfo>("FrameInfo").ReadOnly<&FrameInfo::frame>("frame").ReadOnly<&FrameInfo::step>("step");
    engine.Class<TimelineAsset, Asset>("TimelineAsset").Variable<&TimelineAsset::Length>("Length");
    engine.Class<TimelineDirector, Component>("TimelineDirector")
        .Variable<&TimelineDirector::Asset, &TimelineDirector::SetAsset>("Asset")
        .Variable<&TimelineDirector::initialTime>("initialTime")
        .Method<&TimelineDirector::Play>("Play")
        .Method<&TimelineDirector::Pause>("Pause")
        .Method<&TimelineDirector::Stop>("Stop")
        .Variable<&TimelineDirector::IsPlaying>("IsPlaying")
        .Variable<&TimelineDirector::Time>("Time");

    engine.Class<ParticleSystem, Renderer>("ParticleSystem")
        .Method<&ParticleSystem::Play>("Play")
        .Method<&ParticleSystem::Stop>("Stop")
        .Variable<&ParticleSystem::IsPlaying>("IsPlaying")
        .Variable<&ParticleSystem::Count>("Count");
    engine.Class<SkinnedRenderer, SpriteRenderer>("SkinnedRenderer")
        .Variable<&SkinnedRenderer::bones>("bones");
}

}  // namespace Bindings::Classes
