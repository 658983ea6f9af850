/*
 * Composes a mail or lists the waiting ones, as two views of one panel. The list is built from
 * JSON, and a click on a row copies that mail into the input fields and keeps its number. OnClick
 * reads the fields back and passes them on together with that number, which is 0 for a new mail.
 * It goes no further without the tick from OnCheckToggle or with a date that can't be read, and
 * says so in a tip that fades in and out.
 */
#include "debug/gm/command_email.h"

#include <ctime>

#include "debug/gm/command_manager.h"
#include "engine/assets/resources.h"
#include "engine/base/clock.h"
#include "engine/base/fields.h"
#include "engine/base/text.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/ui/button.h"
#include "script/lua_client.h"

namespace {

using Engine::Color;

constexpr Color FromBytes(int red, int green, int blue, int alpha) {
    // Bytes become shares of one, so 71 turns into about 0.278.
    return {red / 255.0f, green / 255.0f, blue / 255.0f, alpha / 255.0f};
}
constexpr Color ticked = FromBytes(71, 189, 144, 161), notTicked = FromBytes(161, 161, 161, 161);
constexpr Color good = FromBytes(32, 32, 32, 255), bad = FromBytes(255, 99, 99, 255);

}  // namespace

std::string Second2Date(int second) { return Engine::Clock::Text(second); }

// The whole text has to fit the pattern: a date without a time throws, and so does one with
// something after the seconds.
int Data2Second(const std::string& str) {
    if (str.empty()) return 0;
    std::tm time{};
    const char* rest = strptime(str.c_str(), "%Y-%m-%d %H:%M:%S", &time);
    if (!rest || *rest) throw Engine::ArgumentError("no date and time: " + str);
    time.tm_isdst = -1;  // Whatever holds on that day.
    return static_cast<int>(std::mktime(&time));
}

void CommandEmail::OnCreated() {
    MonoSingleton::OnCreated();
    // Hidden until Open.
    Owner().SetActive(false);
}

// Type 0 starts a new mail and type 1 lists those in sJson. Another number shows the panel with
// the view it had last.
void CommandEmail::Open(int iType, const std::string& sJson) {
    Owner().SetActive(true);
    // This has to come before ShowView, which makes its heading from the number.
    if (iType == 0) m_iTargetMailID = 0;
    if (iType == 0 || iType == 1) ShowView(iType == 0);
    if (iType == 1) CreateTimerMails(sJson);
}

// Goes back to the main panel, which CommandManager::ShowEmail hid before it opened this one.
void CommandEmail::Close() {
    Owner().SetActive(false);
    CommandManager::Instance()->Open();
}

// Just one of the two views is active afterwards. The heading is set in both cases, from the
// number of the mail being edited.
void CommandEmail::ShowView(bool compose) {
    Owner().Need<Engine::SceneObject>("SendMailPanel").SetActive(compose);
    Owner().Need<Engine::SceneObject>("ShowMailPanel").SetActive(!compose);
    Owner()
        .Need<Engine::Label>("SendMailPanel/Text")
        .SetText(m_iTargetMailID ? "修改邮件中：" + std::to_string(m_iTargetMailID) : "新邮件");
}

void CommandEmail::CreateTimerMails(const std::string& sJson) {
    // The member is already empty while the old rows go, and it stays empty if the next line
    // returns.
    for (const auto& row : std::exchange(mails, {}))
        if (row) row->Destroy();
    // No text and an empty object both mean that no mail is waiting.
    if (sJson.empty() || sJson == "{}") return;
    auto& rows = Owner().Need<Engine::SceneObject>("ShowMailPanel/BG/Scroll View/Viewport/Content");
    auto sample = Engine::Resources::Load<Engine::Template>("Command/SingleEmail");
    for (const Mail& mail : Engine::ReadJson<std::vector<Mail>>(sJson)) {
        Engine::SceneObject& row = sample->Root().Clone(&rows);
        row.Need<Engine::Label>("MailID").SetText(std::to_string(mail.iMailID));
        row.Need<Engine::Label>("TimeText").SetText(Second2Date(mail.iSendTime));
        row.Need<Engine::Label>("TitleText").SetText(mail.sTitle);
        // The handler keeps its own copy of the mail, since the list that was read ends with the
        // loop.
        row.Get<Engine::Button>()->onClick.Add([this, mail] { Edit(mail); });
        mails.push_back(row);
    }
}

void CommandEmail::Edit(const Mail& mail) {
    titleInputField->SetText(mail.sTitle);
    iconInputField->SetText(mail.Icon);
    timeInputField->SetText(std::to_string(mail.iKeepTime));
    contentInputField->SetText(mail.sContent);
    giftInputField->SetText(mail.Attachment);
    pidInputField->SetText(std::to_string(mail.iReceiverID));
    delayTimeInputField->SetText(Second2Date(mail.iSendTime));
    // Set before ShowView so that the heading names this mail.
    m_iTargetMailID = mail.iMailID;
    ShowView(true);
}

void CommandEmail::OnClick() {
    if (!isCheck) return ShowTip(bad, "请确认发送内容");
    std::string time;
    try {
        // An empty date gives "0". A wrong one ends the method below with its reason as the tip.
        time = std::to_string(Data2Second(delayTimeInputField->Text()));
    } catch (const Engine::ArgumentError& error) {
        return ShowTip(bad, error.what());
    }
    // The order matters: both ways below pass the texts on by position.
    std::vector<std::string> texts;
    for (const auto& field :
         {titleInputField, iconInputField, timeInputField, contentInputField, giftInputField, pidInputField})
        texts.push_back(field->Text());
    const std::string target = std::to_string(m_iTargetMailID);
    if (pidInputField->Text() == "0") {  // All players. The scripts ask once more.
        if (LuaClient::GetMainState())
            LuaClient::CallHook("Host2UITool.OpenMakeSureAndSendEmail", texts[0], texts[1], texts[2],
                                texts[3], texts[4], texts[5], "sta", time, target);
    } else {
        // That makes eight arguments: the six fields, the time in seconds and the number of the
        // mail.
        texts.insert(texts.end(), {time, target});
        if (Run("SendMail", texts)) ShowTip(good, "发送成功");
    }
}

void CommandEmail::OnCheckToggle(bool check) {
    isCheck = check;
    toggleImage->SetColor(check ? ticked : notTicked);
}

void CommandEmail::AskForTimerMail() { Run("AskForTimerMail"); }

// True means that the command was found and came back, not that a server agreed. What the command
// throws goes on to the caller.
bool CommandEmail::Run(const std::string& name, const std::vector<std::string>& arguments) {
    if (auto command = CommandExecutor::Find(name)) return command(arguments), true;
    ShowTip(bad, "Command not found : " + name);
    return false;
}

void CommandEmail::ShowTip(const Color& color, const std::string& text) {
    tipImage->SetColor(color);
    tipText->SetText(text);
    // The tip takes the pointer while it appears and lets go when it begins to vanish.
    tipCanvasGroup->takesPointer = true;
    // The group is copied into the step, which still runs after ShowTip has returned.
    auto fade = [group = tipCanvasGroup](float from, float to, float seconds) {
        return Engine::Tween::FromTo<float>(
            from, to, [group](float alpha) { group->alpha = alpha; }, seconds);
    };
    auto show = fade(0, 1, 0.5f);
    // Half a second of fading in is followed by one second of fading out. The handler holds a copy
    // of fade, because the local one is gone by then.
    show->completed.Add([=, this] {
        tipCanvasGroup->takesPointer = false;
        fade(1, 0, 1)->Play(tipCanvasGroup);
    });
    show->Play(tipCanvasGroup);
}
