#include "kit/account/ql_account_system.h"

#include "engine/base/error.h"
#include "engine/device/application.h"
#include "kit/account/device/ql_auth_sdk.h"

namespace BKPublic::DaDed {
namespace {

bool hasSetEnv = false;

}  // namespace

void QLAccountSystem::SetDomain(std::shared_ptr<DataCenter::Domain::Domain> domain) {
    Vessel::QLImplGS::SetDomain(std::move(domain));
    hasSetEnv = true;
}

void QLAccountSystem::Init(Text gate, const std::optional<std::string>& signKey,
                           const QLDelegate::MobileAction& loginWithMobileAccountHandler,
                           std::shared_ptr<InitHelper> initHelper) {
    if (!hasSetEnv) throw Engine::Error("Did you call QLAccountSystem.SetDomain() first?");
    Vessel::QLImplGS::Init(gate, signKey, loginWithMobileAccountHandler, std::move(initHelper));
}

void QLAccountSystem::InitQLAuthSdk(int gameServerId, Text gameGate, Text deviceUid, Text iosUrlSchemes,
                                    int qlAppChanel) {
    using namespace QlAuthSdk;
    QLAuthSDK::Init(gameServerId, gameGate, deviceUid, iosUrlSchemes,
                    static_cast<QLAPP_CHANNEL>(qlAppChanel));
}
void QLAccountSystem::InitQLAuthSdk(int gameServerId, Text gameGate, Text deviceUid, int qlAppChanel) {
    InitQLAuthSdk(gameServerId, gameGate, deviceUid, Engine::Application::Identifier(), qlAppChanel);
}

std::optional<Vessel::AccountBindInfo> QLAccountSystem::GetAppleBindInfo() {
    const auto& bindings = Vessel::QLImplGS::AccountBindInfo;
    auto apple = bindings.find("apple");
    return apple == bindings.end() ? std::nullopt : std::optional(apple->second);
}

}  // namespace BKPublic::DaDed
