#include "kit/report/analytics/net_bigdata.h"

#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_core.h"
#include "kit/net/send_public.h"

namespace BKPublic::GamePlatform {

void NetBigdata::C2GSMaidianMobileInfo() {
    static const PubLog log("bigdatastatistics");
    auto core = PubCore::Instance();
    DeviceFactsReport report{core->GetNetTypeEnumStr(),
                             core->GetSysVersion(),
                             core->GetDeviceType(),
                             core->GetImei(),
                             core->GetIDFA(),
                             Engine::Format("{0}*{1}", Engine::Screen::Width(), Engine::Screen::Height()),
                             core->GetChanelID()};
    for (std::string* text : {&report.system, &report.device, &report.channel})
        *text = Engine::CutBytes(*text, 255);
    if (XB::SendPublic(report))
        log.Info("C2GSMaidianMobileInfo发送成功");
    else
        log.Error("netClient为空!");
}

}  // namespace BKPublic::GamePlatform
