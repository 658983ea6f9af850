#include "bindings/modules.h"
#include "bindings/resource_loads.h"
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

namespace Bindings {

using namespace Engine;

void BindEffects(const Lua::Module& module) {
    module.Class<GreyScreen, Component>("GreyScreen")
        .Method<&GreyScreen::SetGreyAmount>("SetGreyAmount")
        .Variable<&GreyScreen::curShader>("curShader")
        .Variable<&GreyScreen::greyScaleAmount>("greyScaleAmount")
        .ReadOnly<&GreyScreen::Material>("material");
    module.Class<GreyCameraBeforeLogin, Component>("GreyCameraBeforeLogin")
        .Method<&GreyCameraBeforeLogin::OnCreated>("Awake")
        .Variable<&GreyCameraBeforeLogin::IsReverWhenDestory>("IsReverWhenDestory");
    module.Class<DarkNight, Component>("DarkNight")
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
    module.Class<ProShadow, Component>("ProShadow")
        .Method<&ProShadow::AddMeshRender>("AddMeshRender")
        .Method<&ProShadow::PopMeshRender>("PopMeshRender")
        .Variable<&ProShadow::proRenderers>("proRenderers")
        .Variable<&ProShadow::recRenderers>("recRenderers")
        .Variable<&ProShadow::orthographicSize>("orthographicSize")
        .Variable<&ProShadow::nearClipPlane>("nearClipPlane")
        .Variable<&ProShadow::farClipPlane>("farClipPlane")
        .Variable<&ProShadow::intensity>("intensity")
        .Variable<&ProShadow::blurSpread>("blurSpread");

    module.Class<ColorShader, Component>("ColorShader").Method<&ColorShader::StartPaintting>("StartPaintting");
    module.Class<HighlightComponent, Component>("HighlightComponent")
        .Method<&HighlightComponent::Play>("Play")
        .Method<&HighlightComponent::Stop>("Stop");
    module.Class<HuaPaint, Component>("HuaPaint")
        .Method<&HuaPaint::DoPaint>("DoPaint")
        .Method<&HuaPaint::DoSetTable>("DoSetTable")
        .Method<&HuaPaint::ChangePaint>("ChangePaint");
    module.Class<AmbilightHelper, Component>("AmbilightHelper")
        .Method<&AmbilightHelper::BlockLight>("BlockLight")
        .Variable<&AmbilightHelper::delay>("delay");
}

void BindScarf(const Lua::Module& module) {
    using VudurAdari::BigBlockScarfEffect;
    module.Class<BigBlockScarfEffect, Component>("BigBlockScarfEffect")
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
static bool TakesTouch(Mask& mask, Vector2 screenPoint, std::optional<Camera*>) {
    return mask.IsRaycastLocationValid(screenPoint);
}

void BindGuide(const Lua::Module& module) {
    using namespace Guide;
    module.Class<MultiRectAreaGuideMask, Component>("MultiRectAreaGuideMask")
        .Method<&MultiRectAreaGuideMask::Draw>("Draw")
        .Method<&MultiRectAreaGuideMask::SetInteractiveArea>("SetInteractiveArea")
        .Method<&TakesTouch<MultiRectAreaGuideMask>>("IsRaycastLocationValid", nullptr);
    module.Class<CircleAreaGuideMask, Component>("CircleAreaGuideMask")
        .Method<&CircleAreaGuideMask::Play>("Play")
        .Method<&TakesTouch<CircleAreaGuideMask>>("IsRaycastLocationValid", nullptr)
        .Variable<&CircleAreaGuideMask::onComplete>("onComplete")
        .Variable<&CircleAreaGuideMask::MaskColor, &CircleAreaGuideMask::SetMaskColor>("MaskColor");
    module.Class<RectAreaGuideMask, Component>("RectAreaGuideMask")
        .Method<&RectAreaGuideMask::Play>("Play")
        .Method<&TakesTouch<RectAreaGuideMask>>("IsRaycastLocationValid", nullptr)
        .Variable<&RectAreaGuideMask::onComplete>("onComplete")
        .Variable<&RectAreaGuideMask::MaskColor, &RectAreaGuideMask::SetMaskColor>("MaskColor");
    module.Class<GuideUIEventTrigger, EventTrigger>("GuideUIEventTrigger")
        .Method<&GuideUIEventTrigger::OnPointerClick>("OnPointerClick")
        .Variable<&GuideUIEventTrigger::onClick>("onClick");
}

}  // namespace Bindings
