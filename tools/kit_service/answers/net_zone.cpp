#include "kit/net/bk_net_zone.h"
#include "tools/kit_service/answers.h"

namespace Answers {

// Tells a device where in the network it is.
void net_zone(Tools::WebServices& services) {
    services.Add({BKPublic::zoneService->url}, [](Tools::HttpServer& server) {
        server.Answer("/", [](const Tools::HttpCall& call) {
            if (call.path != "/") return Tools::HttpAnswer{.status = 404, .body = "not here"};
            return Tools::Tell({{"ip", "127.0.0.1"}, {"view", "内网"}});
        });
    });
}

}  // namespace Answers
