#include "app/host.h"

#include <sys/resource.h>

#include <chrono>
#include <thread>
#include <utility>

#include "bindings/contents.h"
#include "engine/assets/resources.h"
#include "engine/assets/scenes.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen_picture.h"
#include "engine/ui/layout.h"
#include "frame/base/game_manager.h"
#include "native/device/device_classes.h"
#include "native/device/phone_profile.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_binder.h"
#include "script/lua_utility.h"

namespace SetUp {
void All();  // The build writes it: it calls the set_up.cpp of every folder.
}

using Engine::Application;
using Engine::Loudspeaker;
using Engine::Screen;
using SteadyClock = std::chrono::steady_clock;

namespace {

// Each bundle in use is an open file. Where no more can be opened, players' saves can't be read either.
void AllowManyOpenFiles() {
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

void Gather(Engine::DrawList& list) {
    Engine::Camera::DrawAll(list);
    Engine::Layout::Draw(list);
    Engine::ScreenPicture::drawnLast(list);
}

void PaintSeen(Engine::Painter& painter) {
    Engine::DrawList list;
    Gather(list);
    painter.Paint(list, Screen::Width(), Screen::Height());
}

}  // namespace

Host::Host(const Options& options)
    : options_(options), audio_(world_, options.headless ? Loudspeaker::Off : Loudspeaker::On) {
    if (options.offline || options.editor) Engine::Settings::Set("device.network", "none");
    if (options.editor) {
        Engine::Settings::Set("device.screen.width", 1440);
        Engine::Settings::Set("device.screen.height", 900);
    }
    if (options.debug) Engine::Settings::Set("debug.overlay", true);
    Engine::Settings::Check();
    AllowManyOpenFiles();
    Application::SetUp(options.storage.value(), options.package.value());
    if (options.editor) Application::OpenProject(*options.editor);
    DAvevorizi::LuaUtility::SetSetting("first_scene", options.editor ? "LevelEditor" : "");
    Java::RegisterDeviceClasses();
    SetUp::All();

    auto resources = Engine::Bundle::FromFile(Application::PackagedLocation() + "/resources");
    if (!resources) throw Engine::Error("there is no app package in " + options.package->string());
    Engine::Resources::Open(resources);
    Engine::ServeScenes(world_);

    if (!options.headless) {
        window_ =
            std::make_unique<Engine::Window>(Application::ProductName(), Screen::Width(), Screen::Height());
        events_ = std::make_unique<Engine::SystemEvents>(world_, input_);
    }
    Engine::ScreenPicture::take = {this, &Host::Picture};

    LuaBinder::contents = &Bindings::BindAll;
    if (auto empty = Engine::Slots::Empty(); !empty.empty())
        throw Engine::Error("nobody has filled " + empty);
    world_.LoadScene(world_.sceneList.at(0));
    DAvevorizi::GameManager::Init();
}

Host::~Host() {
    world_.Quit();
    Engine::Preferences::Save();
    Engine::ScreenPicture::take = nullptr;
    Engine::Resources::Open(nullptr);
    DAvevorizi::LanguageMgr::Forget();
}

void Host::Run() {
    world_.time.longestStep = 0.333f;
    auto start = SteadyClock::now(), last = start;
    while (!Application::QuitWanted()) {
        auto now = SteadyClock::now();
        if (options_.seconds && now - start >= std::chrono::duration<float>(*options_.seconds)) break;
        bool inFront = !window_ || window_->InFront();
        if (!inFront) Engine::Preferences::Save();  // Phones end games that wait in the background.
        if (inFront || Application::runInBackground) {
            Step(std::chrono::duration<float>(now - std::exchange(last, now)).count());
        } else {
            events_->Read();
            world_.layingOut();  // The game stands still, but its window may have another size.
        }
        ShowFrame();
        std::this_thread::sleep_until(now + std::chrono::duration<double>(1.0 / FrameRate()));
    }
    if (options_.screenshot) Engine::ReplaceFile(*options_.screenshot, Picture()->EncodePng());
}

void Host::ShowFrame() {
    if (!window_) return;
    Gather(seen_);
    window_->Show(seen_);
    seen_.Clear();  // It holds no picture that the game may let go of, only its memory.
}

void Host::Step(float seconds) {
    if (events_) events_->Read();
    world_.Step(seconds);
    if (!window_ && Engine::ScreenPicture::Wanted()) {  // Nobody else paints the frame.
        Engine::Painter painter;
        PaintSeen(painter);
        Engine::ScreenPicture::Painted(painter.Screen());
    }
    if ((sinceSaved_ += seconds) < 1) return;
    sinceSaved_ = 0;
    Engine::Preferences::Save();
}

int Host::FrameRate() const {
    if (Application::targetFrameRate > 0) return Application::targetFrameRate;
    auto mode = static_cast<std::size_t>(Java::phone->refreshMode);
    return static_cast<int>(Java::phone->refreshRates.at(mode));  // As fast as the screen.
}

Engine::Ref<Engine::Texture> Host::Picture() {
    Engine::Painter painter;
    PaintSeen(painter);
    return painter.Picture();
}
