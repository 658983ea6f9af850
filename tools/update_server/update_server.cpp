#include "tools/update_server/update_server.h"

#include "kit/foundation/files/ini_file.h"

namespace Tools {

void ServeUpdates(HttpServer& server, const Engine::Path& content) {
    Engine::Path assets = content / "package/assets";
    server.AnswerFrom("/r41/", content / "abs");
    server.Answer("/r41/r41.zip", [assets](const HttpCall&) {
        return HttpAnswer{.body = Engine::ReadFile(assets / "r41.zip").value(), .type = "application/zip"};
    });

    BKPublic::IniFile update, announcement, patch;
    update.Load(assets / "update.ini");
    announcement["Setting"] = update["Setting"];
    patch["MD5"] = update["MD5"];
    patch["SIZE"] = update["SIZE"];
    server.Answer("/r41/update.ini", announcement.ToText());
    server.Answer("/r41/patch.txt", patch.ToText());

    // A record of eleven fields that nobody reads, then country and continent.
    server.Answer("/ipinfo",
                  R"({"code": 0, "msg": "ok", "data": ["","","","","","","","","","","","CN","AP"]})");
}

}  // namespace Tools
