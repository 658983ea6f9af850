#pragma once

#include <map>

#include "engine/ui/layout_rect.h"
#include "kit/foundation/singleton.h"
#include "kit/ui/panel_controller.h"

namespace BKPublic::UI {

// Opens the kit's panels, each made from its template when it is first opened, on one canvas that outlives
// the scenes.
//
//     panels->AddPanelPrefab<QueuePanel>("prefab/QueuePanel", "");
//     if (auto panel = panels->OpenPanel<QueuePanel>()) panel->RefreshInfo(place, seconds);
class PanelManger : public Singleton<PanelManger> {
public:
    int DefaultPubCanvasOrder = 1000;
    Engine::Vector2 DefaultResolution{1334, 750};

    void UnInit() override;

    // Forgets all registrations. Panels go to the canvas of `rt` from now on, if there is one; an order of -1
    // leaves the default.
    void Initialize(const Engine::Ref<Engine::LayoutRect>& rt, int defaultOrder);
    void SetPubCanvasSortingOrder(int order);

    // Tells where the template of a class of panels lies: in a kit package, or with isExtra in a bundle that
    // the game loads. The first registration counts.
    template <class Panel>
    void AddPanelPrefab(const std::string& assetName, const std::string& packageName, bool isExtra = false) {
        AddPanelPrefab(Engine::ComponentClass::Of<Panel>(), assetName, packageName, isExtra);
    }
    void AddPanelPrefab(const Engine::ComponentClass& type, const std::string& assetName,
                        const std::string& packageName, bool isExtra);

    // These give nothing when the panel isn't registered or its template is missing.
    template <class Panel>
    Engine::Ref<Panel> OpenPanel() {
        return OpenPanel(Engine::ComponentClass::Of<Panel>()).template As<Panel>();
    }
    template <class Panel>
    Engine::Ref<Panel> CreatePanel() {
        return CreatePanel(Engine::ComponentClass::Of<Panel>()).template As<Panel>();
    }

    // The panel as it is, or nothing before it was first opened.
    template <class Panel>
    Engine::Ref<Panel> GetPanel() const {
        return GetPanel(Engine::ComponentClass::Of<Panel>()).template As<Panel>();
    }
    template <class Panel>
    void ClosePanel() {
        ClosePanel(Engine::ComponentClass::Of<Panel>());
    }

    // Removes all panels of the canvas. They are made anew when they are opened again.
    void DestoryPanel();

private:
    struct PanelInfo {
        std::string AssetName, PackageName;
        bool IsExtraFile = false;
        Engine::Ref<PanelController> Controller;
    };

    Engine::Ref<PanelController> OpenPanel(const Engine::ComponentClass& type);
    Engine::Ref<PanelController> CreatePanel(const Engine::ComponentClass& type);
    Engine::Ref<PanelController> GetPanel(const Engine::ComponentClass& type) const;
    void ClosePanel(const Engine::ComponentClass& type);
    Engine::SceneObject& PubCanvas();

    std::map<const Engine::ComponentClass*, PanelInfo> type2PanelInfo;
    Engine::Ref<Engine::SceneObject> PubCanvasGO;
};

}  // namespace BKPublic::UI
