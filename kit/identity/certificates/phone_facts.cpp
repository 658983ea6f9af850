#include "kit/identity/certificates/phone_facts.h"

#include "engine/device/device_facts.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/pub_interface.h"
#include "kit/report/analytics/big_data_base.h"

namespace BKPublic::Cert {

void AddPhoneFacts(C2GS::InstallCer& request) {
    using Facts = GamePlatform::BigDataBase;
    request.sDesc = request.sOS =
        PubCore::Instance()->GetSystemInfo([] { return Engine::DeviceFacts::Read().model; });
    request.sImei = Facts::GetImei();
    request.sMac = RealMac(Facts::GetMAC());
    request.sAndroidID = Facts::GetAndroidID();
}

bool IsThisPhone(const std::string& deviceId) {
    return !deviceId.empty() &&
           deviceId == PubInterfaceMgr::Instance()->GetPubInterface()->GetDeviceUniqueID();
}

std::string RealMac(const std::string& mac) {
    const bool isPlaceholder = mac == "020000000000" || mac.find_first_not_of('0') == std::string::npos;
    return isPlaceholder ? "" : mac;
}

}  // namespace BKPublic::Cert
