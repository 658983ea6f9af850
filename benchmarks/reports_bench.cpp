/*
 * Compares reporting an event of the game with enciphering a text of about the same size. A local
 * HTTP server is named as the address for the events, so the posts need no outside service. The
 * settings are loaded first and the address is set afterwards, so that it replaces a loaded one.
 */
#include "benchmarks/ratio.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/scene/world.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/report/analytics/bigdata_common.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using BKPublic::GamePlatform::BigdataCommon;
using BKPublic::GamePlatform::DesTool;

int main() {
    TestApp app;
    Java::RegisterDeviceClasses();
    Engine::Settings::Load("settings/host");
    Tools::HttpServer collector;
    collector.Answer("/", "thanks");
    using Engine::Json;
    Engine::Settings::Set("analytics.normal.events", Json::Array{collector.Url("/")});
    Engine::Log::ShowOnConsole(false);
    Engine::World world;
    FakeGame game;

    // As long as the lines that events become.
    const std::string line(150, 'x');
    auto events = BigdataCommon::Instance();
    Bench::Ratio(
        "an event of the game", "enciphering its text", 3,
        [&] {
            // Both sides repeat their work 20 times, so the ratio holds for one event against one
            // text.
            for (int i = 0; i < 20; ++i)
                events->CustomizeLog("screen", "level", "open", "some context", "more");
        },
        [&] {
            // Checking the result also keeps the enciphering from being dropped as unused.
            for (int i = 0; i < 20; ++i)
                if (DesTool::Encrypt(line, "Ev3nts-k").empty()) std::abort();
        },
        20);  // The posts go their way in later frames, which aren't measured here.
}
