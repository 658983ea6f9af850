/*
 * Holds what the stores have in common: the callback of the current purchase, the translation of
 * error codes into IAPErrorCode, and the delayed reset and reopening. A store's own class
 * implements SDKPurchase and reports back through the Do... methods, which end in that callback.
 */
#include "game/purchase/iap_base.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "script/lua_client.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {
namespace {

// The older refusal has one byte for its code.
constexpr int firstShortAntiAddiction = 124, lastShortAntiAddiction = 128;

bool IsShortAntiAddiction(int code) {
    return code >= firstShortAntiAddiction && code <= lastShortAntiAddiction;
}

}  // namespace

void IAPBase::Purchase(int productId, bool isTestMode, const OnPurchCallback& callback) {
    // Stored before the store is asked, which may answer at once. There is one place, so a new
    // purchase replaces the callback of the one before.
    onPurchCallback = callback;
    SDKPurchase(productId, isTestMode);
}

void IAPBase::Purchase(const std::string&, bool, const OnPurchCallback& callback) {
    onPurchCallback = callback;
    Engine::Log::Error("未实现SDKPurchase(string,bool)");
}

void IAPBase::DoPurchaseCallbackEvent(IAPErrorCode errorCode) const {
    if (auto callback = onPurchCallback)
        callback(static_cast<int>(errorCode));  // It may buy something else at once.
}

void IAPBase::DoPurchaseOrderError(OrderError error) const {
    int number = static_cast<int>(error);
    // Moves the short codes onto the long ones by their distance from 124: 126 becomes
    // ERR_ANTI_ADDITION_1 + 2. The switch below then needs only the long ones.
    if (IsShortAntiAddiction(number))
        error =
            OrderError(static_cast<int>(OrderError::ERR_ANTI_ADDITION_1) + number - firstShortAntiAddiction);
    switch (error) {
        case OrderError::Maintenance:
        case OrderError::AccountNotBind:
        case OrderError::Authentication:
        case OrderError::ERR_BAN_DEVICE:
        case OrderError::ERR_BAN_FOREIGNER:
        case OrderError::ERR_UNFORMAT_CASHTYPE:
        case OrderError::ERR_VALUE_CHANGE:
        case OrderError::ERR_ANTI_ADDITION_1:
        case OrderError::ERR_ANTI_ADDITION_2:
        case OrderError::ERR_ANTI_ADDITION_3:
        case OrderError::ERR_ANTI_ADDITION_4:
        case OrderError::ERR_ANTI_ADDITION_5:
            return DoPurchaseCallbackEvent(IAPErrorCode(error));  // They have the same numbers.
        // An order error without a number of its own in IAPErrorCode must not be cast, so it is
        // told as UnDefine.
        default:
            return DoPurchaseCallbackEvent(IAPErrorCode::UnDefine);
    }
}

void IAPBase::DoUndefineErrorCodeCallback(int code) const {
    constexpr int serverBan = 245;
    Engine::Log::Error(Engine::Format("充值错误码的特殊处理：{0}", code));
    // Looked at first, so 124 to 128 are told as order errors. Of the rest, 245 is a ban and
    // anything else a plain failure.
    if (IsShortAntiAddiction(code)) return DoPurchaseOrderError(OrderError(code));
    DoPurchaseCallbackEvent(code == serverBan ? IAPErrorCode::ServerBan : IAPErrorCode::SDK_Failed);
}

Engine::Routine IAPBase::WaitAndReset() {
    for (int frame = 0; frame < 2; ++frame) co_await Engine::NextFrame{};
    // The player may have left during the two frames. Without a clear yes from the scripts, or
    // without an answer, nothing is reset.
    if (LuaClient::CallHook<bool>("LoginManager.IsOnlineLogin").value_or(false)) Reset();
}

void IAPBase::OpenAgain() {
    // The exchange lets only the first call start a wait. Calls during that wait change nothing.
    if (!std::exchange(opensAgain, true)) StartRoutine(WaitAndOpen());
}

Engine::Routine IAPBase::WaitAndOpen() {
    constexpr float longestPause = 60;
    do co_await Engine::RealSeconds(pauseToOpen);
    while (Engine::Application::Network() == Engine::Reachability::None);
    // Doubles once for each reopening, however often the loop waited for the network. A pause of
    // 20 seconds becomes 40, then 60, and stays there.
    pauseToOpen = std::min(2 * pauseToOpen, longestPause);
    // Cleared before Open, so that a failure within it can ask for the next try.
    opensAgain = false;
    Open();
}

}  // namespace DAvevorizi
