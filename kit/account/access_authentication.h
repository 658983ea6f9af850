#pragma once

#include <memory>
#include <string>

#include "engine/base/json.h"

namespace BKPublic::DaDed::Vessel {

// A login: the mobile account that plays, and the platform account that leads to it, if any. Each new one is
// told through QLDelegate::OnQLAccountCB.
class AccessAuthentication {
public:
    AccessAuthentication(std::string quillonAccount, std::string mobileUsername, std::string mobilePassword);

    std::string QuillonAccount;
    const std::string& MobileUsername() const { return mobileUsername; }
    const std::string& MobilePassword() const { return mobilePassword; }

    std::string ToString() const;  // Without the password.
    Engine::Json Facts() const;    // With it, for scripts.

    // The login of this run; empty without one. These change it, or make one that has nothing else.
    static inline std::shared_ptr<AccessAuthentication> CurrentAccessAuthentication;
    static void SetQlUser(const std::string& quillonAccount);
    static void SetMobileUser(const std::string& mobileUser);
    static void SetMobilePass(const std::string& mobilePassword);

    // The platform account of the present login; empty when it has none.
    static std::string CurrentQuillonAccount();

private:
    std::string mobileUsername, mobilePassword;
};

}  // namespace BKPublic::DaDed::Vessel
