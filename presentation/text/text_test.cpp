#include <gmock/gmock.h>

#include <thread>

#include "engine/device/application.h"
#include "presentation/text/acquire_resource_by_net.h"
#include "tests/support/test_app.h"
#include "tests/support/test_screen.h"
#include "tools/http_server/http_server.h"

using testing::ElementsAre;

namespace {

struct Links : testing::Test {
    static void SetUpTestSuite() {
        Engine::ComponentClass::Register<HyperlinkText, DAvevorizi::AcquireResourceByNet>();
    }

    // Clicks at that share of the text's rectangle and gives what the links told.
    std::vector<std::string> Click(float x, float y) {
        clicked.clear();
        auto corners = text->Owner().Need<Engine::LayoutRect>("").Corners();
        screen.Click({corners[0].x + (corners[2].x - corners[0].x) * x,
                      corners[0].y + (corners[2].y - corners[0].y) * y});
        return clicked;
    }
    void Show(const std::string& shown) {
        text->SetText(shown);
        screen.Step();
    }

    TestApp app;
    TestScreen screen;
    Engine::Ref<HyperlinkText> text = screen
                                          .Show(R"({"name": "Text", "LayoutRect": {"size": [300, 100]},
        "HyperlinkText": {"fontSize": 20}, "AcquireResourceByNet": {}})")
                                          .Get<HyperlinkText>();
    std::vector<std::string> clicked;
};

}  // namespace

TEST_F(Links, AreColouredAndCanBeClicked) {
    text->onHrefClick.Add([this](const std::string& value) { clicked.push_back(value); });
    std::string opened;
    Engine::Application::urlOpener = [&](const std::string& url) { opened = url; };

    Show("<textLink text = 7>a gift for you</textLink> or <url>https://cats.example</url>");
    EXPECT_EQ(text->ShownText(),
              "<color=#c46cdf>a gift for you</color> or "
              "<color=#c46cdf><i>https://cats.example</i></color>");
    EXPECT_THAT(Click(0.1f, 0.9f), ElementsAre("7"));
    EXPECT_THAT(Click(0.1f, 0.66f), ElementsAre("https://cats.example"));
    EXPECT_EQ(opened, "https://cats.example");
    EXPECT_THAT(Click(0.9f, 0.1f), ElementsAre());
    EXPECT_TRUE(text->Text().starts_with("<textLink")) << "what was set stays";

    Show("<textLink text = 7>a gift for each of the cats in this house</textLink>");
    EXPECT_THAT(Click(0.5f, 0.9f), ElementsAre("7"));
    EXPECT_THAT(Click(0.05f, 0.66f), ElementsAre("7"));
    EXPECT_THAT(Click(0.7f, 0.66f), ElementsAre()) << "its second line is short";

    for (const char* plain :
         {"<textLink text = a b>c</textLink>", "<textLink text=1>c</textLink>", "<url>open"}) {
        Show(plain);
        EXPECT_EQ(text->ShownText(), plain);
        EXPECT_THAT(Click(0.05f, 0.9f), ElementsAre());
        EXPECT_THAT(Click(0.6f, 0.9f), ElementsAre()) << "where a link stood before";
    }
    Engine::Application::urlOpener = nullptr;
}

TEST_F(Links, PicturesComeFromTheirAddress) {
    Tools::HttpServer server;
    server.Answer("/cat.png", Engine::Asset::Make<Engine::Texture>(3, 2)->EncodePng());
    auto image = screen.Show(R"({"name": "Image", "Image": {}})").Get<Engine::Image>();
    auto net = text->Owner().Get<DAvevorizi::AcquireResourceByNet>();
    for (const char* path : {"/nothing.png", "/cat.png"}) {
        EXPECT_FALSE(image->Sprite());
        net->SetSpriteByURL(server.Url(path), image);
        for (int frame = 0; frame < 200 && !image->Sprite(); ++frame) {
            screen.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    ASSERT_TRUE(image->Sprite());
    EXPECT_EQ(image->Sprite()->area.width, 3);
}
