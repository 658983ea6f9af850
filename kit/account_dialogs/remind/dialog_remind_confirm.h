#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/codes/button_send.h"

namespace BKPublic::DaDed::Vessel::UI {

// Asks the player before something is done, on the panel with the question.
class DialogRemindConfirm : public DialogBase {
public:
    static constexpr auto prefab = "prefab/remind_confirm";

    struct Answers {
        std::string confirm = "确 定", cancel = "取 消";
        float secondsToThink = 0;  // Before them nobody can confirm.
    };
    template <class Panel>
    static void Ask(const Answers& answers, const Engine::Delegate<void()>& confirmed, const auto&... what) {
        auto& dialog = QLUIManager::GetDialog<DialogRemindConfirm>();
        dialog.Open(answers, confirmed);
        dialog.template GetPanel<Panel>().Open(what...);
    }

private:
    using DialogBase::Open;
    void Open(const Answers& answers, const Engine::Delegate<void()>& confirmed);

    struct Parts {
        SceneObject& dialog;
        Ref<ButtonCountdownConfirm> confirm = dialog.Need("PanelRemind/ButtonConfirm");
        Ref<PubText> confirmText = dialog.Need("PanelRemind/ButtonConfirm/Text");
        Ref<PubButton> cancel = dialog.Need("PanelRemind/ButtonCancel");
        Ref<PubText> cancelText = dialog.Need("PanelRemind/ButtonCancel/Text");
    };
    Engine::View<Parts> view{*this};
};

// May the phone be called up to tell a code?
class RemindConfirmPanelVocieVerification : public PanelBase {};

// Is this address right? A new account begins with it.
class RemindConfirmPanelRegAndBind : public PanelBase {
public:
    using PanelBase::Open;
    void Open(const std::string& mail);
};

// Shall this game be left for that of another account? A button tells how a guest gets back to his own.
class RemindConfirmPanelChangeAccount1 : public PanelBase {
public:
    void OnCreated() override;
    void Open() override;

    // The game may have a hint of its own, or none. It counts from the next time on that this opens.
    static inline std::string customContent;
    static inline bool activeTipButton = true;
};

}  // namespace BKPublic::DaDed::Vessel::UI
