#include "bindings/modules.h"
#include "engine/scene/animator.h"
#include "engine/scene/clip_player.h"
#include "engine/scene/nav_agent.h"
#include "engine/scene/tween.h"

namespace Bindings::Classes {

using namespace Engine;

void engine_movement(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    engine.Class<AnimationClip, Asset>("AnimationClip")
        .Variable<&AnimationClip::loop>("loop")
        .Variable<&AnimationClip::Length>("Length");
    engine.Class<ClipPlayer, Component>("ClipPlayer")
        .Method<&ClipPlayer::AddClip>("AddClip")
        .Method<&ClipPlayer::Play>("Play")
        .Method<static_cast<void (ClipPlayer::*)()>(&ClipPlayer::Stop),
                static_cast<void (ClipPlayer::*)(const std::string&)>(&ClipPlayer::Stop)>("Stop")
        .Method<&ClipPlayer::IsPlaying>("IsPlaying");

    engine.Class<AnimatorStateInfo>("AnimatorStateInfo")
        .ReadOnly<&AnimatorStateInfo::name>("name")
        .ReadOnly<&AnimatorStateInfo::hash>("hash")
        .ReadOnly<&AnimatorStateInfo::normalizedTime>("normalizedTime");
    engine.Class<AnimatorController, Asset>("AnimatorController")
        .Variable<&AnimatorController::Clips>("Clips");
    engine.Class<Animator, Component>("Animator")
        .Method<&Animator::Hash>("Hash")
        .Variable<&Animator::speed>("speed")
        .Variable<&Animator::Controller, &Animator::SetController>("Controller")
        .Variable<&Animator::CurrentState>("CurrentState")
        .Variable<&Animator::NextState>("NextState")
        .Method<&Animator::Play>("Play")
        .Method<&Animator::CrossFade>("CrossFade", nullptr)
        .Method<&Animator::Parameter>("Parameter")
        .Method<&Animator::SetParameter>("SetParameter")
        .Method<&Animator::Rebind>("Rebind");

    engine.Class<NavAgent, Component>("NavAgent")
        .Variable<&NavAgent::speed>("speed")
        .Method<&NavAgent::SetDestination>("SetDestination")
        .Method<&NavAgent::Stop>("Stop")
        .Variable<&NavAgent::Arrived>("Arrived")
        .Variable<&NavAgent::Velocity>("Velocity");

    engine.Class<Tween>("Tween")
        .Method<&Tween::FromTo<float>>("Number")
        .Method<&Tween::FromTo<Vector2>>("Vector2")
        .Method<&Tween::FromTo<Vector3>>("Vector3")
        .Method<&Tween::FromTo<Color>>("Color")
        .Variable<&Tween::ease>("ease")
        .Variable<&Tween::delay>("delay")
        .Variable<&Tween::loops>("loops")
        .Variable<&Tween::loopKind>("loopKind")
        .Event<&Tween::updated>("updated")
        .Event<&Tween::completed>("completed")
        .Method<[](Tween& tween, std::optional<Object*> owner) { tween.Play(Existing(owner)); }>("Play", nullptr)
        .Method<&Tween::Stop>("Stop")
        .Variable<&Tween::Running>("Running")
        .Variable<&Tween::Length>("Length")
        .Method<&Tween::Done>("Done");
    engine.Class<Sequence, Tween>("Sequence")
        .New()
        .Method<&Sequence::Append>("Append")
        .Method<&Sequence::Join>("Join")
        .Method<&Sequence::AppendInterval>("AppendInterval")
        .Method<&Sequence::AppendCallback>("AppendCallback");
    engine.Enum<Ease>("Ease");
    engine.Enum<LoopKind>("LoopKind");
}

}  // namespace Bindings::Classes
