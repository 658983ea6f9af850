#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "kit/account/account_ui.h"
#include "kit/account/ql_impl_gs.h"

namespace BKPublic::DaDed {

// The account kit as the game sees it. Set up once, in this order:
//
//     QLAccountSystem::SetDomain(domain);                     // which account centre
//     QLAccountSystem::Init(gate, signKey, login, Taiwan());  // `login` gets the mobile account of every
//     login QLAccountSystem::SetGameServer(XelborServerFactory().CreateGameServer());
//
// Scripts also set the switches of QLConfig and the slots of QLDelegate by functions of this class.
class QLAccountSystem {
public:
    using Text = const std::string&;

    static void SetDomain(std::shared_ptr<DataCenter::Domain::Domain> domain);
    static void Init(Text gate, const std::optional<std::string>& signKey,
                     const QLDelegate::MobileAction& loginWithMobileAccountHandler,
                     std::shared_ptr<InitHelper> initHelper);
    static void SetGameServer(std::shared_ptr<Vessel::GameServer::XelborServer> type) {
        Vessel::QLImplGS::SetGameServer(std::move(type));
    }

    // Only for logins through the platform's own app.
    static void InitQLAuthSdk(int gameServerId, Text gameGate, Text deviceUid, Text iosUrlSchemes,
                              int qlAppChanel);
    static void InitQLAuthSdk(int gameServerId, Text gameGate, Text deviceUid, int qlAppChanel);

    // The editions.
    static std::shared_ptr<InitHelper> MainlandDefault() { return std::make_shared<Vessel::InitHelperCN>(); }
    static std::shared_ptr<InitHelper> MainlandReview() {
        return std::make_shared<Vessel::InitHelperCNReview>();
    }
    static std::shared_ptr<InitHelper> AppstoreReview() {
        return std::make_shared<Vessel::InitHelperCNAppstoreReview>();
    }
    static std::shared_ptr<InitHelper> Taiwan() { return std::make_shared<Vessel::InitHelperTW>(); }
    static std::shared_ptr<InitHelper> USA() { return std::make_shared<Vessel::InitHelperEN>(); }

    // The present login has a platform account.
    static bool IsBindingQuillonAccount() {
        return !Vessel::AccessAuthentication::CurrentQuillonAccount().empty();
    }
    // The one that was last logged in with or switched to.
    static std::string GetQuillonAccount() { return Vessel::QLImplGS::CachedQuillonAccount.value_or(""); }
    static std::map<std::string, Vessel::AccountBindInfo> GetBindingData() {
        return Vessel::QLImplGS::AccountBindInfo;
    }
    static std::optional<Vessel::AccountBindInfo> GetAppleBindInfo();

    static void OpenWelcomDialog() { accountUI.OpenWelcomDialog(); }
    static void OpenManageDialog() { accountUI.OpenManageDialog(); }
    static void OpenSwitchDialog() { accountUI.OpenSwitchDialog(); }
    static void OpenBindPhoneDialog(Text bindMail) { accountUI.OpenBindPhoneDialog(bindMail); }
    static void CloseAllDialog() { accountUI.CloseAll(); }

    // Details of dialogs, for the next time that they open.
    static void ShowWelcomDialogPermissionBackGround(bool isActive) {
        accountUI.ShowWelcomDialogPermissionBackGround(isActive);
    }
    static void SetChangeAccountTipButtonActive(bool active) { accountUI.SetChangeAccountTipActive(active); }
    static void SetChangeAccountTipMessage(Text customMessage) {
        accountUI.SetChangeAccountTipContent(customMessage);
    }
};

}  // namespace BKPublic::DaDed
