#include "kit/report/analytics/big_data_base.h"

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/pub_core.h"

namespace BKPublic::GamePlatform {

std::string BigDataBase::GetCurTime() { return Engine::Clock::Text(Engine::Clock::UnixSeconds()); }

std::string BigDataBase::GetMAC() {
    if (!PubCore::Instance()->canGetPrivateInformation) return "";
    for (const auto& network : Engine::NetworkInterfaces())
        if (network.name == "en0" || !network.hardwareAddress.empty())
            return Engine::ToLower(network.hardwareAddress);
    return "";
}

std::string BigDataBase::GetBuild() { return PubCore::Instance()->GetBuild(); }
std::string BigDataBase::GetNetType() { return PubCore::Instance()->GetNetType(); }
std::string BigDataBase::GetNetTypeEnumStr() { return PubCore::Instance()->GetNetTypeEnumStr(); }
std::string BigDataBase::GetIPLocal() { return PubCore::Instance()->GetIPLocal(); }
std::string BigDataBase::GetAppsTimeInfo() { return PubCore::Instance()->GetAppsTimeInfo(); }
std::string BigDataBase::GetImei() { return PubCore::Instance()->GetImei(); }
std::string BigDataBase::GetAndroidID() { return PubCore::Instance()->GetAndroidID(); }
std::string BigDataBase::GetLocale() { return PubCore::Instance()->GetLocale(); }
std::string BigDataBase::GetSysVersion() { return PubCore::Instance()->GetSysVersion(); }
std::string BigDataBase::GetDeviceType() { return PubCore::Instance()->GetDeviceType(); }

}  // namespace BKPublic::GamePlatform
