/*
 * Shows small panels with a translated text, picture or sound and checks what the widgets make of
 * their keys. The fixture loads the English dictionary, and tests load another one to see the
 * widgets follow. A fake game hands out the sprites and notes the paths it was asked for. The last
 * test needs no screen, as it only turns strings into strings.
 */
#include <gmock/gmock.h>

#include "engine/audio/audio_output.h"
#include "engine/ui/button.h"
#include "kit/ui/format_convert.h"
#include "kit/ui/pub_audio_source.h"
#include "kit/ui/pub_image.h"
#include "kit/ui/pub_text.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::UI;
using testing::ElementsAre;
using testing::EndsWith;
using XB::International::TranslatorManager;

namespace {

// Writes down the paths in the order they are asked for; only "missing" has no sprite.
struct Game : FakeGame {
    std::vector<std::string> asked;
    Engine::Ref<Engine::Sprite> sprite = Engine::Sprite::Of(*Engine::Asset::Make<Engine::Texture>(1, 1));
    Engine::Ref<Engine::Sprite> LoadSprite(const std::string& path) override {
        asked.push_back(path);
        return path == "missing" ? nullptr : sprite;
    }
};

struct TranslatedWidgets : testing::Test {
    TranslatedWidgets() {
        SetUp::kit_ui();
        translator->InitData("English");
    }

    LogCapture log;
    GameContent content;
    TestScreen screen;
    std::shared_ptr<TranslatorManager> translator = TranslatorManager::Instance();
};

}  // namespace

TEST_F(TranslatedWidgets, FollowTheLanguage) {
    auto& text = screen.Show(R"({"PubText": {"text": "as it was"}})").Need<PubText>("");
    EXPECT_EQ(text.Text(), "as it was");
    text.SetKey("{0}秒后可重试", {{"{0}", "3"}});
    EXPECT_EQ(text.Text(), "Try again in 3 s");
    // The widget keeps its key and its parameters, so a new language alone changes the text.
    translator->InitData("Japanese");
    EXPECT_EQ(text.Text(), "3秒後に再試行できます");
    // Without parameters the placeholder is left as it is.
    text.SetKey("{0}秒后可重试");
    EXPECT_EQ(text.Text(), "{0}秒後に再試行できます");
    text.SetKey("没有翻译");
    EXPECT_EQ(text.Text(), "没有翻译");
    text.isCancelTranslated = true;
    text.SetKey("确定");
    EXPECT_EQ(text.Text(), "确定");
}

TEST_F(TranslatedWidgets, ShowPicturesThatTheGameHas) {
    // Must exist before the panel is shown, since the image asks for its sprite at once.
    Game game;
    translator->InitData("English", {{"logo", "english\\logo"}});
    auto& image = screen.Show(R"({"PubImage": {"LanKey": "ui\\logo"}})").Need<PubImage>("");
    EXPECT_EQ(image.Sprite(), game.sprite);
    image.SetKey("missing");
    // A failed load leaves the last picture in place and logs an error.
    EXPECT_EQ(image.Sprite(), game.sprite);
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), ElementsAre("there is no sprite missing"));
    image.isCancelTranslated = true;
    image.SetKey("logo");
    // Backslashes have become slashes. The last path shows that PubImage still looks up its key
    // when isCancelTranslated is set, unlike PubText.
    EXPECT_THAT(game.asked, ElementsAre("ui/logo", "missing", "english/logo"));
}

TEST_F(TranslatedWidgets, PlaySoundsThatOutliveThem) {
    Engine::ComponentClass::Register<Engine::AudioSource>();
    Engine::AudioOutput output(screen.world);
    auto& panel = screen.Show(
        R"({"PubAudioSource": {}, "Button": {"onClick": [{"target": "", "operation": "Play"}]}})");
    auto& button = panel.Need<Engine::Button>("");
    button.onClick();
    EXPECT_THAT(log.Texts(),
                ElementsAre(EndsWith("audioClip is null"), EndsWith("Trying to play null audio source!")));
    // 44100 samples at 44100 a second last one second, longer than the single step below.
    panel.Get<PubAudioSource>()->clip =
        Engine::Asset::Make<Engine::AudioClip>(std::vector<std::int16_t>(44100, 9), 1, 44100);
    button.onClick();
    // The sound plays on an object of its own, so the end of the panel must not cut it off.
    panel.DestroyNow();
    screen.Step();
    EXPECT_TRUE(
        Engine::SceneObject::Find("prefab/PublicSoundPlayer")->Get<Engine::AudioSource>()->IsPlaying());
}

TEST(FormatConvert, TurnsTheServersMarksIntoTags) {
    // A colour takes eight digits or six, and something must follow it: "#c22222222" ends its
    // text, so six digits count and "22" stays. "#c000000" at the end and "#c12" are left alone
    // for the same reason or for want of digits. Unknown marks such as "#x" stay too, and a colour
    // without "#n" is never closed.
    for (auto [marks, tags] : {std::pair{"#R警告#n#r", "<color=red>警告</color>\n"},
                               {"#A#D#x", "<color=#FFFFFF><color=#00FF00>#x"},
                               {"#c12abEFx#c12abEF#c000000", "<color=#12abEF>x<color=#12abEF>#c000000"},
                               {"#c11111111 #c22222222", "<color=#11111111> <color=#222222>22"},
                               {"#cc0000000Cat#n", "<color=#c0000000>Cat</color>"},
                               {"#c12", "#c12"}})
        EXPECT_EQ(FormatConvert::ConvertText(marks), tags);
}
