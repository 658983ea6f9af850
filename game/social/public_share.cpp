/*
 * Turns the outcome of a share into a tip for the player and a call to the registered handler.
 * Whoever runs the share must set the type, and the reason if it failed, before calling
 * OpenAppCallback, which reads both. Tips go out through a Lua hook, and the texts are looked up
 * by key in the language tables.
 */
#include "game/social/public_share.h"

#include "engine/base/enum_names.h"
#include "frame/base/log.h"
#include "frame/platform/copy_to_clipboard.h"
#include "kit/foundation/misc.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_client.h"

using BKPublic::XB::International::Misc;
using DAvevorizi::LanguageMgr;
using DAvevorizi::Log;

std::string PublicShare::NameOf(ShareType type) {
    std::string_view name = Engine::EnumName(type);
    return name.empty() ? std::to_string(static_cast<int>(type)) : std::string(name);
}

std::string PublicShare::NoPermissionTitle() { return Misc::GetPubLan("相册被禁用"); }
std::string PublicShare::NoPermissionMessage() {
    return Misc::GetPubLan("请在设备的“设置-隐私-照片”里允许k2tq访问你的相册");
}
std::string PublicShare::ShareTitle() { return Misc::GetPubLan("分享提示"); }
std::string PublicShare::ShareMessage(const std::string& app) {
    return Engine::Format(Misc::GetPubLan("已将图片保存到相册，您可随时到{0}发送给朋友"), app);
}

void PublicShare::CopyInformationToClipboard(const std::string& text) const {
    DAvevorizi::CopyToClipboard::CopyInformationToClipboard(text);
    // The handler gets this fixed word, not the copied text.
    if (copySuccessCB) copySuccessCB("CopySuccess");
}

void PublicShare::OpenCommonTips(const std::string& text) {
    // Before the Lua state exists the tip is dropped.
    if (LuaClient::GetMainState()) LuaClient::CallHook("Host2UITool.OpenCommonTips", text);
}

void PublicShare::OpenAppCallback(bool success, const std::string& /*app*/) {
    Log::Info("ShareDlg  OpenAppCallback---->>" + std::string(success ? "true" : "false") +
              ",shareType=" + NameOf(shareType));
    // A failure with the reason "Cancelled" makes told and canceled both true and shows no tip;
    // with another reason both are false and a tip appears. On success the reason isn't looked at.
    bool canceled = !success && reason == cancelled;
    bool told = success || canceled;
    if (!told) {
        bool tooOld = reason.contains("Some dialogs are only supported starting API");
        OpenCommonTips(LanguageMgr::GetValue(tooOld ? "637063213664817897" : "637044889392322680"));
    }
    if (appOpenCB) appOpenCB(told, shareType, canceled);
}

void PublicShare::SystemShareCallback(int code, const std::string& message) {
    if (!systemShareCB) return Log::Warning("未注册系统分享后回调");
    systemShareCB(code, message, shareType);
}
