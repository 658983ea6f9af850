/*
 * Stores the answer's "view" text as the zone, or "公网" when the answer is no JSON object, and then
 * calls the waiting callback.
 */
#include "kit/net/bk_net_zone.h"

#include <utility>

#include "kit/foundation/web/http_client.h"

namespace BKPublic {

const Engine::SettingsGroup<ZoneService> zoneService("netZone");

void BKNetZone::Update(NetZoneCallBack callback) {
    netzoneCallback = std::move(callback);
    auto read = [](std::shared_ptr<Engine::WebRequest> answer) {
        auto zone = Engine::Json::Parse(answer->Bytes());
        curNetZone = zone && zone->IsObject() ? (*zone)["view"].ToText() : "公网";
        // The slot is emptied first, so the callback may call Update again.
        if (auto waiting = std::exchange(netzoneCallback, nullptr)) waiting();
    };
    WebUtil::HttpClient::Get(zoneService->url, read, 0);
}

}  // namespace BKPublic
