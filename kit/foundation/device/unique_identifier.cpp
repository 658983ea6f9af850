#include "kit/foundation/device/unique_identifier.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/net/ask_in_turn.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/mono_coroutine.h"
#include "kit/foundation/web/account_centre.h"

namespace BKPublic::UniqueIdentifier {
namespace {

using Engine::Log;

constexpr int timeOut = 5;

std::optional<DataCenter::Domain::DomainManager> domains;

std::string DeviceUidKey() {
    auto platform = Engine::Application::Platform();
    bool apple = platform == Engine::Platform::IPhone || platform == Engine::Platform::MacOS;
    return apple ? "nqzbft.5FiNi8yh" : "usj.tnqlpe.jntmfxouqahl";
}

using Received = Engine::Delegate<void(std::optional<std::string>)>;

Engine::Routine Fetch(std::vector<Engine::ServerAddress> turns, Received received) {
    const std::size_t maxReconnectTimes = turns.size() - 1;
    auto ask = [](const Engine::ServerAddress& address) {
        Log::Info(address.url);
        auto request = Engine::WebRequest::GetFrom(address);
        request.SetTimeout(timeOut);
        request.SetLimit(1 << 16);
        return request;
    };
    std::size_t failures = 0;
    auto judge = [&](const Engine::WebRequest& request) {
        if (!request.Failed()) return true;
        std::string reason = Engine::Format("向服务器{0}请求失败，原因：{1}", request.Url(), request.Error());
        if (++failures <= maxReconnectTimes)
            Log::Warning(Engine::Format("网络异常：{0}, 尝试重连, 第{1}次", reason, failures));
        return false;
    };
    auto answer = Engine::WebRequest::GetFrom(turns.front());
    co_await Engine::AskInTurn(answer, std::move(turns), ask, judge);
    if (answer.Failed())
        Log::Warning(Engine::Format("向http服务器请求失败, 已超过{0}次最大重连次数", maxReconnectTimes));
    received(answer.Failed() ? std::nullopt : UniqueIdentifier::Read(answer.Bytes()));
}

void ApplyNewIdentifier(const Received& received) {
    const std::string path = "/mpf/ios_getidentifier";
    MonoCoroutine::Instance()->StartRoutine(
        Fetch(DataCenter::Domain::Turns(domains->GetUrls(path), domains->GetBackupUrls(path)), received));
}

// Nobody is kept from playing by a phone that is full.
void Keep(const std::string& uid) try {
    Keychain::Keychain::SaveUserData(DeviceUidKey(), uid);
} catch (const Engine::Error& error) {
    Log::Exception(error);
}

void RequireDomain() {
    if (!domains)
        throw Engine::Error(
            "调用异步获取设备唯一码或者新唯一码前，先调用SetDomain设置连接数据中心的服务器类型.");
}

}  // namespace

void UniqueIdentifier::SetDomain(std::shared_ptr<DataCenter::Domain::Domain> domain) {
    domains.emplace().SetDomain(std::move(domain));
}

std::string UniqueIdentifier::GetDeviceUid() {
    std::string kept = Keychain::Keychain::LoadUserData(DeviceUidKey());
    return Validate(kept) ? kept : "";
}

void UniqueIdentifier::GetDeviceUidAsync(const IdentifierReceivedHandler& callback) {
    RequireDomain();
    if (const std::string known = GetDeviceUid(); !known.empty()) return callback(true, known);
    ApplyNewIdentifier([callback](const std::optional<std::string>& uid) {
        if (uid) Keep(*uid);
        callback(uid.has_value(), uid.value_or(""));
    });
}

void UniqueIdentifier::GetNewUniqueIdentifierAsync(const IdentifierReceivedHandler& callback) {
    RequireDomain();
    ApplyNewIdentifier(
        [callback](const std::optional<std::string>& uid) { callback(uid.has_value(), uid.value_or("")); });
}

void UniqueIdentifier::ClearDeviceUid() { Keychain::Keychain::SaveUserData(DeviceUidKey(), ""); }

bool UniqueIdentifier::Validate(const std::string& identifier) {
    auto length = Engine::Utf16Length(identifier);
    return length >= 8 && length <= 16;
}

std::optional<std::string> UniqueIdentifier::Read(std::string answer) {
    if (answer.starts_with("0,")) answer.erase(0, 2);
    try {
        return Cryptography::Des::Decrypt(answer, accountCentre->deviceKey);
    } catch (const Engine::Error& error) {
        Log::Exception(error);
        return std::nullopt;
    }
}

}  // namespace BKPublic::UniqueIdentifier
