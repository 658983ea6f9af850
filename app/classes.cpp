/*
 * Makes classes known to the engine by handing them to its component registry as template
 * arguments, in groups for the engine, the framework, the start-up screens and the texts and
 * scripts. Between and after these lists it calls the set-ups of other parts, which do their own
 * registering, and ends with the kinds of assets. It takes and returns nothing.
 */
#include "app/classes.h"

#include "engine/assets/asset_kinds.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/draw/camera.h"
#include "engine/draw/draw_assets.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/animator.h"
#include "engine/scene/clip_player.h"
#include "engine/scene/nav_agent.h"
#include "engine/scene/nav_mesh.h"
#include "engine/ui/ui_components.h"
#include "frame/base/event_manager.h"
#include "frame/base/game_constant.h"
#include "frame/base/game_manager.h"
#include "frame/platform/ip_locator.h"
#include "frame/startup/assets_initializer.h"
#include "frame/startup/init_tip.h"
#include "frame/startup/launch_adapter.h"
#include "frame/startup/loading_ani_controller.h"
#include "frame/startup/login_tips_canvas_ctrl.h"
#include "frame/startup/splash.h"
#include "frame/update/ab_repairer.h"
#include "frame/update/review_repairer.h"
#include "frame/update/web_request_mgr.h"
#include "kit/foundation/ugui_text_translator.h"
#include "kit/net/network_mgr.h"
#include "kit/ui/set_up_ui_kit.h"
#include "presentation/language/language_item_base.h"
#include "presentation/text/acquire_resource_by_net.h"
#include "script/lua_manager.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"

using namespace DAvevorizi;
using Engine::AssetKinds;
using Engine::ComponentClass;

void RegisterClasses() {
    Engine::RegisterUiComponents();
    // The template arguments are the list itself, so a new component needs its header above and
    // one more argument in the group where it belongs.
    ComponentClass::Register<Engine::Animator, Engine::AudioListener, Engine::AudioSource, Engine::Camera,
                             Engine::ClipPlayer, Engine::NavAgent, Engine::NavMesh, Engine::SpriteRenderer>();
    ComponentClass::Register<ABRepairer, AssetsInitializer, EventManager, GameManager, IPLocator, LuaManager,
                             NetworkMgr, ReviewRepairer, UpdaterHelper, WebRequestMgr>();
    ComponentClass::Register<InitTip, LaunchAdapter, LaunchTip, LoadingAniController, LoginTipsCanvasCtrl,
                             Splash>();
    // UguiTextTranslator is spelled with its namespaces because the using line above opens only
    // DAvevorizi.
    ComponentClass::Register<AcquireResourceByNet, HyperlinkText, LanguageFontSwitch, LanguageTextItem,
                             LuaRoleAnimationEvent, LuaUIAnimationHelper,
                             BKPublic::XB::International::UguiTextTranslator>();
    BKPublic::UI::SetUpUiKit();

    Engine::RegisterDrawAssets();
    // The kind's name is a plain string here. Renaming the C++ class doesn't change it, and the
    // compiler can't notice a misspelling.
    AssetKinds::Register("AudioClip", &Engine::AudioClip::Read);
    GameConstant::RegisterAsset();
}
