/*
 * Plays the player on a test screen: input goes to the engine's pointer and keyboard, then a step
 * of the screen and one Draw follow, and the tests look at what has reached the content, the game
 * and the window's place. The game's button fills the whole screen, so a click that the overlay
 * doesn't take is counted in gameClicks.
 */
#include "debug/gui/surface.h"

#include <gmock/gmock.h>

#include "debug/gui/controls.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using Engine::Key;
using Engine::Rect;
using Engine::Vector2;

namespace {

// A window over a game that is one large button.
struct Overlay : testing::Test {
    TestScreen screen;
    Engine::Input input{screen.world};
    Engine::Button& game = screen.Show(R"({"LayoutRect": {"size": [1334, 750]}, "Image": {}, "Button": {}})")
                               .Need<Engine::Button>("");
    int gameClicks = 0;
    Gui::Surface surface{Engine::SceneObject::Create("Overlay")};
    Rect place{100, 50, 400, 300};
    float scale = 1;
    std::function<void()> content = [] {};

    // The first frame tells the shield what is covered, before a test clicks.
    Overlay() {
        game.onClick.Add([this] { ++gameClicks; });
        Frame();
    }
    void Frame() {
        screen.Step();
        surface.Draw("Test", place, Gui::Fit::Place, scale, content);
    }
    // In units from the upper left, as the window has them.
    void Point(Vector2 at) { input.pointer.MoveTo({at.x * scale, 750 - at.y * scale}); }
    void Click(Vector2 at) {
        Point(at);
        input.pointer.Press();
        Frame();
        input.pointer.Release();
        for (int i = 0; i < 3; ++i) Frame();
    }
    void Drag(Vector2 from, Vector2 to) {
        Point(from);
        input.pointer.Press();
        // The library has to see the press on the title before the pointer moves, or nothing is
        // dragged.
        Frame();
        Point(to);
        Frame();
        input.pointer.Release();
        Frame();
    }
};

}  // namespace

TEST_F(Overlay, TakesOnlyWhatItCoversFromTheGame) {
    int clicks = 0;
    content = [&] { clicks += Gui::Button("Press", {200, 100}); };
    for (float size : {1.0f, 2.0f}) {
        SCOPED_TRACE(size);
        scale = size;
        clicks = gameClicks = 0;
        // Until a frame is drawn, the shield knows the pixels of the old scale.
        Frame();
        Click({150, 120});
        EXPECT_EQ(clicks, 1);
        EXPECT_EQ(gameClicks, 0);
        // Left of the window: at scale 2 this is pixel 120, and the window begins at 200.
        Click({60, 120});
        EXPECT_EQ(clicks, 1);
        EXPECT_EQ(gameClicks, 1);
    }
}

TEST_F(Overlay, IsMovedByItsTitleAndByCode) {
    Drag({200, 60}, {230, 160});
    EXPECT_EQ(place, (Rect{130, 150, 400, 300}));
    Drag({200, 300}, {230, 400});  // By what isn't its title.
    EXPECT_EQ(place, (Rect{130, 150, 400, 300}));
    place = {10, 20, 300, 200};
    Frame();
    Frame();
    EXPECT_EQ(place, (Rect{10, 20, 300, 200}));
    content = [&] { place.width = 350; };
    Frame();
    EXPECT_EQ(place.width, 350);
}

TEST_F(Overlay, HoldsStillWhileASliderChangesItsOwnSize) {
    content = [&] { place.width = Gui::Slider("width", place.width, 100, 1000, Gui::RoomLeft()); };
    Frame();
    // The slider is 384 wide and begins at 108, as the window's 400 lose 8 of padding on either
    // side. So 400 is 0.76 of the way from 100 to 1000, about 784; the grab's width shifts that a
    // little.
    Point({400, 100});
    input.pointer.Press();
    for (int i = 0; i < 5; ++i) {
        Frame();
        EXPECT_EQ(place.width, 400);
    }
    input.pointer.Release();
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_NEAR(place.width, 800, 50);
}

TEST_F(Overlay, TakesTextInAnyLanguageWhileItIsTouchedLast) {
    std::string text;
    content = [&] { Gui::TextField("field", text, 0); };
    Frame();
    auto type = [&](const std::string& typed) {
        input.keyboard.Type(typed);
        Frame();
        Frame();
    };
    // The field has not been touched yet, so this letter must not appear in it.
    type("a");
    Click({200, 100});
    EXPECT_TRUE(Engine::EventSystem::Current().WantsText());
    type("猫喵");
    type("b");
    input.keyboard.Press(Key::Backspace);
    Frame();
    input.keyboard.Release(Key::Backspace);
    Frame();
    EXPECT_EQ(text, "猫喵");
    // All that was typed in one slow frame counts, in its order.
    input.keyboard.Type("abc");
    // Two backspaces leave 猫喵a, Home and Right go behind 猫, Delete takes 喵, and the d typed next
    // makes 猫da.
    for (Key key : {Key::Backspace, Key::Backspace, Key::Home, Key::Right, Key::Delete}) {
        input.keyboard.Press(key);
        input.keyboard.Release(key);
    }
    type("d");
    EXPECT_EQ(text, "猫da");
    // Below the window, which ends at 350, so the game gets the keys.
    Click({20, 700});
    type("c");
    EXPECT_EQ(text, "猫da");
    // Also a click into the field and what was typed after it, in the same frame.
    Point({200, 100});
    input.pointer.Press();
    input.pointer.Release();
    input.keyboard.Press(Key::End);
    type("!");
    EXPECT_EQ(text, "猫da!");
    Click({20, 700});
    EXPECT_FALSE(Engine::EventSystem::Current().WantsText());
}

TEST_F(Overlay, GoesOnAfterAnErrorInTheMidstOfItsControls) {
    LogCapture log;
    content = [] {
        Gui::ScrollView list("list", {100, 100});
        Gui::Box box;
        Gui::BoldLetters bold;
        throw Engine::Error("a page failed");
    };
    for (int i = 0; i < 5; ++i) Frame();
    // Five frames fail, but the same error in a row is logged once.
    EXPECT_THAT(log.Texts(), testing::ElementsAre("a page failed"));
}

// The library has numbers for the points of 16,383 letters in one window.
TEST_F(Overlay, SurvivesMoreLettersThanCanBeNumbered) {
    std::string text;
    for (int i = 0; i < 100'000; ++i) text += "猫";
    content = [&] { Gui::Label(text); };
    // On the screen this is 1200 by 700 pixels. With letters of 3 pixels (16 * 0.2, rounded), far
    // more than 16,383 are in sight.
    place = {0, 0, 6000, 3500};
    scale = 0.2f;
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_TRUE(TestScreen::Picture());
}

TEST_F(Overlay, ReadsTagsAndShowsWhatIsNone) {
    struct Case {
        std::string_view text, seen;
    };
    using namespace std::literals;
    // Plain ends the last row too, so a final line break shows twice. The sv keeps the zero byte,
    // at which a bare literal would end.
    for (auto [text, seen] : {Case{"<color=red>a</color> <b>b</b>", "a b\n"}, Case{"<b>open", "<b>open\n"},
                              Case{"a\r\nb\n", "a\nb\n\n"}, Case{"half \xE4\xB8", "half \uFFFD\uFFFD\n"},
                              Case{"a\0b"sv, "a\uFFFDb\n"}})
        EXPECT_EQ(Gui::RichText(text, {}).Plain(), seen);
    Gui::RichText rows("twenty letters in row\nx", {});
    // The first row breaks in two and the x makes a third, hence three halves of the height. The 5
    // units give the second part room, as the break can come a little before the middle.
    Vector2 whole = rows.SizeIn(0), cut = rows.SizeIn(whole.x / 2 + 5);
    EXPECT_EQ(cut.y, whole.y / 2 * 3);
    EXPECT_LT(cut.x, whole.x / 2 + 5);
}
