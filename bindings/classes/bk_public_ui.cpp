#include "bindings/modules.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"

namespace Bindings::Classes {

using namespace BKPublic;
using Text = const std::string&;

namespace {

void AddPanelPrefab(UI::PanelManger& panels, Lua::Type* panel, Text assetName, Text packageName, bool isExtra) {
    std::string name(panel->name.substr(panel->name.rfind(':') + 1));
    auto* type = Engine::ComponentClass::Find(name);
    if (!type) throw Engine::ArgumentError("there is no component class " + name);
    panels.AddPanelPrefab(*type, assetName, packageName, isExtra);
}

}  // namespace

void bk_public_ui(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.UI");
    using UI::PanelManger;
    using UI::TipsManager;
    module.Class<PanelManger, Singleton<PanelManger>>("PanelManger")
        .Method<&PanelManger::Init>("Init")
        .Method<&PanelManger::UnInit>("UnInit")
        .Method<&PanelManger::Initialize>("Initialize")
        .Method<&PanelManger::SetPubCanvasSortingOrder>("SetPubCanvasSortingOrder")
        .Method<&AddPanelPrefab>("AddPanelPrefab")
        .Method<&PanelManger::DestoryPanel>("DestoryPanel")
        .New()
        .Variable<&PanelManger::DefaultPubCanvasOrder>("DefaultPubCanvasOrder")
        .Variable<&PanelManger::DefaultResolution>("DefaultResolution");

    module.Class<TipsManager, Singleton<TipsManager>>("TipsManager")
        .Method<&TipsManager::InitTipsManager>("InitTipsManager")
        .Method<&TipsManager::EasyShowPrompt>("EasyShowPrompt", nullptr)
        .Method<&TipsManager::ShowPrompt>("ShowPrompt")
        .Method<&TipsManager::SetTipsCanvasAsParent>("SetTipsCanvasAsParent")
        .Method<&TipsManager::ShowTips>("ShowTips")
        .Method<&TipsManager::DestroyTips>("DestroyTips")
        .Method<&TipsManager::DestroyAllTips>("DestroyAllTips")
        .New()
        .Variable<&TipsManager::TipsLimit>("TipsLimit")
        .Variable<&TipsManager::tipsCanvas>("tipsCanvas")
        .Variable<&TipsManager::ActShowPrompt>("ActShowPrompt")
        .Variable<&TipsManager::MutiLanActShowPrompt>("MutiLanActShowPrompt")
        .Variable<&TipsManager::sExtraFile>("sExtraFile")
        .Variable<&TipsManager::DefaultLayerOrder, &TipsManager::SetDefaultLayerOrder>("DefaultLayerOrder")
        .Variable<&TipsManager::isMutilingualism>("isMutilingualism");
}

}  // namespace Bindings::Classes
