/*
 * Runs the game headless and offline and uses its debug overlay, which is drawn with ImGui and so
 * is clicked at fixed points of the screen instead of by name. A test first sets its options, then
 * calls Start, which builds the host and steps it until Lua runs. After that it clicks, types or
 * selects pages and steps some frames, since the overlay takes in input only while frames pass.
 * The results are read from the manager, the log and the preferences.
 */
#include <gmock/gmock.h>
#include <imgui.h>

#include <thread>

#include "app/host.h"
#include "debug/pages/debuger_manager.h"
#include "debug/pages/runtime_memory_information_window.h"
#include "engine/base/settings.h"
#include "engine/device/preferences.h"
#include "script/lua_client.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/packed_content/packed_content.h"

using DAvevorizi::DebugerManager;
using Engine::SceneObject;

namespace {

// The sample game without a network, on a new phone.
struct DebugOverlay : testing::Test {
    // Members are destroyed in reverse order, so the folder and the log outlast the host that uses
    // them.
    TempFolder folder;
    LogCapture log;
    Options options;
    std::unique_ptr<Host> host;

    DebugOverlay() {
        Engine::Settings::Load("settings/host");
        options.headless = options.offline = true;
        options.storage = folder / "storage";
        options.package = PackedContent() / "package";
        std::filesystem::create_directory(*options.storage);
    }
    // The host has to end while the settings are still loaded. Left to itself, the member would be
    // destroyed only after this body.
    ~DebugOverlay() override {
        host = nullptr;
        Engine::Settings::Clear();
    }

    // The pause of a millisecond lets work on other threads go on between steps. After 5000 steps
    // the loop gives up without a failure, so the checks that follow can't take a Lua state for
    // granted.
    void Start() {
        host = std::make_unique<Host>(options);
        for (int i = 0; i < 5000 && !LuaClient::GetMainState(); ++i) {
            host->Step(0.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        Step(5);
    }
    void Step(int frames) const {
        for (int i = 0; i < frames; ++i) host->Step(0.02f);
    }
    // Takes y from the top, while the pointer counts from the bottom of a screen 750 high:
    // Click(150, 120) moves it to (150, 630). The frames between press and release let the overlay
    // see two separate states.
    void Click(float x, float y) const {
        auto& pointer = Engine::Input::Current().pointer;
        pointer.MoveTo({x, 750 - y});
        pointer.Press();
        Step(2);
        pointer.Release();
        Step(2);
    }
    // Lists the pages in depth-first order by their full path. A group isn't listed itself but
    // passes its name on as a prefix, so Texture within Memory within Profiler becomes
    // "Profiler/Memory/Texture", the form that SelectDebuggerWindow takes.
    static std::vector<std::string> Pages(const DAvevorizi::DebuggerWindowGroup& group,
                                          const std::string& path = "") {
        std::vector<std::string> pages;
        for (const auto& name : group.GetDebuggerWindowNames()) {
            auto page = group.GetDebuggerWindow(name);
            if (auto inner = std::dynamic_pointer_cast<DAvevorizi::DebuggerWindowGroup>(page))
                std::ranges::copy(Pages(*inner, path + name + "/"), std::back_inserter(pages));
            else
                pages.push_back(path + name);
        }
        return pages;
    }
};

}  // namespace

TEST_F(DebugOverlay, IsNotThereUnlessItIsAskedFor) {
    Start();
    EXPECT_FALSE(SceneObject::Find("Debugger"));
    EXPECT_FALSE(Engine::World::Current().FindAny<DebugerManager>());
    EXPECT_FALSE(ImGui::GetCurrentContext());
}

TEST_F(DebugOverlay, ShowsEveryPageOfTheRunningGame) {
    options.debug = true;
    Start();
    Click(150, 120);
    auto manager = DebugerManager::Instance();
    ASSERT_TRUE(manager->ShowFullWindow());
    auto pages = Pages(manager->Pages());
    // Counts the pages without their groups, so the number has to change along with the set of
    // pages.
    EXPECT_EQ(pages.size(), 28u);
    // Each page is drawn in the smallest window and in the usual one. A page that can't cope with
    // its size shows up in the log that is checked at the end.
    for (const auto& page : pages) {
        EXPECT_TRUE(manager->Pages().SelectDebuggerWindow(page));
        manager->SetWindowRect({-50, 0, 100, 100});  // The smallest.
        Step(2);
        manager->SetWindowRect(DebugerManager::DefaultWindowRect);
        Step(2);
        // Slashes in the path would name folders, so "Other/GMDebug" is saved as "Other
        // GMDebug.png".
        if (const char* pictures = std::getenv("PICTURES"))
            Engine::ReplaceFile(std::string(pictures) + "/" + Engine::ReplaceAll(page, "/", " ") + ".png",
                                host->Picture()->EncodePng());
    }
    Click(820, 120);
    EXPECT_FALSE(manager->ShowFullWindow());
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty());
}

TEST_F(DebugOverlay, RunsWhatIsTypedAndFindsWhatItLeaks) {
    options.debug = true;
    Start();
    Click(150, 120);
    auto& pages = DebugerManager::Instance()->Pages();
    pages.SelectDebuggerWindow("Other/GMDebug");
    Step(2);
    Click(400, 400);
    // The table is a global, so Lua's garbage collector can't free the textures before they are
    // counted. The print at the end tells that the loop got through. The script has only single
    // quotes, so it can stand unescaped in the JSON list that is compared below.
    const std::string script =
        "kept = {} for i = 1, 10000 do kept[i] = Engine.Texture.New(16, 16) end print('漏')";
    Engine::Input::Current().keyboard.Type(script);
    Step(2);
    Click(190, 285);
    EXPECT_THAT(log.Texts(), testing::Contains("漏"));
    EXPECT_EQ(Engine::Preferences::GetText("__LuaCommands"), "[\"" + script + "\"]");

    pages.SelectDebuggerWindow("Profiler/Memory/Texture");
    Step(2);
    Click(500, 295);
    using TexturePage = DAvevorizi::RuntimeMemoryInformationWindow<Engine::Texture>;
    auto page = std::dynamic_pointer_cast<TexturePage>(pages.GetDebuggerWindow("Profiler/Memory/Texture"));
    // The loop made 10,000 textures alike. One of them may go unmarked, hence 9999.
    EXPECT_GE(std::ranges::count_if(page->Samples(), [](const auto& sample) { return sample.Highlight; }),
              9999);

    // Held across the loop because the overlay switches itself off and then destroys itself, both
    // from a command on its own page. After SetActive(false) the reference is still good and
    // brings the overlay back for the second round. After DestroyNow() it is empty, and the last
    // step is skipped.
    Engine::Ref<DebugerManager> manager = DebugerManager::Instance();
    for (const char* end : {"SetActive(false)", "DestroyNow()"}) {
        pages.SelectDebuggerWindow("Other/GMDebug");
        Step(2);
        Click(660, 285);
        Click(400, 400);
        Engine::Input::Current().keyboard.Type(std::string("Engine.SceneObject.Find('Debugger'):") + end);
        Step(2);
        Click(190, 285);
        EXPECT_FALSE(SceneObject::Find("Debugger"));
        if (manager) manager->Owner().SetActive(true);
    }
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty());
}
