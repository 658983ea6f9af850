/*
 * Picks the words for the minutes a child has left or for the forbidden hours. With bIsUsingPubUI
 * they go to the kit's own panel, otherwise to a delegate of VerificationMgr, and if that is not
 * set the notice is dropped.
 */
#include "kit/identity/real_name/anti_addiction_mgr.h"

#include "kit/identity/real_name/anti_addiction_panel.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/ui/panel_manger.h"

namespace BKPublic::Verification {
namespace {

constexpr auto
    minutesLeft = "根据防沉迷规则，你今天还可以游戏{0}分钟，请合理安排游戏时间",
    nothingLeft = "根据防沉迷规则，你今天的游戏时间已用完，请下线休息",
    curfew =
        "根据防沉迷规则，未成年人帐号只允许在周五、周六、周日（调休工作日除外）的20时至21时进行游戏，"
        "其他时间无法登录（不区分是否为法定节假日），请合理安排游戏时间，享受健康生活！";

}  // namespace

void AntiAddictionMgr::TellTimeLimit(int minutes) {
    // With 30 minutes the text holds {0}, which the panel fills with 30. With 0 or less
    // nothingLeft has no such place. The delegate gets the text with {0} still in it, and the
    // number beside it.
    const char* text = minutes > 0 ? minutesLeft : nothingLeft;
    if (bIsUsingPubUI)
        OpenAntiAddictionPanel(text, TextMap{{"{0}", std::to_string(minutes)}}, minutes > 0);
    else if (const auto& tell = VerificationMgr::Instance()->OnTimeLimite)
        tell(minutes, text);
}

void AntiAddictionMgr::TellCurfew() {
    if (bIsUsingPubUI)
        OpenAntiAddictionPanel(curfew, {}, false);
    else if (const auto& tell = VerificationMgr::Instance()->OnCurfewTime)
        tell(curfew);
}

void AntiAddictionMgr::OpenAntiAddictionPanel(const std::string& sMsg,
                                              const std::optional<TextMap>& paramDict, bool bIsTimeRemain) {
    auto panels = UI::PanelManger::Instance();
    panels->AddPanelPrefab<AntiAddictionPanel>("prefab/AntiAddiction", "com.brasko.antiaddiction");
    // The panel may fail to open; then there is nothing to fill in.
    if (auto panel = panels->OpenPanel<AntiAddictionPanel>())
        panel->SetInitMsg(sMsg, paramDict.value_or(TextMap()), bIsTimeRemain);
}

void AntiAddictionMgr::CloseAntiAddictionPanel() {
    UI::PanelManger::Instance()->ClosePanel<AntiAddictionPanel>();
}

}  // namespace BKPublic::Verification
