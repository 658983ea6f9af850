/*
 * Shows a dialog the server asks for and sends the player's choice back. A prompt message fills a
 * ConfirmPanelData for ConfirmPanelMgr, and its two actions call C2SCommitBtn with the dialog's
 * number and 1 for ok or 2 for cancel. Init and UnInit add and remove the handler.
 */
#include "kit/net/net_confirm_panel_mgr.h"

#include "kit/net/prompt_box_messages.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/ui/confirm_panel_mgr.h"
#include "kit/ui/format_convert.h"

namespace BKPublic::ConfirmPanel {
namespace {

constexpr int promptBox = static_cast<int>(XBPublicMsgType::GS2C_PROMPT_BOX);

enum Result { Ok = 1, Cancel = 2 };

}  // namespace

void NetConfirmPanelMgr::Init() {
    XBPublicProtocol::Instance()->RegisterMsgHandler(promptBox, &NetConfirmPanelMgr::GS2CConfirmPanel);
}

void NetConfirmPanelMgr::UnInit() { XBPublicProtocol::Instance()->UnRegisterMsgHandler(promptBox); }

void NetConfirmPanelMgr::GS2CConfirmPanel(std::shared_ptr<XB::NetInterface> netObj) {
    XB::ReceivedMessage(Engine::Need(netObj)).On<XB::GS2C::PromptBox>([](const XB::GS2C::PromptBox& box) {
        ConfirmPanelData dialog;
        if (!box.title.empty()) dialog.title = box.title;
        dialog.message = UI::FormatConvert::ConvertText(box.message);
        // Names are used as far as they go: one name changes okName alone, and with none both keep
        // what ConfirmPanelData starts with.
        if (box.buttons.size() > 0) dialog.okName = box.buttons[0];
        if (box.buttons.size() > 1) dialog.cancelName = box.buttons[1];
        // The number is captured by value because the message may be gone when the player presses
        // a button.
        dialog.okAction = [id = box.box] { C2SCommitBtn(id, Ok); };
        dialog.cancelAction = [id = box.box] { C2SCommitBtn(id, Cancel); };
        dialog.needCloseBtn = box.closeButton > 0;
        ConfirmPanelMgr::Instance()->ShowConfirm(dialog);
    });
}

void NetConfirmPanelMgr::C2SCommitBtn(int xid, int result) {
    XB::SendPublic(XB::C2GS::PromptAnswer{.box = xid, .result = result});
}

}  // namespace BKPublic::ConfirmPanel
