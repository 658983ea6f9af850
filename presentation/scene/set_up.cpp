/*
 * Makes the components of the layout, camera, cat, hunting, video and timeline folders known to
 * the engine, and with them the asset kind CommonAsset and the function that reads it from JSON.
 * It has to run before a scene or bundle refers to these classes; the timeline test calls it in
 * its first line.
 */
#include "engine/assets/asset_kinds.h"
#include "engine/scene/asset_json.h"
#include "presentation/scene/cameras/ar_camera_mgr.h"
#include "presentation/scene/cameras/gyro_camera_controller.h"
#include "presentation/scene/cameras/open_ar_camera.h"
#include "presentation/scene/cameras/out_side_camera.h"
#include "presentation/scene/cameras/roll_camera.h"
#include "presentation/scene/cameras/roll_camera_manager.h"
#include "presentation/scene/cameras/web_camera_background.h"
#include "presentation/scene/cat/cat_rt_container.h"
#include "presentation/scene/cat/change_cloth_control.h"
#include "presentation/scene/cat/change_cloth_roll.h"
#include "presentation/scene/cat/worn_clothes.h"
#include "presentation/scene/hunting/draw_grid_tool.h"
#include "presentation/scene/hunting/game_manageer.h"
#include "presentation/scene/hunting/hunting_map_roll.h"
#include "presentation/scene/hunting/hunting_shop_panel.h"
#include "presentation/scene/layout/cadpa_control.h"
#include "presentation/scene/layout/flash_information.h"
#include "presentation/scene/layout/layout_anim.h"
#include "presentation/scene/layout/multi_contents_size_fitter.h"
#include "presentation/scene/layout/screen_adapter.h"
#include "presentation/scene/layout/touch_event.h"
#include "presentation/scene/timeline/common_asset.h"
#include "presentation/scene/timeline/time_line_control.h"
#include "presentation/scene/video/play_video.h"

namespace SetUp {

void presentation_scene() {
    using Engine::ComponentClass;
    // FitableContent stays out of this list because it is no component: MultiContentsSizeFitter
    // reads and writes it as part of its own Fields.
    ComponentClass::Register<CADPAControl, FlashInformation, LayoutAnim, MultiContentsSizeFitter,
                             ScreenAdapter, TouchEvent>();
    ComponentClass::Register<ARCameraMgr, DisableVuforiaCamera, GyroCameraController, OpenARCamera,
                             OutSideCamera, RollCamera, RollCameraManager, WebCameraBackground>();
    ComponentClass::Register<CatRTContainer, ChangeClothControl, ChangeClothRoll, WornClothes>();
    ComponentClass::Register<DrawGridTool, GameManageer, HuntingMapRoll, HuntingShopPanel>();
    // TimeLineManager needs no entry, being a singleton that is no component.
    ComponentClass::Register<PlayVideo, TimeLineControl>();
    // The string is the kind that a bundle entry names. CommonAsset has no fields, so "{}" is
    // enough as its JSON.
    Engine::AssetKinds::Register("CommonAsset", &Engine::ReadAssetJson<CommonAsset>);
}

}  // namespace SetUp
