/*
 * Makes the component classes of the effects known to the engine, in one function that has to be
 * called at set-up. A new component needs both its header here and a place in one of the calls
 * below. EffectManager is absent because it is no component but a set of static functions.
 */
#include "presentation/effects/ambilight_group.h"
#include "presentation/effects/ambilight_helper.h"
#include "presentation/effects/big_block_scarf_effect.h"
#include "presentation/effects/blind_window_controller.h"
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
#include "presentation/effects/polygon_area_mask.h"
#include "presentation/effects/pool/effect_delay.h"
#include "presentation/effects/pool/effect_helper.h"
#include "presentation/effects/pro_shadow.h"
#include "presentation/effects/pure_color.h"
#include "presentation/effects/ui_ambilight_setter.h"

namespace SetUp {

// Belongs before the reading of templates that name these classes; the fixture of the pool tests
// keeps the same order.
void presentation_effects() {
    using Engine::ComponentClass;
    ComponentClass::Register<GreyScreen, GreyCameraBeforeLogin, DarkNight, ProShadow>();
    ComponentClass::Register<ColorShader, PureColor, HighlightComponent, HuaPaint, BlindWindowController,
                             VudurAdari::BigBlockScarfEffect, PolygonAreaMask>();
    // Templates name these two without their namespaces, as "EffectHelper" and "EffectDelay".
    ComponentClass::Register<DAvevorizi::EffectHelper, VudurAdari::EffectDelay>();
    ComponentClass::Register<AmbilightGroup, AmbilightHelper, UIAmbilightSetter>();
    ComponentClass::Register<Guide::CircleAreaGuideMask, Guide::RectAreaGuideMask,
                             Guide::MultiRectAreaGuideMask, Guide::GuideUIEventTrigger>();
}

}  // namespace SetUp
