/*
 * Measures what the debug overlay costs on a start screen at rest, first with its icon, then with
 * the console open while other threads write to the log. Both sides of a comparison play the same
 * frames and differ in whether the overlay's window is active. The frames are drawn and painted by
 * hand after each step of the headless host.
 */
#include <GLES3/gl3.h>

#include <thread>

#include "app/host.h"
#include "benchmarks/ratio.h"
#include "debug/pages/debuger_manager.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/draw/screen_picture.h"
#include "engine/ui/layout.h"
#include "tests/support/temp_folder.h"
#include "tools/packed_content/packed_content.h"

using DAvevorizi::DebugerManager;

namespace {

constexpr int frames = 10;

// The start screen of the sample game, painted in each frame though nothing on it moves.
class StartScreen {
public:
    explicit StartScreen(Host& host) : host_(host) {
        // Waits without a limit, since there is nothing to measure before the menu is there.
        while (!Engine::SceneObject::Find("Root/LoginCanvas/StartScreen (copy)/Scroll/Menu")) {
            host_.Step(0.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Five more seconds of game time let the screen come to rest before the first measurement.
        for (int i = 0; i < 100; ++i) host_.Step(0.05f);
    }
    void Play() {
        for (int i = 0; i < frames; ++i) {
            host_.Step(1.0f / 60);
            // What is added later lies on top: the cameras' picture, then the interface, then what
            // asks to be drawn last.
            Engine::DrawList list;
            Engine::Camera::DrawAll(list);
            Engine::Layout::Draw(list);
            Engine::ScreenPicture::drawnLast(list);
            painter_.Forget();
            painter_.Paint(list, Engine::Screen::Width(), Engine::Screen::Height());
            // Waits for the graphics card, so that its work counts in the time and not just the
            // handing over of commands.
            glFinish();
        }
    }

private:
    Host& host_;
    Engine::Painter painter_;
};

}  // namespace

int main() {
    TempFolder folder;
    // Otherwise the writing of the log to the terminal would be measured, too.
    Engine::Log::ShowOnConsole(false);
    Engine::Settings::Load("settings/host");
    Options options;
    options.headless = options.offline = options.debug = true;
    options.storage = folder / "storage";
    options.package = PackedContent() / "package";
    std::filesystem::create_directory(*options.storage);
    Host host(options);
    StartScreen game(host);

    auto overlay = DebugerManager::Instance();
    // Switches the overlay inside the measured part, so the two sides may run in any order.
    auto without = [&] {
        overlay->SetActiveWindow(false);
        game.Play();
    };
    auto with = [&] {
        overlay->SetActiveWindow(true);
        game.Play();
    };
    Bench::Ratio("the same with the icon of the debug overlay", "a painted frame of the start screen", 1.1,
                 with, without, 30);

    overlay->SetShowFullWindow(true);
    std::vector<std::jthread> threads;
    // Four threads with a line every 4 milliseconds come to 4 * 250 = 1,000 lines a second at
    // most. They write during both sides, so the ratio shows the cost of displaying the lines, not
    // of logging them. Declared after the host, the threads are stopped and joined before it goes.
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([](const std::stop_token& stop) {
            for (int line = 0; !stop.stop_requested(); ++line) {
                Engine::Log::Info("[baselogic] 登录成功 loaded pack " + std::to_string(line) +
                                  " <color=#888888>in time</color>");
                std::this_thread::sleep_for(std::chrono::milliseconds(4));
            }
        });
    Bench::Ratio("the same with its console open and 1,000 lines a second",
                 "a painted frame of the start screen", 1.5, with, without, 30);
}
