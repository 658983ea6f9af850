/*
 * Takes the game from the level editor into a match and back, and checks that the match shows what
 * was saved and that the editor returns to the same level. The editor appears when options.editor
 * names a folder of levels, and the last test leaves it out to see that nothing of it remains.
 * Scenes load over several frames, so the tests step the host until a condition holds before they
 * touch any object. The level being edited is static state of the data manager, shared by the
 * editor and the tests.
 */
#include <gmock/gmock.h>

#include <thread>

#include "app/host.h"
#include "editor/panels/board/level_editor_manager.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/packed_content/packed_content.h"

using namespace Engine;
using LevelEditor::LevelEditorManager;
using LevelEditor::LevelType;
using Manager = LevelEditor::LevelEditorDataManager;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Saves a picture only if the environment names a folder for it, so an ordinary run writes
// nothing.
void Look(Host& host, const std::string& name) {
    if (const char* pictures = std::getenv("PICTURES"))
        ReplaceFile(std::string(pictures) + '/' + name + ".png", host.Picture()->EncodePng());
}

// Gives the game at most 5000 steps of 0.05 s, which is 250 s of its own time, with a short real
// pause for other threads. The condition is asked once more at the end, so one that came true in
// the last step still counts.
bool StepUntil(Host& host, auto holds) {
    for (int frame = 0; frame < 5'000 && !holds(); ++frame) {
        host.Step(0.05f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return holds();
}

class Editor : public testing::Test {
protected:
    Editor() {
        Settings::Load("settings/host");
        std::filesystem::create_directory(folder / "storage");
        options.headless = options.offline = true;
        options.storage = folder / "storage";
        options.package = PackedContent() / "package";
    }
    // Each test keeps its Host as a local, which is gone before this runs, so the settings outlast
    // the game.
    ~Editor() override { Settings::Clear(); }

    LogCapture log;
    TempFolder folder;
    Options options;
};

}  // namespace

TEST_F(Editor, PlaysTheSavedLevelAndComesBackToIt) {
    // The tests save levels and overwrite a script, so they work on a copy and leave the content
    // as it was.
    std::filesystem::copy("content/levels", folder / "levels", std::filesystem::copy_options::recursive);
    options.editor = folder / "levels";
    Host host(options);
    // The inner lambda copies the pointer, because it is called long after this one has returned.
    auto openScene = [](const char* name) {
        return [name] { return World::Current().ActiveScene().name == name; };
    };
    auto shown = [](const char* path) { return SceneObject::Find("UI/Match")->Need<Label>(path).Text(); };
    // A failed ASSERT leaves only this lambda, and the test itself goes on. The three frames after
    // the scene has opened give the match time to fill its labels.
    auto play = [&] {
        LevelEditorManager::instance->RunLevel();
        ASSERT_TRUE(StepUntil(host, openScene("Match")));
        for (int frame = 0; frame < 3; ++frame) host.Step(0.05f);
    };
    auto comeBack = [&] {
        SceneObject::Find("UI/Match/Back")->Need<Button>("").onClick();
        ASSERT_TRUE(StepUntil(host, openScene("LevelEditor")));
        host.Step(0.05f);
    };
    ASSERT_TRUE(StepUntil(host, openScene("LevelEditor")));
    host.Step(0.05f);

    struct Level {
        LevelType type;
        int id;
    };
    // Number 4 comes twice, as an activity level and as a debug level, so the number alone can't
    // tell which level was meant.
    for (auto [type, id] : {Level{LevelType::NormalLevel, 9}, Level{LevelType::NormalLevel, 10},
                            Level{LevelType::ActivityLevel, 4}, Level{LevelType::DebugLevel, 4}}) {
        LevelEditorManager::instance->TryLoadLevelAndSetValue(type, id, "");
        // The steps depend on the type, which tells the two levels with the same number apart: a
        // type with the value 1 gives 31 and the label "步数 31".
        Manager::currentLevel->limitCount = 30 + static_cast<int>(type);
        Manager::SaveLevelConfig(*Manager::currentLevel);
        play();
        Look(host, "match" + std::to_string(id));
        EXPECT_EQ(shown("Title"), "关卡 " + std::to_string(id));
        EXPECT_EQ(shown("Steps"), "步数 " + std::to_string(30 + static_cast<int>(type)));
        comeBack();
        EXPECT_EQ(Manager::currentLevel->id, id);
        EXPECT_EQ(Manager::currentLevel->t, type);
    }

    LevelEditorManager::instance->TryLoadLevelAndSetValue(LevelType::NormalLevel, 3, "B");
    // The second round changes the steps from 17 to 18, so a match that kept the level of the
    // first round would show the wrong number.
    for (int steps : {17, 18}) {
        Manager::currentLevel->limitCount = steps;
        Manager::SaveLevelConfig(*Manager::currentLevel);
        // Puts a script that fails when it runs in the level's place, after the save and before
        // the match. The labels must be right and the log free of exceptions, so the match has to
        // get the level from the editor and not from this file.
        ReplaceFile(folder / "levels/Assets/Lua/Config/Match/Level/level_3_B.lua", "error 'nobody saw me'");
        play();
        EXPECT_EQ(shown("Title"), "关卡 3_B");
        EXPECT_EQ(shown("Steps"), "步数 " + std::to_string(steps));
        comeBack();
    }
    EXPECT_THAT(log.Texts(LogKind::Exception), IsEmpty());
    EXPECT_THAT(log.Texts(), Not(Contains(HasSubstr("RemoteIniUrl"))));  // It asks no update server.
}

TEST_F(Editor, OpensWhateverTheGamesMainScriptDoes) {
    Settings::Set("scripts.loose", true);
    options.editor = "content/levels";
    Host host(options);
    // Written before the first step, so the game finds this main script when it starts. It opens
    // the start screen by itself, and the editor still has to come up.
    ReplaceFile(Application::PersistentFolder() / "Android/Lua/Main.lua",
                "function Main() require('StartScreen').Open() end "
                "function OnLevelWasLoaded() end function OnApplicationPause() end");
    ASSERT_TRUE(StepUntil(host, [] { return LevelEditorManager::instance.Get() != nullptr; }));
    host.Step(0.05f);
    LevelEditorManager::instance->RunLevel();
    EXPECT_TRUE(StepUntil(host, [] { return SceneObject::Find("UI/Match").Get() != nullptr; }));
    SceneObject::Find("UI/Match/Back")->Need<Button>("").onClick();
    ASSERT_TRUE(StepUntil(host, [] { return LevelEditorManager::instance.Get() != nullptr; }));
    host.Step(0.05f);
    // And it ends in good order while somebody types.
    SceneObject::Find("UI/Editor/Panels/LevelBaseSettingManager/WeightML")->Need<InputField>("").Focus();
}

TEST_F(Editor, IsNoPartOfAPlayersGame) {
    Host host(options);
    // Waits for the start screen first, since an editor missing from a game that is still loading
    // would prove nothing.
    ASSERT_TRUE(StepUntil(
        host, [] { return SceneObject::Find("Root/LoginCanvas/StartScreen (copy)").Get() != nullptr; }));
    EXPECT_FALSE(LevelEditorManager::instance);
    EXPECT_THAT(Manager::levelTypeDic, IsEmpty());
    // Looks at the names of the loaded assets too, so a leftover that no class refers to is also
    // found.
    for (const auto& asset : Asset::All()) EXPECT_THAT(asset->name, Not(HasSubstr("LevelEditor")));
}
