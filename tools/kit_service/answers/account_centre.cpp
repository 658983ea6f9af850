#include "tools/kit_service/account_centre.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/web/account_centre.h"
#include "tools/http_server/lead_host.h"
#include "tools/kit_service/answers.h"
#include "tools/kit_service/uploads.h"

using BKPublic::accountCentre;

namespace {

std::string NewIdentifier() { return Engine::ToHex(Engine::RandomBytes(8)); }

}  // namespace

namespace Answers {

void account_centre(Tools::WebServices& services) {
    std::vector<std::string> urls{std::string("http://") + Tools::accountCentreForServers};
    for (const auto* environment :
         {&accountCentre->productCN, &accountCentre->productTW, &accountCentre->reviewCN,
          &accountCentre->reviewIOS, &accountCentre->developCN, &accountCentre->developTW,
          &accountCentre->developInternal}) {
        for (const auto& host : environment->hosts) urls.push_back("https://" + host);
        for (const auto& address : environment->addresses) urls.push_back("https://" + address);
    }
    auto centre = std::make_shared<Tools::AccountCentre>(
        services.folder.empty() ? Engine::Path() : services.folder / "accounts.json", services.deliver);
    services.Add(std::move(urls), [centre, tokens = services.accessTokens](Tools::HttpServer& server) {
        centre->Serve(server);
        server.Answer("/kf/uploadfiles", &Tools::TakeUploads);
        // For game servers: whom the social network knows by a token.
        server.Answer("/inner/person", [tokens](const Tools::HttpCall& call) {
            return Tools::Tell({{"id", tokens->UserOf(call.Field("token"))}});
        });
        // The server keeps the centre with this answer.
        server.Answer(
            "/mpf/ios_getidentifier", [centre, key = accountCentre->deviceKey](const Tools::HttpCall&) {
                std::string hidden = Engine::Encipher(Engine::Cipher::DesEcb, key, NewIdentifier());
                return Tools::HttpAnswer{.body = "0," + Engine::ToHex(hidden, Engine::HexCase::Upper)};
            });
    });
}

}  // namespace Answers
