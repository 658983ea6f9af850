#include "bindings/nodes.h"
#include "bindings/singletons.h"
#include "presentation/effects/pool/effect_delay.h"
#include "presentation/effects/pool/effect_helper.h"
#include "presentation/language/language_items.h"
#include "presentation/scene/cat/cat_rt_container.h"
#include "presentation/scene/cat/change_cloth_control.h"
#include "presentation/scene/cat/change_cloth_roll.h"
#include "presentation/scene/hunting/hunting_map_roll.h"
#include "presentation/scene/hunting/hunting_shop_panel.h"
#include "presentation/scene/layout/flash_information.h"
#include "presentation/scene/timeline/time_line_control.h"
#include "presentation/scene/video/play_video.h"
#include "presentation/sound/audio_mgr.h"
#include "presentation/sound/sound_components.h"

namespace Bindings::Classes {

using namespace Engine;
using Lua::Pick;

namespace {

void BindSounds(const Lua::Module& global, const Lua::Module& davevorizi) {
    using DAvevorizi::AudioMgr;
    BindMonoSingleton<AudioMgr>(davevorizi, "MonoSingleton_DAvevorizi_AudioMgr");
    davevorizi.Class<AudioMgr, DAvevorizi::MonoSingleton<AudioMgr>>("AudioMgr")
        .Method<&AudioMgr::PlaySoundUnique>("PlaySoundUnique")
        .Method<&AudioMgr::PlaySound>("PlaySound", 1.0f, false, 0.0f, false)
        .Method<&AudioMgr::SetSoundSpeed>("SetSoundSpeed")
        .Method<&AudioMgr::StopSound>("StopSound")
        .Method<&AudioMgr::StopSoundGroup>("StopSoundGroup")
        .Method<&AudioMgr::StopAllSound>("StopAllSound")
        .Method<&AudioMgr::PauseSound>("PauseSound")
        .Method<&AudioMgr::ResumeSound>("ResumeSound")
        .Method<&AudioMgr::AddSoundAgent>("AddSoundAgent")
        .Method<&AudioMgr::RemoveSoundAgent>("RemoveSoundAgent")
        .Method<&AudioMgr::AddSoundGroup>("AddSoundGroup")
        .Method<&AudioMgr::HasSoundGroup>("HasSoundGroup")
        .Method<&AudioMgr::ChangeVolumeAll>("ChangeVolumeAll")
        .Method<&AudioMgr::ChangeVolume>("ChangeVolume")
        .Method<&AudioMgr::MuteAll>("MuteAll")
        .Method<&AudioMgr::Mute>("Mute")
        .Method<&AudioMgr::SetSoundAgentRate>("SetSoundAgentRate", "");
    davevorizi.Class<DAvevorizi::SoundAgent, Component>("SoundAgent");
    global.Class<GameObject3DSound, Component>("GameObject3DSound")
        .Method<&GameObject3DSound::Stop>("Stop")
        .Method<&GameObject3DSound::Play>("Play")
        .ReadOnly<&GameObject3DSound::SoundGroup>("SoundGroup")
        .Variable<&GameObject3DSound::path>("path")
        .Variable<&GameObject3DSound::soundName>("soundName")
        .Variable<&GameObject3DSound::curve>("curve");
}

void BindCat(const Lua::Module& global) {
    using Control = ChangeClothControl;
    using Object = const Control::Object&;
    global.Class<Control, Component>("ChangeClothControl")
        .Method<&Control::Init>("Init")
        .Method<&Control::ShowOrHideChangeClothObj>("ShowOrHideChangeClothObj")
        .Method<&Control::Destroy>("Destroy")
        .Method<Pick<Control::Material(int, Object, Object)>(&Control::AddClothes),
                Pick<void(Object, Object)>(&Control::AddClothes)>("AddClothes")
        .Method<Pick<void(int)>(&Control::PopClothes), Pick<void(Object)>(&Control::PopClothes)>("PopClothes")
        .Method<&Control::GetMaterialByType>("GetMaterialByType")
        .Method<&Control::SceneAddClothes>("SceneAddClothes")
        .Method<&Control::ScenePopClothes>("ScenePopClothes")
        .Method<&Control::SetFloat>("SetFloat")
        .Method<&Control::SetColor>("SetColor")
        .Method<&Control::HexToColor>("HexToColor");
    global.Class<ChangeClothRoll, Component>("ChangeClothRoll")
        .Method<&ChangeClothRoll::OnStart>("Start")
        .Method<[](ChangeClothRoll& roll, int type, Vector2 delta) {
            roll.OnTouch(static_cast<TouchEventType>(type), delta);
        }>("OnTouch")
        .Method<&ChangeClothRoll::SetCatObj>("SetCatObj")
        .Method<&ChangeClothRoll::LeftPress>("LeftPress")
        .Method<&ChangeClothRoll::LeftPressUp>("LeftPressUp")
        .Method<&ChangeClothRoll::RightPress>("RightPress")
        .Method<&ChangeClothRoll::RightPressUp>("RightPressUp");
    global.Class<CatRTContainer, Component>("CatRTContainer");
}

void BindHunting(const Lua::Module& global) {
    global.Class<HuntingShopPanel, Component>("HuntingShopPanel")
        .Method<&HuntingShopPanel::ReFlashUI>("ReFlashUI")
        .Method<&HuntingShopPanel::ReFlashUIAnimation>("ReFlashUIAnimation");
    auto map = global.Class<HuntingMapRoll, Component>("HuntingMapRoll");
    map.Method<&HuntingMapRoll::StartOrStopRoll>("StartOrStopRoll")
        .Method<&HuntingMapRoll::ChangeRollSpeed>("ChangeRollSpeed");
    AddNode<&HuntingMapRoll::StartPoint>(map, "StartPoint");
    AddNode<&HuntingMapRoll::EndPoint>(map, "EndPoint");
    AddNode<&HuntingMapRoll::MapYuanOne>(map, "MapYuanOne");
    AddNode<&HuntingMapRoll::MapYuanTwo>(map, "MapYuanTwo");
    AddNode<&HuntingMapRoll::MapZhongOne>(map, "MapZhongOne");
    AddNode<&HuntingMapRoll::MapZhongTwo>(map, "MapZhongTwo");
    AddNode<&HuntingMapRoll::MapJinOne>(map, "MapJinOne");
    AddNode<&HuntingMapRoll::MapJinTwo>(map, "MapJinTwo");
}

void BindTimeLine(const Lua::Module& global) {
    using Control = TimeLineControl;
    global.Class<Control, Component>("TimeLineControl")
        .Method<&Control::InitTimeLine>("InitTimeLine")
        .Method<&Control::DestroyTimeLine>("DestroyTimeLine")
        .Method<&Control::OnGraphStart>("OnGraphStart")
        .Method<&Control::OnGraphStop>("OnGraphStop")
        .Method<&Control::OnBehaviourPlay>("OnBehaviourPlay")
        .Method<&Control::OnBehaviourPause>("OnBehaviourPause")
        .Method<&Control::PrepareFrame>("PrepareFrame")
        .Method<&Control::CreateObject>("CreateObject")
        .Method<&Control::GetObject>("GetObject")
        .Method<&Control::GetObjectExceptKey>("GetObjectExceptKey")
        .Method<&Control::ChangeTimelineAsset>("ChangeTimelineAsset")
        .Method<&Control::CleanTimelineAsset>("CleanTimelineAsset")
        .Method<&Control::OnPlay>("OnPlay")
        .Method<&Control::OnPause>("OnPause")
        .Variable<&Control::OnStartCallBack>("OnStartCallBack")
        .Variable<&Control::OnStopCallBack>("OnStopCallBack")
        .Variable<&Control::OnBehaviourPlayCallBack>("OnBehaviourPlayCallBack")
        .Variable<&Control::OnBehaviourPauseCallBack>("OnBehaviourPauseCallBack")
        .Variable<&Control::OnPrepareFrameCallBack>("OnPrepareFrameCallBack");
}

}  // namespace

void presentation(const Lua::Module& global) {
    const Lua::Module davevorizi(global, "DAvevorizi"), vudurAdari(global, "VudurAdari");
    BindSounds(global, davevorizi);
    BindCat(global);
    BindHunting(global);
    BindTimeLine(global);

    using namespace DAvevorizi;
    davevorizi.Class<LanguageGameObjectItem, LanguageItemBase>("LanguageGameObjectItem")
        .Method<&LanguageGameObjectItem::GetCurLanguageGO>("GetCurLanguageGO");
    davevorizi.Class<EffectHelper, Component>("EffectHelper")
        .Method<&EffectHelper::CreateEffect>("CreateEffect")
        .Method<&EffectHelper::DestroyEffect>("DestroyEffect");
    using VudurAdari::EffectDelay;
    vudurAdari.Class<EffectDelay, Component>("EffectDelay")
        .Method<&EffectDelay::PlayEffect>("PlayEffect")
        .Method<&EffectDelay::StopEffect>("StopEffect")
        .Method<&EffectDelay::IsFinished>("IsFinished")
        .Variable<&EffectDelay::delay>("delay");
    global.Class<FlashInformation, Component>("FlashInformation")
        .Method<&FlashInformation::FlashTip>("FlashTip")
        .Variable<&FlashInformation::thisRectTrans>("thisRectTrans")
        .Variable<&FlashInformation::oImageTrans>("oImageTrans");
    global.Class<PlayVideo, Component>("PlayVideo")
        .Variable<&PlayVideo::onPlayFinish>("onPlayFinish")
        .Variable<&PlayVideo::onFadeOutFinish>("onFadeOutFinish");
}

}  // namespace Bindings::Classes
