#pragma once

#include "engine/scene/view.h"
#include "engine/ui/input_field.h"
#include "engine/ui/pointer_event.h"
#include "engine/ui/toggle.h"
#include "kit/ui/panel_controller.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::Report {

struct Evidence;

// On it a player ticks what the other one said, chooses a reason and sends it all to the game's operators.
class ReportPanel : public UI::PanelController, public Engine::PressHandler {
public:
    void SetPlayerInfo(int iPlayerId, const std::string& sPlayerName);
    void InitEvidence();  // Shows what the module has.

    void OnInitComponent() override;
    void OnOpen() override;
    void OnClose() override;
    void OnPointerDown(Engine::PointerEvent& event) override;  // Closes the tips.

private:
    int GetSelectReason();
    void OnSubmit();
    void OnShowTips();
    void OnClickName();
    void CloseTips();
    Engine::Routine CloseTipsLater();
    void ClearEvidence();
    void AddItem(const Evidence& said);
    void OnClickToggle(const Engine::Ref<Engine::Toggle>& tick, bool isOn);

    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<UI::PubButton> submit = panel.Need("PanelReport/ButtonSubmit");
        Engine::Ref<UI::PubButton> tips = panel.Need("PanelReport/ButtonTips");
        Engine::Ref<UI::PubButton> close = panel.Need("PanelReport/ButtonClose");
        Engine::Ref<Engine::SceneObject> ImageTips = panel.Need("PanelReport/ImageTips");
        Engine::Ref<UI::PubButton> fullName = panel.Need("PanelReport/BasicInfo/TextReportName/ButtonName");
        Engine::Ref<UI::PubText> InputReportName =
            panel.Need("PanelReport/BasicInfo/TextReportName/ButtonName/TextName");
        Engine::Ref<Engine::SceneObject> nameTips =
            panel.Need("PanelReport/BasicInfo/TextReportName/ImageTips");
        Engine::Ref<UI::PubText> nameInTips =
            panel.Need("PanelReport/BasicInfo/TextReportName/ImageTips/Text");
        Engine::Ref<UI::PubText> InputReportID =
            panel.Need("PanelReport/BasicInfo/TextReportID/ButtonID/TextID");
        Engine::Ref<Engine::SceneObject> items =
            panel.Need("PanelReport/ReportEvidence/Panel/Viewport/Content");
        Engine::Ref<Engine::SceneObject> item =
            panel.Need("PanelReport/ReportEvidence/Panel/Viewport/Content/Panel");
        Engine::Ref<Engine::ToggleGroup> reasons = panel.Need("PanelReport/ReportReason/ToggleGroup");
        Engine::Ref<Engine::InputField> description = panel.Need("PanelReport/ReportDesc/InputField");
    };
    Engine::View<Parts> view{*this};
    int iToggleTotal = 0;
    bool nameWasCut = false;
    Engine::RoutineHandle closingTips;
};

}  // namespace BKPublic::Report
