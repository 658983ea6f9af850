/*
 * Opens the share dialog through a script hook, lets the caller fill it in, and holds it in a
 * static reference until the scripts are told to close it.
 */
#include "game/social/share_mgr.h"

#include "script/lua_client.h"

void ShareMgr::ShowShareDlg(const std::string& dialogName, const std::string& templateName,
                            const Opened& opened) {
    using Dialog = Engine::Ref<Engine::SceneObject>;
    if (shareDlg || !LuaClient::GetMainState()) return;
    shareDlg =
        LuaClient::CallHook<Dialog>("Host2UITool.OpenShareForm", templateName, dialogName).value_or(nullptr);
    if (!shareDlg) return;
    shareDlg->SetName(dialogName);
    opened(*shareDlg);
}

void ShareMgr::DestroyShareDlg() {
    if (LuaClient::GetMainState()) LuaClient::CallHook("Host2UITool.CloseShareForm");
    // Cleared even without a script state, or no dialog could open again.
    shareDlg = nullptr;
}
