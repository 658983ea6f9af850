#include "kit/account_dialogs/remind/activation_mail.h"

#include "engine/device/application.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"

namespace BKPublic::DaDed::Vessel::UI {

void ResendActivationMail(const std::string& mail, const Engine::Delegate<void()>& sent) {
    QLImplGS::ResendActiveMail(mail, QLConfig::Language, [sent](const QLResult& result) {
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        sent();
        QLUIManager::PopMsg("邮件发送成功，请注意查收");
    });
}

void OpenMailbox(const std::string& mail) {
    if (auto page = Utilities::GetMailLoginUrl(mail))
        Engine::Application::OpenUrl(*page);
    else
        QLUIManager::PopMsg("抱歉!未找到对应的邮箱登录地址，请自己登录邮箱查看邮件！");
}

}  // namespace BKPublic::DaDed::Vessel::UI
