#include "kit/ui/rich_text/rich_text.h"

#include <gmock/gmock.h>

#include "kit/ui/rich_text/emoticon.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace Pemba::UI;
using Engine::Color;
using Engine::Vector2;
using testing::ElementsAre;

namespace {

constexpr Color red{1, 0, 0, 1}, blue{0, 0, 1, 1}, lime{0, 1, 0, 1};

struct RichTexts : testing::Test {
    RichTexts() { SetUp::kit_ui(); }

    RichText& Show(const std::string& content, const std::string& more = "") {
        auto& text = screen
                         .Show(R"({"RichText": {"isCancelTranslated": true, "fontSize": 30)" + more +
                               R"(}, "LayoutRect": {"size": [600, 200]}})")
                         .Need<RichText>("");
        text.SetText(content);
        screen.Step();
        return text;
    }
    // Upper left, upper right, lower right, lower left.
    static std::vector<Color> Colors(const RichText& text, std::size_t quad) {
        std::vector<Color> colors;
        for (std::size_t i = 0; i < 4; ++i)
            colors.push_back(text.CurrentMesh().vertices.at(quad * 4 + i).color);
        return colors;
    }
    static Vector2 At(const RichText& text, std::size_t quad, std::size_t corner) {
        return text.CurrentMesh().vertices.at(quad * 4 + corner).position;
    }
    static Vector2 OnScreen(const RichText& text, std::size_t character) {
        Vector2 low = At(text, character, 3), high = At(text, character, 1);
        auto place = text.Owner().transform.ToWorld({(low.x + high.x) / 2, (low.y + high.y) / 2, 0});
        return {place.x, place.y};
    }

    LogCapture log;
    TestScreen screen;
};

}  // namespace

TEST_F(RichTexts, ColourTheirCharacters) {
    auto& text = Show("<c=red>a</c><c=red,blue>bc</c><g=red,blue,lime>d</g><c=red,nothing,blue>e</c>");
    EXPECT_THAT(Colors(text, 0), testing::Each(red));
    Color half{0.5f, 0, 0.5f, 1};
    EXPECT_THAT(Colors(text, 1), ElementsAre(red, half, half, red));
    EXPECT_THAT(Colors(text, 2), ElementsAre(half, blue, blue, half));
    EXPECT_THAT(Colors(text, 3), ElementsAre(red, blue, lime, red));
    EXPECT_THAT(Colors(text, 4), testing::Each(red));

    // The outer one comes after the inner one. All fade with the text.
    text.SetText("<c=red>a<c=blue>b</c></c>");
    text.SetColor({1, 1, 1, 0.5f});
    screen.Step();
    EXPECT_THAT(Colors(text, 1), testing::Each(Color{1, 0, 0, 0.5f}));
    text.SetColor({1, 1, 1, 0});
    screen.Step();
    EXPECT_THAT(Colors(text, 1), testing::Each(Color{1, 1, 1, 0}));
}

TEST_F(RichTexts, DrawLinesAlongTheirCharacters) {
    auto& text = Show("<u=lime>ab</u>");
    ASSERT_EQ(text.CurrentMesh().vertices.size(), 3u * 4);
    EXPECT_THAT(Colors(text, 2), testing::Each(lime));
    EXPECT_EQ(At(text, 2, 3).x, At(text, 0, 3).x);
    EXPECT_EQ(At(text, 2, 2).x, At(text, 1, 2).x);
    EXPECT_EQ(At(text, 2, 0).y - At(text, 2, 3).y, 2);
    EXPECT_LT(At(text, 2, 0).y, At(text, 0, 3).y);

    // In the characters' own colours, over the gap between them.
    text.SetText("<s><c=red>a</c> <c=blue>b</c></s>");
    screen.Step();
    ASSERT_EQ(text.CurrentMesh().vertices.size(), 6u * 4);
    EXPECT_THAT(Colors(text, 3), testing::Each(red));
    EXPECT_THAT(Colors(text, 4), testing::Each(red));
    EXPECT_THAT(Colors(text, 5), testing::Each(blue));
    EXPECT_EQ(At(text, 4, 1), At(text, 5, 0));

    // One for each line of the text.
    text.SetText("<u>喵\n喵</u>");
    screen.Step();
    EXPECT_EQ(text.CurrentMesh().vertices.size(), (3u + 2) * 4);
}

TEST_F(RichTexts, HandOutTheirLinks) {
    auto& text = Show("<a=shop><a=inner>喵</a>喵</a> 喵<a=help>喵</a>");
    std::vector<std::string> clicked;
    text.onLink.Add([&](std::string link) { clicked.push_back(link); });
    for (std::size_t character : {1, 3, 4}) TestScreen::Click(OnScreen(text, character));
    EXPECT_THAT(clicked, ElementsAre("shop", "help"));
    TestScreen::Click(OnScreen(text, 0));  // Two lie there, but one finger means one.
    EXPECT_EQ(clicked.size(), 3u);
    text.SetText("喵喵喵喵喵<a=new>喵</a>");
    screen.Step();
    for (std::size_t character : {0, 1, 2, 3, 4}) TestScreen::Click(OnScreen(text, character));
    EXPECT_EQ(clicked.size(), 3u);
}

TEST_F(RichTexts, ShowMovingPictures) {
    auto picture = Engine::Asset::Make<Engine::Texture>(1, 1);
    std::vector<Engine::Ref<Engine::Sprite>> sprites;
    for (int i = 0; i < 3; ++i) sprites.push_back(Engine::Sprite::Of(*picture));
    auto& text = Show("");
    text.SetSpriteGroup({"paws", sprites});
    text.SetText("喵<img=paws,0,2,0.1>");
    screen.Step(0.01f);
    auto icon = text.Owner().Child("emoticon")->Get<Emoticon>();
    EXPECT_TRUE(icon->Owner().Active());
    EXPECT_EQ(icon->Sprite(), sprites[0]);
    EXPECT_EQ(icon->Frame().Width(), 30);
    EXPECT_EQ(icon->Owner().transform.localPosition.x, At(text, 1, 3).x);
    for (int i : {1, 2, 0, 1}) {
        screen.Step(0.1f);
        EXPECT_EQ(icon->Sprite(), sprites[static_cast<std::size_t>(i)]);
    }
    // A copy has its own.
    auto& copy = text.Owner().Clone(&screen.canvas);
    copy.Get<RichText>()->SetText("<img=paws,9>喵<img=paws>");
    screen.Step();
    EXPECT_EQ(copy.ChildCount(), 2u);
    EXPECT_EQ(text.Owner().ChildCount(), 1u);
    text.SetText("喵<img=claws>");
    screen.Step();
    EXPECT_TRUE(icon->CurrentMesh().vertices.empty()) << "there is no such group";
    text.SetText("喵");
    screen.Step();
    EXPECT_FALSE(icon->Owner().Active());
}

TEST_F(RichTexts, Wave) {
    auto& text = Show("喵喵");
    Vector2 still[] = {At(text, 0, 0), At(text, 1, 0)};
    text.SetText("<w>喵喵</w>");
    for (int i = 0; i < 3; ++i) {
        screen.Step(0.1f);
        auto seconds = static_cast<float>(screen.world.time.sinceStart);
        for (std::size_t c : {0, 1})
            EXPECT_NEAR(At(text, c, 0).y - still[c].y, 2 * std::sin(3 * seconds + static_cast<float>(c)),
                        0.01f);
    }
}

TEST_F(RichTexts, ShowWhatPlayersWriteAsItIs) {
    auto& text = Show("<b>x</b>");
    float bold = text.PreferredWidth();
    for (const char* wrong : {"<u>cat", "<b>x</i>", "<a=1><b>x</a></b>"}) {
        text.SetText(wrong);
        EXPECT_EQ(text.ShownText(), wrong);
        EXPECT_GT(text.PreferredWidth(), bold * 3) << wrong;
    }
    for (const char* strange :
         {"<w=nan,inf,1e38>x</w>", "<img=,99999999999,-7>x", "<img=x,2147483646,2147483647>",
          "<size=1e30>x</size>", "<size=99999>﷽</size>", "<quad size=1e30 width=nan>",
          "<g=>x</g><c=,>x</c><u=,red>x</u>"}) {
        text.SetText(strange);
        for (int i = 0; i < 4; ++i) screen.Step();
    }
    EXPECT_THAT(log.Texts(), ElementsAre());
}
