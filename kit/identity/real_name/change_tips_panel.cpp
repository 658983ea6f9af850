/*
 * Fills the notice about a reset identity and ties its buttons. Confirming closes it; the other
 * button opens the identity form for a new reset with empty fields. The manager gets a delegate as
 * well, by which it can close the notice.
 */
#include "kit/identity/real_name/change_tips_panel.h"

#include "engine/base/text.h"
#include "kit/foundation/misc.h"
#include "kit/identity/real_name/verification_mgr.h"

namespace BKPublic::Verification {

using XB::International::Misc;

void ChangeTipsPanel::OnInitComponent() {
    auto manager = VerificationMgr::Instance();
    manager->OnCloseChangeTips = {this, &ChangeTipsPanel::Close};
    Owner().Need<UI::PubButton>("PanelRemind/ButtonComfirm").onClick.Add([this] { Close(); });
    Owner().Need<UI::PubButton>("PanelRemind/TextTips/ButtonCancel").onClick.Add([] {
        VerificationMgr::Instance()->ShowNewVerificatonPanel(Bind_Reset, true, "", "");
    });
}

void ChangeTipsPanel::InitInfo(const std::string& account, const std::string& time) {
    auto& text = Owner().Need<UI::PubText>("PanelRemind/TextDesc1");
    auto fill = [](const std::string& key, const std::string& value) {
        // The sentence is translated first and filled afterwards, since the key must still hold
        // {0}. Each "<" is taken out of the value so that it can't start a tag of its own: "a<b"
        // shows as "ab".
        return Engine::ReplaceAll(Misc::GetPubLan(key), "{0}", Engine::ReplaceAll(value, "<", ""));
    };
    // What SetKey gets below is finished text, not a key to be translated.
    text.isCancelTranslated = true;
    text.SetKey(fill("当前帐号<color=#0000FF>{0}</color> 已重新设置实名信息为", account) + '\n' +
                fill("该重置操作将于<color=#D93C2FFF>{0}</color>生效", time));
}

}  // namespace BKPublic::Verification
