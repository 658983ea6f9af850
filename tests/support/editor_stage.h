#pragma once

#include <gmock/gmock.h>

#include "editor/level/level_branch_utility.h"
#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/tips_manager.h"
#include "engine/assets/scenes.h"
#include "engine/input/input.h"
#include "tests/support/game_content.h"
#include "tests/support/json_changes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

// A designer who edits a copy of the sample project. Everything comes from the mouse and the keys, and what
// counts is what a save changes in the level's file:
//
//     EditorStage stage;
//     stage.Open("3_B");
//     stage.Click("LevelEditorManager/ShowTerrainSettingPanel");
//     stage.ClickCell({1, 1});
//     stage.Choose("Panels/TerrainSettingManager/Content/ChipSelect", "红猫");
//     EXPECT_THAT(stage.Save(), ElementsAre("gts[7].p.chip: 0 -> 101"));
//
// Paths lead from the scene's object "Editor". With PICTURES=FOLDER in the environment, Look saves what it
// saw.
class EditorStage {
public:
    using SceneObject = Engine::SceneObject;

    EditorStage() {
        std::filesystem::copy("content/levels", project.Path(), std::filesystem::copy_options::recursive);
        // Who made levels there goes on with ten, as the tests do.
        const Engine::Path levels = project / "Assets/Editor/LevelEditor/Config/Level";
        for (int id = 11; remove(levels / ("level_" + std::to_string(id) + ".json")); ++id) continue;
        Engine::Application::OpenProject(project.Path());
        SetUp::kit_ui();
        SetUp::editor_panels();
        Engine::ServeScenes(screen.world);
        Enter();
    }
    ~EditorStage() { EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty()); }

    void Enter() {  // The scene, as the game's start and the end of a test run do.
        screen.world.LoadScene("LevelEditor");
        Step(3);
    }
    void Step(int frames = 1) {
        while (frames-- > 0) screen.Step();
    }

    static SceneObject& Part(const std::string& path) { return Editor().Need<SceneObject>(path); }
    static LevelEditor::LevelEditorManager& Board() { return *LevelEditor::LevelEditorManager::instance; }
    static LevelEditor::LevelConfig& Level() { return *LevelEditor::LevelEditorDataManager::currentLevel; }
    static std::string TextOf(const std::string& path) { return Part(path).Need<Engine::Label>("").Text(); }
    // What the editor tells at the moment.
    static std::string Tip() {
        auto& tips = *LevelEditor::TipsManager::instance;
        return tips.IsOpen() ? tips.Owner().Need<Engine::Label>("Text").Text() : "";
    }

    void Open(const std::string& showName) { Type(header + "LevelIndexInput", showName); }
    void OpenType(const std::string& displayName) { Pick(header + "LevelType", displayName); }

    void Click(const std::string& path) { Click(Part(path)); }
    void Click(const SceneObject& object) {
        const Engine::Vector2 place = TestScreen::CenterOf(object);
        auto touched = Engine::EventSystem::Current().ObjectAt(place);
        ASSERT_TRUE(touched && touched->IsInside(object))
            << object.Name() << " lies below " << (touched ? touched->Name() : "nothing");
        ClickAt(place);
    }
    void ClickAt(Engine::Vector2 place) {
        input.pointer.MoveTo(place);
        Step();
        input.pointer.Press();
        Step();
        input.pointer.Release();
        Step(2);  // The widgets hear of it a frame later.
    }
    // What can be clicked and bears that text.
    static SceneObject& TextInside(const SceneObject& list, const std::string& text) {
        for (const auto& label : list.GetAllInside<Engine::Label>())
            if (label->Text() == text && label->Owner().Parent()->Get<Engine::Selectable>())
                return *label->Owner().Parent();
        throw Engine::Error("there is no choice " + text);
    }
    // One of the choices that the button offers, by its text.
    void Choose(const std::string& button, const std::string& choice) {
        Click(button);
        Click(TextInside(Part("Popups/TypeSelectManager/List/Viewport/Content"), choice));
    }
    // An option of a dropdown.
    void Pick(const std::string& dropdown, const std::string& option) {
        Click(dropdown);
        Click(TextInside(Part(dropdown + "/Dropdown List"), option));
    }
    // In place of what the field holds.
    void Type(const std::string& field, const std::string& text) {
        Click(field);
        PressKey(Engine::Key::A, Engine::Key::Control);
        if (text.empty()) PressKey(Engine::Key::Delete);
        input.keyboard.Type(text);
        Step();
        PressKey(Engine::Key::Enter);
    }
    void PressKey(Engine::Key key, Engine::Key held = Engine::Key::None) {
        if (held != Engine::Key::None) input.keyboard.Press(held);
        Step();
        input.keyboard.Press(key);
        Step();
        input.keyboard.Release(key);
        if (held != Engine::Key::None) input.keyboard.Release(held);
        Step();
    }

    void ClickCell(LevelEditor::Coord cell) { ClickAt(PlaceOf(cell)); }
    void AddCell(LevelEditor::Coord cell) {  // To those that are selected.
        input.keyboard.Press(Engine::Key::Control);
        Step();
        ClickCell(cell);
        input.keyboard.Release(Engine::Key::Control);
        Step();
    }
    void SelectCells(std::initializer_list<LevelEditor::Coord> cells) {
        ClickCell(*cells.begin());
        for (auto cell = cells.begin() + 1; cell != cells.end(); ++cell) AddCell(*cell);
    }
    void DragOver(std::initializer_list<LevelEditor::Coord> cells) {
        input.pointer.MoveTo(PlaceOf(*cells.begin()));
        Step();
        input.pointer.Press();
        for (LevelEditor::Coord cell : cells) {
            input.pointer.MoveTo(PlaceOf(cell));
            Step();
        }
        input.pointer.Release();
        Step(2);
    }

    // What it changes in the level's file.
    std::vector<std::string> Save() {
        const Engine::Json before = ReadLevel();
        Click(header + "SaveLevel");
        Step(10);
        return ChangesBetween(before, ReadLevel());
    }
    Engine::Path FileOfLevel() const {
        using Manager = LevelEditor::LevelEditorDataManager;
        return Manager::TypeConfig(Level().t).jsonFullPath +
               LevelEditor::LevelBranchUtility::GetLevelFileName(Level().id, Level().bt) + ".json";
    }

    void Look(const std::string& name) {
        if (const char* pictures = std::getenv("PICTURES"))
            TestScreen::Save(std::string(pictures) + "/" + name + ".png");
    }

    LogCapture log;
    GameContent content;
    TempFolder project;
    TestScreen screen{1440, 900};
    Engine::Input input{screen.world};

private:
    static inline const std::string header = "LevelEditorManager/";

    static SceneObject& Editor() {
        auto editor = SceneObject::Find("UI/Editor");
        if (!editor) throw Engine::Error("the editor isn't open");
        return *editor;
    }
    static Engine::Vector2 PlaceOf(LevelEditor::Coord cell) {
        return TestScreen::CenterOf(Board().GetTerrainItemByCoord(cell)->Owner());
    }
    Engine::Json ReadLevel() const {
        auto text = Engine::ReadFile(FileOfLevel());
        return text ? Engine::Json::Parse(*text).value() : Engine::Json();
    }
};
