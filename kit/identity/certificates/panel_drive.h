#pragma once

#include "engine/scene/view.h"
#include "kit/identity/certificates/certificate_messages.h"
#include "kit/identity/certificates/certified_devices.h"
#include "kit/ui/dialogs/dialog_base.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/scroll/vertical_scroll_view.h"

namespace BKPublic::Cert {

enum class Approve { No, Yes };  // The player proved that he may change the list.

// The phones that have a certificate for the account.
class PanelDrive : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelDrive";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(Approve approve);
    void Close() override;

    void CheckIsCert(const GS2C::SendAccountInstalledCer& answer);
    void AskMgrCer(const GS2C::AskMgrCer& ways);

private:
    void ShowDevices(const std::string& sMCerInfo);
    void ShowTitle(bool show);

    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<UI::PubButton> close = panel.Need("ModuleTitle/ButtonClose");
        Engine::Ref<UI::PubButton> setting = panel.Need("ButtonSetting");
        Engine::Ref<Engine::SceneObject> title = panel.Need("ModuleTitle/Text");
        Engine::Ref<UI::VerticalScrollView> list = panel.Need("Scroll View");
        Engine::Ref<Engine::SceneObject> row = panel.Need("DriveMessage");
    };
    Engine::View<Parts> view{*this};
    Approve m_bApprove = Approve::No;
};

// One of them.
class DriveMessage : public Engine::Component {
public:
    void Show(const CertifiedDevice& device, Approve approve);

private:
    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<UI::PubText> phone = row.Need("TextPhone"), time = row.Need("TextTime");
        Engine::Ref<UI::PubText> name = row.Need("TopInform/TextName");
        Engine::Ref<UI::PubButton> remove = row.Need("Button");
        Engine::Ref<UI::PubButton> edit = row.Need("TopInform/TextName/ModuleEditer/ButtonEdit");
        Engine::Ref<Engine::SceneObject> thisPhone =
            row.Need("TopInform/TextName/ModuleEditer/TextThisPhone");
        Engine::Ref<Engine::SceneObject> isNew = row.Need("TopInform/TextName/ModuleEditer/ImageNewLogo");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::Cert
