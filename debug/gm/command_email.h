/*
 * Declares the mail panel, which switches between a form and a list of waiting mails. Open chooses
 * the view, and a click in the list leads back to the form through Edit. The number of the edited
 * mail and the tick outlive a single call and decide what OnClick does.
 */
#pragma once

#include "debug/gm/mail.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_rect.h"
#include "frame/base/mono_singleton.h"

// Writes mails to players, to be sent at a time, and shows those that wait.
class CommandEmail : public DAvevorizi::MonoSingleton<CommandEmail> {
public:
    // A mail's iKeepTime stands in timeInputField as a bare number, its iSendTime in
    // delayTimeInputField as a date.
    Engine::Ref<Engine::InputField> titleInputField, iconInputField, timeInputField, contentInputField,
        giftInputField, pidInputField, delayTimeInputField;
    // ShowTip changes its alpha and whether it takes the pointer.
    Engine::Ref<Engine::FadeGroup> tipCanvasGroup;
    Engine::Ref<Engine::Image> tipImage, toggleImage;
    Engine::Ref<Engine::Label> tipText;

    // sJson matters for type 1 alone.
    void Open(int iType, const std::string& sJson);
    void Close();
    void OnClick();  // Sends it.
    void OnCheckToggle(bool check);
    void AskForTimerMail();

    void OnCreated() override;
    void Fields(auto& io) {
        io("titleInputField", titleInputField);
        io("iconInputField", iconInputField);
        io("timeInputField", timeInputField);
        io("contentInputField", contentInputField);
        io("giftInputField", giftInputField);
        io("pidInputField", pidInputField);
        io("delayTimeInputField", delayTimeInputField);
        io("tipCanvasGroup", tipCanvasGroup);
        io("tipImage", tipImage);
        io("toggleImage", toggleImage);
        io("tipText", tipText);
    }
    static void Operations(auto& list) {
        list("Close", &CommandEmail::Close);
        list("OnClick", &CommandEmail::OnClick);
        list("OnCheckToggle", &CommandEmail::OnCheckToggle);
        list("AskForTimerMail", &CommandEmail::AskForTimerMail);
    }

private:
    void ShowView(bool compose);
    void CreateTimerMails(const std::string& sJson);
    void Edit(const Mail& mail);
    // False when there is no command of that name; a tip has then said so.
    bool Run(const std::string& name, const std::vector<std::string>& arguments = {});
    void ShowTip(const Engine::Color& color, const std::string& text);

    // The rows now in the list. CreateTimerMails destroys them before it makes new ones.
    std::vector<Engine::Ref<Engine::SceneObject>> mails;
    // 0 stands for a new mail.
    int m_iTargetMailID = 0;  // The one that is being edited.
    // While this is false, OnClick only shows a tip.
    bool isCheck = false;
};
