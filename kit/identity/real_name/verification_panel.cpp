/*
 * Runs the identity form from opening to sending. InitInfo or InitNewInfo dresses it, either
 * locked with a fixed text for a known identity or empty for typing. OnConfirmInfo checks the
 * fields and opens a dialog, and only the dialog's confirmation sends the identity through
 * VerificationMgr and starts the wait. The chosen region is kept in `area`, which decides the
 * labels, the checks and the code that is sent.
 */
#include "kit/identity/real_name/verification_panel.h"

#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/misc.h"
#include "kit/foundation/pub_interface.h"
#include "kit/identity/real_name/comfirm_panels.h"
#include "kit/identity/real_name/verification_check.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/identity/real_name/wait_for_answer.h"
#include "kit/net/common_interaction.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Verification {

using XB::International::Misc;

namespace {

// A region's place is its code for the server.
constexpr const char* regions[] = {"中国大陆", "中国香港", "中国澳门", "中国台湾", "其他地区"};
// The first entry of `regions`. Reordering the list would change the codes sent and make this
// constant point at another region.
constexpr int mainland = 0;

constexpr float longestSubmit = 10;

void TellOnForm(const std::string& text) { UI::TipsManager::Instance()->EasyShowPrompt(text); }

}  // namespace

bool VerificationPanel::IsOpen() {
    // The manager can hold a panel that isn't open, so finding one isn't enough.
    auto panel = UI::PanelManger::Instance()->GetPanel<VerificationPanel>();
    return panel && panel->IsOpened;
}

bool VerificationPanel::IsFilledIn() {
    // SetInfo locks the name field and EmptyInfo unlocks it, so the field itself tells which look
    // is on. IsOpen goes first and guards the pointer used after it.
    return IsOpen() &&
           UI::PanelManger::Instance()->GetPanel<VerificationPanel>()->view->RealNameInput->Interactable();
}

void VerificationPanel::OnInitComponent() {
    view->confirmBtn->onClick.Add({this, &VerificationPanel::OnConfirmInfo});
    view->closeBtn->onClick.Add({this, &VerificationPanel::Close});
    view->newCloseBtn->onClick.Add({this, &VerificationPanel::Close});
    // Bind_Reset brings the empty form, and true keeps its close button, so a player who changes
    // his mind can leave.
    view->resetBtn->onClick.Add([this] { InitNewInfo(Bind_Reset, true); });
    view->kefuBtn->onClick.Add([] { VerificationMgr::Instance()->OpenKefu(); });
    view->buttonChangeAccount->onClick.Add({this, &VerificationPanel::ChangeAcct});
    view->AreaList->onValueChanged.Add({this, &VerificationPanel::DropDownSelectionChanged});
}

void VerificationPanel::OnOpen() {
    MoveToFront();
    Owner().SetSiblingIndex(0);  // What is asked or told meanwhile comes before it.
    auto manager = VerificationMgr::Instance();
    if (manager->OnOpenVerification) manager->OnOpenVerification();
}

void VerificationPanel::OnClose() {
    IdentityPanel::OnClose();
    view->RealNameInput->SetText("");
    view->RealIDCardInput->SetText("");
    auto panels = UI::PanelManger::Instance();
    // Each dialog may hold a send action with the typed identity. Closing them keeps it from being
    // confirmed after the form is gone.
    panels->ClosePanel<VerificationComfirmPanel>();
    panels->ClosePanel<VerificationChildConfirmPanel>();
    auto manager = VerificationMgr::Instance();
    manager->EndRegistration();  // The next form is about whoever plays.
    if (manager->OnCloseVerification) manager->OnCloseVerification();
}

void VerificationPanel::InitInfo(int iBindFlag) {
    // Bind_None and Bind_Fail give the empty form without a close button; the other flags give the
    // locked one with it.
    bool known = iBindFlag != Bind_None && iBindFlag != Bind_Fail;
    // SetButtons goes first because it sets all the buttons to a common state, and later steps
    // change some of them. SetInfo, for one, hides the kefuBtn that may have been shown here.
    SetButtons("button_Red_L", known);
    view->newCloseBtn->Owner().SetActive(false);
    known ? SetInfo() : EmptyInfo();
    view->closeBtn->Owner().SetActive(known);
    view->FirstTips->SetKey(
        "根据国家相关政策法规要求，请先进行实名认证\n系统会自动同步在岚禾产品下已登记的实名信息");
}

void VerificationPanel::InitNewInfo(int bindFlag, bool showCloseBtn) {
    // Only Bind_Reset and Bind_Fail open the empty form here. With Bind_Fail and showCloseBtn
    // false there is no close button, and SetButtons offers the change of account instead.
    bool known = bindFlag != Bind_Reset && bindFlag != Bind_Fail;
    SetButtons("pubres_btn_bigblue", known || showCloseBtn);
    view->newCloseBtn->Owner().SetActive(known || showCloseBtn);
    known ? SetInfo() : EmptyInfo();
    view->resetBtn->Owner().SetActive(known);
    view->FirstTips->SetKey(
        bindFlag == Bind_Fail
            ? "你的实名信息未通过认证，为保障你的帐号安全\n请再次填写实名信息，后续我们将帮你再次申请认证"
            : "当前实名信息已填写，若非本人操作，请及时修改为本人身份证信息并修改帐号密码");
}

// Who can't close the form can still play with another account.
void VerificationPanel::SetButtons(const std::string& confirmSprite, bool closable) {
    // If the sprite can't be loaded, the button keeps the one it has.
    if (auto sprite = PubABManager::Load<Engine::Sprite>("com.brasko.verification", confirmSprite))
        view->btnImage->SetSprite(sprite);
    view->btnImage->SetType(Engine::ImageType::NinePart);
    view->closeBtn->Owner().SetActive(false);
    view->resetBtn->Owner().SetActive(false);
    view->buttonChangeAccount->Owner().SetActive(!closable);
    view->kefuBtn->Owner().SetActive(!XB::CommonInteraction::CommonInteraction::Instance()->IsAuditVersion());
}

void VerificationPanel::SetInfo() {
    view->AreaList->Owner().SetActive(false);
    view->Area->Owner().SetActive(true);
    view->Area->SetKey("已设置");
    for (const auto& field : {view->RealNameInput, view->RealIDCardInput}) {
        // The fields get this fixed text and not the identity, so EmptyInfo has to clear them
        // before the player types.
        field->SetText(Misc::GetPubLan("已设置"));
        field->SetInteractable(false);
    }
    view->confirmBtn->Owner().SetActive(false);
    view->kefuBtn->Owner().SetActive(false);
}

void VerificationPanel::EmptyInfo() {
    bool choosesRegion = VerificationMgr::Instance()->GetbShowAreaList();
    std::vector<std::string> options;
    for (const char* region : regions) options.push_back(Misc::GetPubLan(region));
    view->AreaList->SetOptions(options);
    // Set silently, so the handler isn't run by the list.
    view->AreaList->SetValueSilently(mainland);
    view->AreaList->Owner().SetActive(choosesRegion);
    // Called by hand after the silent change. It also puts `area` back to 0 when an earlier form
    // was left on another region.
    DropDownSelectionChanged(mainland);
    view->Area->Owner().SetActive(!choosesRegion);
    view->Area->SetKey(regions[mainland]);
    for (const auto& field : {view->RealNameInput, view->RealIDCardInput}) {
        field->SetText("");
        field->SetInteractable(true);
    }
    view->confirmBtn->Owner().SetActive(true);
    // A button that can't be pressed keeps its present text, which BanButton hands to Rest along
    // with the button.
    if (view->confirmBtn->Interactable()) view->BtnText->SetKey("确 定");
}

void VerificationPanel::DropDownSelectionChanged(int index) {
    area = index;
    view->IDType->SetKey(area == mainland ? "身份证" : "有效证件");
    view->IDPlaceholder->SetKey(area == mainland ? "请输入你的身份证号码" : "请输入你的有效证件号");
}

void VerificationPanel::OnConfirmInfo() {
    if (PubInterfaceMgr::Instance()->GetPubInterface()->IsOffline())
        return TellOnForm("当前是离线状态，请连接网络后再提交实名信息");
    // The checks and the server both get the text without spaces, so what was checked is what is
    // sent.
    const std::string sIDCard = Engine::WithoutSpaces(view->RealIDCardInput->Text());
    const std::string sName = Engine::WithoutSpaces(view->RealNameInput->Text());
    using Check = VerificationCheck;
    // An empty tip means that the field passed. The number is checked only after the name has, so
    // the player hears of one mistake at a time.
    std::string tips = area == mainland ? Check::GetRealNameTips(sName) : Check::GetOverSeaNameTips(sName);
    if (tips.empty())
        tips = area == mainland ? Check::GetIDCardTips(sIDCard) : Check::GetOtherCardTips(sIDCard);
    if (!tips.empty()) return TellOnForm(tips);
    // The action copies region, name and number, so later changes on the form don't alter what the
    // player confirms. SendIDInfo is static, so the action doesn't need the panel.
    PopConfirm([=, area = area] { SendIDInfo(area, sIDCard, sName); },
               area == mainland ? Check::GetIDCardAge(sIDCard) : -1);
}

// Outside the mainland ages aren't known, and everybody counts as grown up.
void VerificationPanel::PopConfirm(const Engine::Delegate<void()>& send, int iAge) {
    auto panels = UI::PanelManger::Instance();
    // Age 18 gets the ordinary dialog, and so does an age below accessAge; 17 gets the child's one
    // if accessAge is no higher.
    bool child = iAge >= VerificationCheck::accessAge && iAge < 18;
    Engine::Ref<ConfirmIdentityPanel> dialog;
    if (child)
        dialog = panels->OpenPanel<VerificationChildConfirmPanel>();
    else
        dialog = panels->OpenPanel<VerificationComfirmPanel>();
    // Nothing has been sent yet. Without a dialog the action is dropped and the form stays as it
    // was.
    if (dialog) dialog->actConfirm = send;
}

void VerificationPanel::SendIDInfo(int area, const std::string& sIDCard, const std::string& sName) {
    VerificationMgr::Instance()->SendIdentity(area, sIDCard, sName);
    WaitForAnswer(longestSubmit, "网络连接超时，请重试");
}

void VerificationPanel::ChangeAcct() {
    // If the game can't change the account, the form stays open.
    if (VerificationMgr::Instance()->ChangeAccount()) Close();
}

}  // namespace BKPublic::Verification
