/*
 * Keeps one entry for each registered class of panels, with the place of its template and, once
 * made, its controller. OpenPanel goes through CreatePanel, which loads and clones the template
 * only if the entry has no live controller. Registration must come first, and Initialize or UnInit
 * makes it necessary again.
 */
#include "kit/ui/panel_manger.h"

#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/ui/load_template.h"
#include "kit/ui/overlay_canvas.h"

namespace BKPublic::UI {

using Engine::ComponentClass;
using Engine::Ref;

void PanelManger::UnInit() {
    type2PanelInfo.clear();
    PubABManager::Clean();
}

void PanelManger::Initialize(const Ref<Engine::LayoutRect>& rt, int defaultOrder) {
    if (defaultOrder != -1) DefaultPubCanvasOrder = defaultOrder;
    if (rt) {
        PubCanvasGO = rt->Owner();
        // The order goes onto the game's canvas too, replacing the one it had.
        SetPubCanvasSortingOrder(DefaultPubCanvasOrder);
    }
    type2PanelInfo.clear();
}

Engine::SceneObject& PanelManger::PubCanvas() {
    if (!PubCanvasGO) PubCanvasGO = OverlayCanvas("PubCanvas", DefaultPubCanvasOrder, DefaultResolution);
    return *PubCanvasGO;
}

void PanelManger::SetPubCanvasSortingOrder(int order) {
    PubCanvas().Need<Engine::Canvas>("").SetSortingOrder(order);
}

void PanelManger::AddPanelPrefab(const ComponentClass& type, const std::string& assetName,
                                 const std::string& packageName, bool isExtra) {
    // A second registration must not replace the entry, as that would lose the controller and lead
    // to a second copy of the panel.
    type2PanelInfo.try_emplace(&type, assetName, packageName, isExtra);
}

Ref<PanelController> PanelManger::OpenPanel(const ComponentClass& type) {
    auto panel = CreatePanel(type);
    if (!panel) return nullptr;
    // A template may be inactive, and ClosePanel leaves panels so; the object is switched on
    // before OnOpen runs.
    panel->Owner().SetActive(true);
    panel->Open();
    return panel;
}

Ref<PanelController> PanelManger::CreatePanel(const ComponentClass& type) {
    auto known = type2PanelInfo.find(&type);
    if (known == type2PanelInfo.end()) return nullptr;
    PanelInfo& info = known->second;
    if (info.Controller) return info.Controller;

    auto prefab = LoadTemplate(info.PackageName, info.AssetName, info.IsExtraFile);
    // The entry stays without a controller, so the next opening tries to load again.
    if (!prefab) {
        Engine::Log::Warning("NotFind Panel AssetName : " + info.AssetName);
        return nullptr;
    }
    auto& object = prefab->Root().Clone(&PubCanvas());
    object.transform.localPosition = {};
    object.transform.localScale = {1, 1, 1};
    // A class that isn't a PanelController makes this cast throw std::bad_cast.
    info.Controller = dynamic_cast<PanelController&>(object.Attach(type));
    info.Controller->InitComponent();
    return info.Controller;
}

Ref<PanelController> PanelManger::GetPanel(const ComponentClass& type) const {
    auto known = type2PanelInfo.find(&type);
    return known == type2PanelInfo.end() ? nullptr : known->second.Controller;
}

void PanelManger::ClosePanel(const ComponentClass& type) {
    auto panel = GetPanel(type);
    if (!panel) return;
    // OnClose runs while the object is still switched on.
    panel->Close();
    panel->Owner().SetActive(false);
}

void PanelManger::DestoryPanel() {
    if (!PubCanvasGO) return;
    // Destroyed at once, so that a panel opened in the same frame is already a new one. The
    // registrations stay.
    for (const auto& panel : PubCanvasGO->Children()) panel->DestroyNow();
}

}  // namespace BKPublic::UI
