#include "kit/account/device/ql_auth_sdk.h"

#include "engine/device/application.h"
#include "kit/account/device/phone_answer.h"
#include "native/bridge/java.h"

namespace BKPublic::QlAuthSdk {
namespace {

constexpr auto appClass = "com.brasko.qlauthsdk.QLAuthSdk";

bool hasInit = false;

struct LoginResultEntity {
    int resultType = 0;
    std::string mobileUser, mobilePassword;
    void Fields(auto& io) {
        io("resultType", resultType);
        io("mobileUser", mobileUser);
        io("mobilePassword", mobilePassword);
    }
};

class QLAuthGameObjectBridge : public Engine::Component {
public:
    AsyncLoginResultHandler handler;

    static void Operations(auto& list) { list("LoginResult", &QLAuthGameObjectBridge::LoginResult); }
    void LoginResult(std::string retJson) {
        auto result = Engine::ReadJson<LoginResultEntity>(retJson);
        if (handler)
            handler(static_cast<LoginResultType>(result.resultType), result.mobileUser,
                    result.mobilePassword);
    }
};

bool IsAndroid() { return Engine::Application::Platform() == Engine::Platform::Android; }

void RequireInit() {
    if (!hasInit) throw Engine::Error("QLAuthSdk还没有被初始化，请问你调用Init了吗");
}

}  // namespace

void QLAuthSDK::Init(int gameId, const std::string& gate, const std::string& deviceUid,
                     const std::string& /*iosUrlSchemes*/, QLAPP_CHANNEL qlAppChanel) {
    if (IsAndroid())
        Java::CallStatic(appClass, "InitQLAuthSdk", gameId, gate, deviceUid, static_cast<int>(qlAppChanel));
    hasInit = true;
}

bool QLAuthSDK::HasInit() { return hasInit; }

bool QLAuthSDK::IsQLAppInstalled() {
    RequireInit();
    return IsAndroid() && Java::CallStatic<bool>(appClass, "IsQLAppInstalled");
}

bool QLAuthSDK::IsQLAppSupported() {
    RequireInit();
    return IsAndroid() && Java::CallStatic<bool>(appClass, "IsQLAppSupported");
}

void QLAuthSDK::BeginLoginQL(const AsyncLoginResultHandler& asyncLoginResultHandler) {
    RequireInit();
    if (!IsAndroid()) return;
    HearPhoneAnswer<QLAuthGameObjectBridge>("QLAuthSdkPlugin").handler = asyncLoginResultHandler;
    Java::CallStatic(appClass, "LoginQL");
}

}  // namespace BKPublic::QlAuthSdk
