#pragma once

#include "kit/social/share/i_share.h"

// What the game says in the course of a share, and whom it tells the outcome. Each share dialog has one.
class PublicShare : public BKPublic::Share::IShare {
public:
    using ShareType = BKPublic::Share::ShareType;
    using SystemShareCB = Engine::Delegate<void(int code, std::string message, ShareType type)>;
    using AppOpenCB = Engine::Delegate<void(bool success, ShareType type, bool canceled)>;
    using CopySuccessCB = Engine::Delegate<void(std::string text)>;
    static std::string NameOf(ShareType type);  // "0" before the first share.

    void SetSystemShareCB(const SystemShareCB& callback) { systemShareCB = callback; }
    void SetAppOpenCB(const AppOpenCB& callback) { appOpenCB = callback; }
    void SetCopySuccesCB(const CopySuccessCB& callback) { copySuccessCB = callback; }

    // Of the share that begins, and why it failed. A player who changes his mind counts as a success.
    static constexpr auto cancelled = "Cancelled";
    void SetShareType(ShareType type) { shareType = type; }
    void SetReason(const std::string& text) { reason = text; }

    void CopyInformationToClipboard(const std::string& text) const;
    static void OpenCommonTips(const std::string& text);

    std::string NoPermissionTitle() override;
    std::string NoPermissionMessage() override;
    bool ShowCustomNoPermissionBox(const Action& /*ok*/) override { return false; }
    std::string ShareTitle() override;
    std::string ShareMessage(const std::string& app) override;
    bool ShowCustomShareBox(const Action& /*yes*/, const Action& /*no*/) override { return false; }
    void OpenAppCallback(bool success, const std::string& app) override;
    void SystemShareCallback(int code, const std::string& message) override;

private:
    ShareType shareType{};
    std::string reason;
    SystemShareCB systemShareCB;
    AppOpenCB appOpenCB;
    CopySuccessCB copySuccessCB;
};
