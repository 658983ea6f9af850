/*
 * Tests the debug pages from the tree in which they are registered to the window that shows them.
 * Simple parts, such as the frame counter and the text of values, are tested alone; the rest runs
 * in a fixture with an app, a screen, input and captured logs. Where a window is opened, the tests
 * step the screen before they check it, and some destroy the window and open it again to see what
 * was kept. Expected numbers are written out, so a changed limit or format has to be changed here
 * too.
 */
#include <gmock/gmock.h>

#include <ranges>
#include <thread>

#include "debug/pages/debuger_manager.h"
#include "debug/pages/runtime_memory_information_window.h"
#include "debug/pages/value_text.h"
#include "engine/device/preferences.h"
#include "engine/input/input.h"
#include "tests/support/framework_log.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tests/support/test_screen.h"

using namespace DAvevorizi;
using Engine::LogKind;
using Engine::Rect;

namespace {

// Writes each call it hears into a list shared by all pages of a test, so that their order can be
// checked. The list is only referred to and has to outlive the page.
struct Page : IDebuggerWindow {
    std::string name;
    std::vector<std::string>& told;
    Page(std::string called, std::vector<std::string>& hears) : name(std::move(called)), told(hears) {}
    void OnEnter() override { told.push_back("enter " + name); }
    void OnLeave() override { told.push_back("leave " + name); }
    void OnUpdate(float, float) override { told.push_back("update " + name); }
    void Shutdown() override { told.push_back("shut " + name); }
};

struct DebugPages : testing::Test {
    TestApp app;
    TestScreen screen;
    // Declared after the screen, because it is built from the screen's world and members are made
    // in the order of their declaration.
    Engine::Input input{screen.world};
    FrameworkLog framework;
    LogCapture log;
};

}  // namespace

TEST_F(DebugPages, StandInATree) {
    std::vector<std::string> told;
    DebuggerWindowGroup root;
    auto add = [&](const char* path) {
        root.RegisterDebuggerWindow(path, std::make_shared<Page>(path, told));
    };
    for (const char* path : {"Log", "Facts/Input/Touch", "Facts/Input/Keys", "Facts/Time", "Log"}) add(path);
    EXPECT_THAT(root.GetDebuggerWindowNames(), testing::ElementsAre("Log", "Facts", "Log"));
    // "Log" is a page and can't be a group as well, so nothing can stand below it. The empty path
    // after it names no page at all.
    add("Log/Below");
    add("");
    EXPECT_THAT(
        log.Texts(LogKind::Error),
        testing::ElementsAre("Debugger window has been registered.",
                             "Debugger window has been registered, can not create debugger window group.",
                             "Path is invalid."));

    EXPECT_TRUE(root.GetDebuggerWindow("Facts/Input/Keys"));
    // In turn: no name, a level left out, a step below a page, the wrong case, and an empty name
    // after the last slash.
    for (const char* path : {"", "Facts/Keys", "Log/Below", "facts", "Facts/"})
        EXPECT_FALSE(root.GetDebuggerWindow(path)) << path;
    EXPECT_FALSE(root.SelectDebuggerWindow("Facts/Input/Mouse"));
    EXPECT_TRUE(root.SelectDebuggerWindow("Facts/Input/Keys"));
    // The root was never entered, so choosing a page neither enters nor leaves one.
    EXPECT_THAT(told, testing::IsEmpty());
    // The call passes through two groups and reaches the chosen page only; its neighbours hear
    // nothing.
    root.OnUpdate(0, 0);
    root.OnLeave();
    EXPECT_THAT(told, testing::ElementsAre("update Facts/Input/Keys", "leave Facts/Input/Keys"));
}

TEST(FpsCounter, CountsThePlayersTime) {
    FpsCounter counter(0.5f);
    // The first argument is 0 throughout, which shows that only real time counts. 100 frames take
    // about 1.67 seconds, enough for several intervals of 0.5.
    for (int i = 0; i < 100; ++i) counter.Update(0, 1 / 60.0f);
    EXPECT_NEAR(counter.CurrentFps(), 60, 0.01);
    // One measurement mixes both speeds. The 5 seconds that follow replace it with later ones, of
    // about 10 frames each.
    for (int i = 0; i < 100; ++i) counter.Update(0, 1 / 20.0f);
    EXPECT_NEAR(counter.CurrentFps(), 20, 0.01);
}

TEST(ValueText, WritesFactsAsPagesShowThem) {
    struct Case {
        ValueText value;
        const char* text;
    };
    // Floats and doubles differ in their digits, a whole float has no decimals, a vector shows one
    // and a rectangle two.
    for (const auto& [value, text] :
         {Case{1.0f, "1"}, Case{1 / 3.0f, "0.3333333"}, Case{1 / 3.0, "0.333333333333333"},
          Case{true, "True"}, Case{-7, "-7"}, Case{Engine::Vector2{12, -3.5f}, "(12.0, -3.5)"},
          Case{LogKind::Info, "Info"},
          Case{Rect{0, 0, 1080, 2160}, "(x:0.00, y:0.00, width:1080.00, height:2160.00)"}})
        EXPECT_EQ(value.text, text);
}

TEST_F(DebugPages, KeepTheNewestLinesOfAllThreads) {
    ConsoleWindow console;
    console.Initialize();
    // Counted as an error below, while the exception after it counts as fatal.
    Engine::Log::Write({LogKind::Assert, "no", ""});
    Engine::Log::Write({LogKind::Exception, "never", ""});
    // Joined at once, so the warning is written before the count and its place among the lines is
    // certain.
    std::thread([] { Engine::Log::Warning("from elsewhere"); }).join();
    console.RefreshCount();
    EXPECT_EQ(console.ErrorCount(), 1);
    EXPECT_EQ(console.FatalCount(), 1);
    EXPECT_EQ(console.WarningCount(), 1);
    // Makes 302 lines in all. The console keeps 300, so the two oldest, the assert and the
    // exception, are gone, while the warning is just kept.
    for (int i = 0; i < 299; ++i) Engine::Log::Info("more");
    console.RefreshCount();
    EXPECT_EQ(console.InfoCount(), 299);
    EXPECT_EQ(console.WarningCount(), 1);
    EXPECT_EQ(console.FatalCount(), 0);
    // After the shutdown the console neither keeps its old lines nor hears new ones.
    console.Shutdown();
    Engine::Log::Info("too late");
    console.RefreshCount();
    EXPECT_EQ(console.InfoCount(), 0);

    std::vector<std::size_t> lengths;
    // Lengths around the limit of 16282: an empty text still gives one empty piece, one letter too
    // many gives a second piece of 1, and twice the limit gives two full pieces and no empty
    // third.
    for (std::size_t length : {0, 16282, 16283, 32564})
        AvoidStringTooLongErrorShowText(std::string(length, 'a'),
                                        [&](const std::string& piece) { lengths.push_back(piece.size()); });
    EXPECT_THAT(lengths, testing::ElementsAre(0, 16282, 16282, 1, 16282, 16282));
}

TEST_F(DebugPages, AreFoundWhereTheyWereLeft) {
    // The first run finds the defaults and changes them; the second opens a new manager and finds
    // what the first one left.
    for (int run = 0; run < 2; ++run) {
        DebugerManager& manager = DebugerManager::Open();
        screen.Step();
        if (run == 0) {
            EXPECT_EQ(manager.WindowRect(), DebugerManager::DefaultWindowRect);
            manager.SetWindowRect({100, 20, 500, 350});  // While the icon is shown.
            manager.SetWindowScale(2);
            screen.Step();
        } else {
            EXPECT_EQ(manager.WindowRect(), (Rect{100, 20, 500, 350}));
            EXPECT_EQ(manager.WindowScale(), 2);
        }
        manager.Owner().Destroy();
        screen.Step();
    }
    // Written while no manager is open, so that the next one reads them when it starts. All three
    // lie below what is allowed and are raised: the scale to 0.5, the size to 400 by 220. The
    // position is kept.
    Engine::Preferences::SetFloat("Debugger.Window.Scale", 0);
    for (auto side : {"Debugger.Window.Width", "Debugger.Window.Height"})
        Engine::Preferences::SetFloat(side, 100);  // Earlier versions let it shrink so far.
    DebugerManager& manager = DebugerManager::Open();
    screen.Step();
    EXPECT_EQ(manager.WindowScale(), 0.5f);
    EXPECT_EQ(manager.WindowRect(), (Rect{100, 20, 400, 220}));
}

TEST_F(DebugPages, StayInSightAtTheLargestScale) {
    struct Case {
        int width, height;
        float scale;
        Rect window;
    };
    DebugerManager& manager = DebugerManager::Open();
    screen.Step();
    // The scale stops where the screen is still 400 units wide, the least width of a window: 800 /
    // 2 and 600 / 1.5 both give 400. In the second case the screen is about 666 units high, and
    // the window ends at 62 + 600 = 662.
    for (auto [width, height, scale, window] :
         {Case{800, 480, 2, {0, 0, 400, 240}}, Case{600, 1000, 1.5f, {0, 62, 400, 600}}}) {
        Engine::Screen::SetSize(width, height);
        // Set anew for each case, so that the second doesn't begin with the window that the first
        // one cut down.
        manager.SetWindowRect(DebugerManager::DefaultWindowRect);
        manager.SetWindowScale(4);
        screen.Step();
        EXPECT_EQ(manager.WindowScale(), scale);
        EXPECT_EQ(manager.WindowRect(), window);
    }
}

TEST_F(DebugPages, OpenInSightOnASmallPhone) {
    // Set before the manager opens, so the window has to fit from the start, without being moved
    // or scaled.
    Engine::Screen::SetSize(800, 480);
    DebugerManager& manager = DebugerManager::Open();
    screen.Step();
    EXPECT_EQ(manager.WindowRect(), (Rect{0, 0, 800, 480}));
}

TEST_F(DebugPages, MarkWhatMayBeALeak) {
    // Holds the textures, so that they are still loaded when the samples are taken.
    std::vector<Engine::Ref<Engine::Texture>> kept;
    RuntimeMemoryInformationWindow<Engine::Texture> page;
    // Textures may exist already, so the new ones are counted from this first sample.
    page.TakeSample();
    const std::size_t before = page.Samples().size();
    for (int i = 0; i < 3; ++i) kept.push_back(Engine::Asset::Make<Engine::Texture>(1000, 500));
    kept.push_back(Engine::Asset::Make<Engine::RenderTexture>(2000, 500));
    page.TakeSample();
    ASSERT_EQ(page.Samples().size(), before + 4);
    std::vector<bool> marks;
    for (const auto& sample : page.Samples() | std::views::take(3)) {
        EXPECT_EQ(sample.Type, "Texture");
        // 1000 by 500 pixels at 4 bytes each are 2000000 bytes; the tolerance leaves room for a
        // little more.
        EXPECT_NEAR(static_cast<double>(sample.Size), 2e6, 1e3);
        marks.push_back(sample.Highlight);
    }
    // Of samples that look alike the first stays plain and the later ones are marked.
    EXPECT_THAT(marks, testing::ElementsAre(false, true, true));

    RuntimeMemoryInformationWindow<Engine::SceneObject> objects;
    objects.TakeSample();
    // An object that isn't active has to be found as well.
    Engine::SceneObject::Create("hidden").SetActive(false);
    // Taken before the next sample, which changes the list.
    auto count = objects.Samples().size();
    objects.TakeSample();
    EXPECT_EQ(objects.Samples().size(), count + 1);
    for (const auto& texture : kept) texture->Unload();
}
