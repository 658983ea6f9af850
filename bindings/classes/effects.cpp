/*
 * Publishes visual effects, tutorial masks and special cameras to Lua. The entry point effects
 * hands out the work to one function per group; the scarf goes into a module named VudurAdari, the
 * masks into Guide, and the rest straight into the global one. Lambdas adapt what Lua can't pass
 * as it is, such as enums, which travel as plain numbers, and a click without an event. The script
 * names are kept letter for letter, odd spellings included, since scripts look members up by them.
 */
#include "bindings/modules.h"
#include "bindings/nodes.h"
#include "presentation/effects/ambilight_helper.h"
#include "presentation/effects/big_block_scarf_effect.h"
#include "presentation/effects/color_shader.h"
#include "presentation/effects/dark_night.h"
#include "presentation/effects/grey_camera_before_login.h"
#include "presentation/effects/grey_screen.h"
#include "presentation/effects/guide/circle_area_guide_mask.h"
#include "presentation/effects/guide/guide_ui_event_trigger.h"
#include "presentation/effects/guide/multi_rect_area_guide_mask.h"
#include "presentation/effects/guide/rect_area_guide_mask.h"
#include "presentation/effects/highlight_component.h"
#include "presentation/effects/hua_paint.h"
#include "presentation/effects/pro_shadow.h"
#include "presentation/scene/cameras/open_ar_camera.h"
#include "presentation/scene/cameras/roll_camera.h"
#include "presentation/scene/cameras/roll_camera_manager.h"

namespace Bindings::Classes {

using namespace Engine;

namespace {

void BindCameraEffects(const Lua::Module& global) {
    global.Class<GreyScreen, Component>("GreyScreen")
        .Method<&GreyScreen::SetGreyAmount>("SetGreyAmount")
        .Variable<&GreyScreen::curShader>("curShader")
        .Variable<&GreyScreen::greyScaleAmount>("greyScaleAmount")
        .ReadOnly<&GreyScreen::Material>("material");
    // Scripts know OnCreated as Awake, so the string and the C++ name differ here on purpose;
    // renaming one to match the other would break the scripts that call it.
    global.Class<GreyCameraBeforeLogin, Component>("GreyCameraBeforeLogin")
        .Method<&GreyCameraBeforeLogin::OnCreated>("Awake")
        .Variable<&GreyCameraBeforeLogin::IsReverWhenDestory>("IsReverWhenDestory");
    // Scripts pass a Transform, but SetCharacterTrans takes what OwnerOf makes of it, hence the
    // lambda.
    global.Class<DarkNight, Component>("DarkNight")
        .Method<[](DarkNight& night, Transform* character) { night.SetCharacterTrans(OwnerOf(character)); }>(
            "SetCharacterTrans")
        .Method<&DarkNight::SetPosition>("SetPosition")
        .Method<&DarkNight::SetPositionState>("SetPositionState")
        .Variable<&DarkNight::color>("color")
        .Variable<&DarkNight::size>("size")
        .Variable<&DarkNight::posX>("posX")
        .Variable<&DarkNight::posY>("posY")
        .Variable<&DarkNight::fade>("fade")
        .Variable<&DarkNight::shape>("shape")
        .ReadOnly<&DarkNight::Mat>("Mat");
    global.Class<ProShadow, Component>("ProShadow")
        .Method<&ProShadow::AddMeshRender>("AddMeshRender")
        .Method<&ProShadow::PopMeshRender>("PopMeshRender")
        .Variable<&ProShadow::proRenderers>("proRenderers")
        .Variable<&ProShadow::recRenderers>("recRenderers")
        .Variable<&ProShadow::orthographicSize>("orthographicSize")
        .Variable<&ProShadow::nearClipPlane>("nearClipPlane")
        .Variable<&ProShadow::farClipPlane>("farClipPlane")
        .Variable<&ProShadow::intensity>("intensity")
        .Variable<&ProShadow::blurSpread>("blurSpread");
}

void BindMaterialEffects(const Lua::Module& global) {
    global.Class<ColorShader, Component>("ColorShader").Method<&ColorShader::StartPaintting>("StartPaintting");
    global.Class<HighlightComponent, Component>("HighlightComponent")
        .Method<&HighlightComponent::Play>("Play")
        .Method<&HighlightComponent::Stop>("Stop");
    global.Class<HuaPaint, Component>("HuaPaint")
        .Method<&HuaPaint::DoPaint>("DoPaint")
        .Method<&HuaPaint::DoSetTable>("DoSetTable")
        .Method<&HuaPaint::ChangePaint>("ChangePaint");
    global.Class<AmbilightHelper, Component>("AmbilightHelper")
        .Method<&AmbilightHelper::BlockLight>("BlockLight")
        .Variable<&AmbilightHelper::delay>("delay");
}

void BindScarf(const Lua::Module& vudurAdari) {
    using VudurAdari::BigBlockScarfEffect;
    // Scripts see fDir as a number, so it is bound with a getter that casts Dir to int and a
    // setter that casts back. The cast takes the number as it comes, so it has to be one that Dir
    // defines. Adding or reordering values in Dir shifts what the numbers already written in
    // scripts mean.
    vudurAdari.Class<BigBlockScarfEffect, Component>("BigBlockScarfEffect")
        .Method<&BigBlockScarfEffect::OnReduce>("OnReduce")
        .Method<&BigBlockScarfEffect::OnResume>("OnResume")
        .Method<&BigBlockScarfEffect::Step2>("Step2")
        .Method<&BigBlockScarfEffect::Step3>("Step3")
        .Method<&BigBlockScarfEffect::Step4>("Step4")
        .Method<&BigBlockScarfEffect::Step5>("Step5")
        .Variable<[](BigBlockScarfEffect& scarf) { return static_cast<int>(scarf.fDir); },
                  [](BigBlockScarfEffect& scarf, int dir) { scarf.fDir = static_cast<VudurAdari::Dir>(dir); }>("fDir")
        .Variable<&BigBlockScarfEffect::fInit>("fInit")
        .Variable<&BigBlockScarfEffect::fFrameUnit>("fFrameUnit")
        .Variable<&BigBlockScarfEffect::fUnit>("fUnit")
        .Variable<&BigBlockScarfEffect::fCrest>("fCrest")
        .Variable<&BigBlockScarfEffect::fCrestPeriod>("fCrestPeriod")
        .Variable<&BigBlockScarfEffect::fAmplitude>("fAmplitude")
        .Variable<&BigBlockScarfEffect::fAmplitudePeriod>("fAmplitudePeriod");
}

// Scripts also tell a camera, which isn't needed.
template <class Mask>
bool TakesTouch(Mask& mask, Vector2 screenPoint, std::optional<Camera*>) {
    // The camera parameter has no name because it is never read; it is there so that calls with
    // two arguments still fit. One template serves the three masks, which need share nothing but
    // this member function.
    return mask.IsRaycastLocationValid(screenPoint);
}

void BindMasks(const Lua::Module& guide) {
    using namespace Guide;
    // The nullptr after the name fills in the camera when a script leaves it out, so both
    // IsRaycastLocationValid(point) and the longer form with a camera work.
    guide.Class<MultiRectAreaGuideMask, Component>("MultiRectAreaGuideMask")
        .Method<&MultiRectAreaGuideMask::Draw>("Draw")
        .Method<&MultiRectAreaGuideMask::SetInteractiveArea>("SetInteractiveArea")
        .Method<&TakesTouch<MultiRectAreaGuideMask>>("IsRaycastLocationValid", nullptr);
    // MaskColor is bound as a getter with a setter, so that assigning it from Lua runs
    // SetMaskColor; onComplete is bound by itself.
    guide.Class<CircleAreaGuideMask, Component>("CircleAreaGuideMask")
        .Method<&CircleAreaGuideMask::Play>("Play")
        .Method<&TakesTouch<CircleAreaGuideMask>>("IsRaycastLocationValid", nullptr)
        .Variable<&CircleAreaGuideMask::onComplete>("onComplete")
        .Variable<&CircleAreaGuideMask::MaskColor, &CircleAreaGuideMask::SetMaskColor>("MaskColor");
    guide.Class<RectAreaGuideMask, Component>("RectAreaGuideMask")
        .Method<&RectAreaGuideMask::Play>("Play")
        .Method<&TakesTouch<RectAreaGuideMask>>("IsRaycastLocationValid", nullptr)
        .Variable<&RectAreaGuideMask::onComplete>("onComplete")
        .Variable<&RectAreaGuideMask::MaskColor, &RectAreaGuideMask::SetMaskColor>("MaskColor");
    // Its base is EventTrigger and not Component, unlike the masks, so that scripts can also use
    // it where an EventTrigger is wanted.
    guide.Class<GuideUIEventTrigger, EventTrigger>("GuideUIEventTrigger")
        .Method<[](GuideUIEventTrigger& trigger, PointerEvent* event) {
            // Both branches below are objects that already exist, so a given event is passed on
            // itself and not a copy. This one lives on the stack and is gone when the call
            // returns, so a click handler must not keep a reference to it.
            PointerEvent ownClick;  // Of a tutorial that clicks by itself.
            trigger.OnPointerClick(event ? *event : ownClick);
        }>("OnPointerClick")
        .Variable<&GuideUIEventTrigger::onClick>("onClick");
}

void BindCameras(const Lua::Module& global) {
    using Manager = RollCameraManager;
    // The limits are separate variables, so a script that moves a range sets its two ends one
    // after the other, and between the two writes minX may lie above maxX.
    global.Class<RollCamera, Component>("RollCamera")
        .Method<&RollCamera::OnStartRoll>("OnStartRoll")
        .Method<&RollCamera::OnStopRoll>("OnStopRoll")
        .Variable<&RollCamera::isReverseX>("isReverseX")
        .Variable<&RollCamera::isReverseY>("isReverseY")
        .Variable<&RollCamera::maxX>("maxX")
        .Variable<&RollCamera::minX>("minX")
        .Variable<&RollCamera::maxY>("maxY")
        .Variable<&RollCamera::minY>("minY")
        .Variable<&RollCamera::section>("section");
    // Kept in a variable, unlike the other classes here, because the AddNode calls below need the
    // class once its chain of methods has ended.
    auto manager = global.Class<Manager, Component>("RollCameraManager");
    manager
        .Method<[](Manager& cameras, int type, Vector2 delta) {
            // The kind of touch arrives as a number and has to be a value of TouchEventType, as
            // the cast doesn't check it.
            cameras.OnTouch(static_cast<TouchEventType>(type), delta);
        }>("OnTouch")
        .Method<&Manager::ReSetCatPos>("ReSetCatPos");
    // The three nodes go through AddNode and not through Variable or ReadOnly; the member is a
    // template argument and the string is the name scripts use.
    AddNode<&Manager::CatTrans>(manager, "CatTrans");
    AddNode<&Manager::TargetPoint>(manager, "TargetPoint");
    AddNode<&Manager::touchPanel>(manager, "touchPanel");
    global.Class<OpenARCamera, Component>("OpenARCamera")
        .Method<&OpenARCamera::ARCameraStart>("ARCameraStart")
        .Method<&OpenARCamera::ARCameraEnd>("ARCameraEnd");
}

}  // namespace

void effects(const Lua::Module& global) {
    BindCameraEffects(global);
    BindMaterialEffects(global);
    // The braces build a nested module that lasts until the call returns, so BindScarf and
    // BindMasks may use the reference they get but must not store it.
    BindScarf({global, "VudurAdari"});
    BindMasks({global, "Guide"});
    BindCameras(global);
}

}  // namespace Bindings::Classes
