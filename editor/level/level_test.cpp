#include <gmock/gmock.h>

#include "editor/level/level_branch_utility.h"
#include "editor/level/level_editor_data_manager.h"
#include "editor/level/match_utils.h"
#include "frame/base/utility.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace LevelEditor;
using Engine::ReadFile;
using testing::ElementsAre;
using testing::HasSubstr;
using Manager = LevelEditorDataManager;

namespace {

// A project that a designer has open.
class LevelFiles : public testing::Test {
protected:
    LevelFiles() { Engine::Application::OpenProject(project.Path()); }

    Engine::Path Write(const std::string& name, const std::string& text) const {
        return project.Write("Assets/Editor/LevelEditor/Config/Level/" + name + ".json", text);
    }
    std::string ReadLua(const std::string& name) const {
        return project.Read("Assets/Lua/Config/Match/Level/" + name + ".lua");
    }
    static std::shared_ptr<LevelConfig> Open(int id, const std::string& branch = "") {
        Manager::LoadAllLevelId(LevelType::NormalLevel);
        auto level = Manager::GetLevelConfig(LevelType::NormalLevel, id, branch);
        if (level) level->MarkShown();
        return level;
    }

    TestApp app;
    TempFolder project;
    LogCapture log;
};

}  // namespace

TEST(LevelRecord, WritesEveryFieldInTheOrderOfFiles) {
    auto write = [](auto record) {
        return Engine::WriteValue(std::make_shared<decltype(record)>(record)).Write();
    };
    EXPECT_EQ(
        write(RailwayTerrainConfig()),
        R"({"dir":0,"tex":"","rt":{"x":-1,"y":-1},"rts":{"x":-1,"y":-1},"tc":"","tsc":"","c":{"x":0,"y":0},)"
        R"("g":2,"t":{"x":-1,"y":-1},"ts":{"x":-1,"y":-1},"gls":[],"p":null,"type":"","ps":{}})");
    EXPECT_THAT(write(GroundTerrainConfig()),
                HasSubstr(R"("p":{"chip":0,"uppers":[],"lowers":[],"type":"groundplatform","ps":{}})"));
    LevelConfig level(LevelType::DebugLevel, 3, 9, 10);
    EXPECT_THAT(level.Write(), testing::StartsWith("{\n  \"t\": 3,\n  \"id\": 3,\n  \"bt\": \"\",\n"));
    EXPECT_THAT(level.Write(), HasSubstr("\"chargeCoe\": 1.0,"));
    EXPECT_THAT(level.Write(), HasSubstr("\"name\": \"Empty\""));
}

TEST(LevelRecord, KeepsWhatANewerFileHas) {
    auto level = LevelConfig::Read(
        R"({"later": 1, "gts": [{"glow": [2], "ps": {"b": "", "a": "x"}, "p": null}],
            "rts": [{"p": {"type": "railwayplatform"}}], "chips": [{"name": null}, {"name": ""}]})");
    EXPECT_FALSE(level->gts[0]->p);
    EXPECT_EQ(level->rts[0]->p->type, "railwayplatform");
    EXPECT_EQ(level->chips[0]->name, std::nullopt);
    EXPECT_EQ(level->chips[1]->name, "");
    auto written = *Engine::Json::Parse(level->Write());
    EXPECT_EQ(written["later"].ToInteger(), 1);
    EXPECT_EQ(written["gts"].Items()[0]["glow"].Write(), "[2]");
    EXPECT_EQ(written["gts"].Items()[0]["ps"].Write(), R"({"b":"","a":"x"})");
}

TEST(LevelRecord, RefusesWhatIsNone) {
    struct Case {
        const char *text, *reason;
    };
    for (auto [text, reason] :
         {Case{"{\n\"w\": }", "line 2"}, Case{R"({"w": 9000, "h": 1})", "9000 x 1"},
          Case{R"({"gts": [{"c": {"x": "one"}}]})", "gts[0].c.x"},
          Case{R"({"covers": [{"coords": [{"x": 2147483647}]}]})", "covers[0].coords[0]"},
          Case{R"({"chips": [null]})", "chips[0]"}, Case{R"({"chargeCoe": 1e39})", "chargeCoe"},
          Case{"[]", "object"}})
        try {
            LevelConfig::Read(text);
            ADD_FAILURE() << text;
        } catch (const Engine::ArgumentError& error) {
            EXPECT_THAT(error.what(), HasSubstr(reason));
        }
}

TEST(LevelNames, TellIdAndBranch) {
    using Names = LevelBranchUtility;
    EXPECT_EQ(Names::GetLevelFileName(7, 1), "level_7_B");
    EXPECT_EQ(Names::GetLevelFileName(7, 3), "level_7");
    EXPECT_EQ(Names::GetLevelIdAndBranchByShowName("12_B"), (Names::LevelName{12, "B"}));
    EXPECT_EQ(Names::GetLevelIdAndBranchByFileName("level_12"), (Names::LevelName{12, ""}));
    for (const char* none : {"", "one", "12_D", "12_B_C", "99999999999"})
        EXPECT_THROW(Names::GetLevelIdAndBranchByShowName(none), Engine::ArgumentError) << none;
    EXPECT_EQ(Names::NextType("B"), "C");
    EXPECT_EQ(Names::NextType("C"), std::nullopt);
    EXPECT_EQ(Names::PreType(""), std::nullopt);
}

TEST(MatchUtils, TurnsAndMirrorsSides) {
    const int top = static_cast<int>(Side::Top);
    EXPECT_EQ(MatchUtils::Rotate(top, 1), static_cast<int>(Side::TopRight));
    EXPECT_EQ(MatchUtils::Rotate(top, 8), top);
    EXPECT_EQ(MatchUtils::Rotate(top, -1), static_cast<int>(Side::TopLeft));
    EXPECT_EQ(MatchUtils::Rotate(0, 1), -1);
    EXPECT_EQ(MatchUtils::Mirrior(Side::TopRight), Side::BottomLeft);
    EXPECT_EQ(MatchUtils::Mirrior(Side::Null), Side::Null);
    EXPECT_EQ(MatchUtils::Mirrior(0), -1);
}

TEST_F(LevelFiles, StandByteForByteUntilTheLevelIsEdited) {
    const std::string text = "{\r\n\"id\": 1, \"later\": 2,\r\n\"w\": 3}";
    auto file = Write("level_1", text);
    auto level = Open(1);
    EXPECT_FALSE(level->IsEdited());
    Manager::SaveLevelConfig(*level);
    EXPECT_EQ(ReadFile(file), text);
    EXPECT_EQ(ReadLua("level_1"), "return {id=1,later=2,w=3}");

    level->limitCount = 20;
    EXPECT_THAT(Manager::EditedLevels(), ElementsAre(level));
    Manager::SaveLevelConfig(*level);
    EXPECT_THAT(Manager::EditedLevels(), testing::IsEmpty());
    EXPECT_THAT(*ReadFile(file),
                testing::AllOf(HasSubstr("\"limitCount\": 20,\r\n"), HasSubstr("\"later\": 2")));
    EXPECT_THAT(ReadLua("level_1"), HasSubstr("limitCount=20"));

    const Engine::Path lua = project.Path() / "Assets/Lua/Config/Match/Level/level_1.lua";
    std::filesystem::last_write_time(lua, {});
    EXPECT_TRUE(Manager::WriteLua(*level));
    EXPECT_EQ(std::filesystem::last_write_time(lua), std::filesystem::file_time_type())
        << "a level of a read-only project can be tried, too";
}

TEST_F(LevelFiles, KeepTheWorkOfTwoDesigners) {
    auto file = Write("level_1", R"({"id": 1, "w": 3})");
    auto level = Open(1);
    Write("level_1", R"({"id": 1, "w": 4})");
    level = Open(1);
    EXPECT_EQ(level->w, 4) << "nothing of it was edited here";

    level->h = 5;
    Write("level_1", R"({"id": 1, "w": 6})");
    EXPECT_EQ(Open(1), level);
    try {
        Manager::SaveLevelConfig(*level);
        ADD_FAILURE();
    } catch (const Engine::Error& error) {
        EXPECT_THAT(error.what(), HasSubstr("level_1.json"));
    }
    EXPECT_EQ(ReadFile(file), R"({"id": 1, "w": 6})");
    EXPECT_TRUE(level->IsEdited());
    level->h = 0;  // The designer takes his edit back, and comes again later.
    EXPECT_EQ(Open(1)->w, 6);

    level->h = 5;
    Manager::SaveLevelConfig(*level);  // He knows what he overwrites.
    EXPECT_THAT(*ReadFile(file), HasSubstr("\"w\": 4"));
    EXPECT_FALSE(level->IsEdited());
}

TEST_F(LevelFiles, LoseWhatAKilledSaveLeft) {
    Write("level_1", "{}");
    Engine::Path left = project.Write("Assets/Lua/Config/Match/Level/level_1.lua.new1-1", "half");
    Manager::LoadAllLevelId(LevelType::NormalLevel);
    EXPECT_FALSE(std::filesystem::exists(left));
}

TEST(LevelConfig, GetsBackWhatASmallerBoardCutOff) {
    auto level = LevelConfig::Read(R"({"w": 3, "h": 3,
        "covers": [{"coords": [{"x": 0, "y": 1}, {"x": 0, "y": 2}]}, {"coords": [{"x": 1, "y": 1}]}],
        "bigBlocks": [{"coords": [{"x": 2, "y": 2}]}],
        "separators": [{"adjoinCoord": [{"x": 0, "y": 1}, {"x": 0, "y": 2}]},
                       {"adjoinCoord": [{"x": 1, "y": 2}, {"x": 2, "y": 2}]}],
        "gts": [{"c": {"x": 2, "y": 2}, "ts": {"x": 0, "y": 0}},
                {"c": {"x": 0, "y": 0}, "t": {"x": 2, "y": 2}, "ts": {"x": 1, "y": 1}},
                {"c": {"x": 1, "y": 1}, "t": {"x": 0, "y": 0}}],
        "rts": [{"c": {"x": 1, "y": 0}, "rt": {"x": 1, "y": 2}, "tc": "red", "rts": {"x": 2, "y": 0}, "tsc": "blue"},
                {"c": {"x": 1, "y": 2}, "rts": {"x": 1, "y": 0}, "tsc": "red"},
                {"c": {"x": 2, "y": 0}, "rt": {"x": 1, "y": 0}, "tc": "blue"}],
        "bossInfoConfig": {"bossList": [{"coords": [{"x": 1, "y": 2}]}],
                           "skillLib": [{"locationConfig": {"coords": [{"x": 1, "y": 1}, {"x": 1, "y": 2}]}}]}})");
    const std::string whole = level->Write();
    level->Resize(3, 2);
    ASSERT_EQ(level->covers.size(), 1u);
    EXPECT_EQ(level->covers[0]->coords[0], (Coord{1, 1}));
    EXPECT_TRUE(level->bigBlocks.empty());
    EXPECT_EQ(level->separators.size(), 1u);
    ASSERT_EQ(level->gts.size(), 2u);
    EXPECT_EQ(level->gts[0]->t, noCell);
    EXPECT_EQ(level->gts[0]->ts, (Coord{1, 1}));
    EXPECT_EQ(level->rts[0]->rt, noCell);
    EXPECT_EQ(level->rts[0]->rts, (Coord{2, 0}));
    EXPECT_EQ(level->rts[0]->tc + level->rts[0]->tsc, "blue");
    EXPECT_TRUE(level->bossInfoConfig->bossList.empty());
    EXPECT_THAT(level->bossInfoConfig->skillLib[0]->locationConfig->coords, ElementsAre(Coord{1, 1}));

    level->Resize(1, 1);
    level->SwitchBosses(false);
    EXPECT_TRUE(level->bossInfoConfig->skillLib.empty());
    level->Resize(2, 3);
    level->SwitchBosses(true);
    level->bossInfoConfig->hasBoss = false;  // As in the file.
    level->Resize(3, 3);
    EXPECT_EQ(level->Write(), whole);

    level->Resize(3, 2);  // Both ends of a link go and come one after the other.
    level->Resize(2, 2);
    level->Resize(2, 3);
    level->Resize(3, 3);
    EXPECT_EQ(level->Write(), whole);
}

TEST(LevelConfig, LeavesWhatTheDesignerDidOnTheSmallerBoard) {
    auto level = LevelConfig::Read(R"({"w": 3, "h": 3,
        "covers": [{"coords": [{"x": 0, "y": 1}, {"x": 0, "y": 2}]},
                   {"id": 1, "coords": [{"x": 2, "y": 1}, {"x": 2, "y": 2}]}, {"id": 2, "coords": [{"x": 2, "y": 1}]}],
        "gts": [{"c": {"x": 2, "y": 2}, "ts": {"x": 0, "y": 0}, "gls": [7, 8]},
                {"c": {"x": 0, "y": 0}, "t": {"x": 2, "y": 2}}, {"c": {"x": 1, "y": 0}}],
        "rts": [{"c": {"x": 1, "y": 1}, "rt": {"x": 1, "y": 2}, "tc": "red"},
                {"c": {"x": 1, "y": 2}, "rts": {"x": 1, "y": 1}, "tsc": "red"}],
        "wts": [{"c": {"x": 0, "y": 2}, "st": true}],
        "bossInfoConfig": {"bossList": [{"libId": 5, "coords": [{"x": 1, "y": 2}]}],
                           "skillLib": [{"locationConfig": {"coords": [{"x": 1, "y": 1}, {"x": 1, "y": 2}]}}]}})");
    level->Resize(3, 2);
    level->covers.push_back(std::make_shared<CoverConfig>());
    level->covers.back()->coords = {{0, 1}};
    level->gts[0]->t = {1, 0};
    level->gts[1]->ts = {0, 0};
    level->rts.clear();
    level->ForgetBoss(5);
    level->ForgetGenerateLib(7);
    level->ForgetWalkMark(&WalkwayTerrainConfig::st);
    level->bossInfoConfig->skillLib[0]->locationConfig->Choose({{0, 0}});

    level->Resize(3, 3);
    EXPECT_THAT(level->covers, ElementsAre(testing::Pointee(testing::Field(&CoverConfig::id, 1)),
                                           testing::Pointee(testing::Field(&CoverConfig::id, 2)),
                                           testing::Pointee(testing::Field(&CoverConfig::id, 0))));
    EXPECT_EQ(level->gts[0]->ts, noCell);
    EXPECT_EQ(level->gts[1]->t, (Coord{1, 0}));
    ASSERT_EQ(level->rts.size(), 1u);
    EXPECT_EQ(level->rts[0]->rts, noCell);
    EXPECT_THAT(level->bossInfoConfig->bossList, testing::IsEmpty());
    EXPECT_THAT(level->gts[0]->gls, ElementsAre(8));
    EXPECT_FALSE(level->wts[0]->st) << "the walk starts elsewhere now";
    EXPECT_THAT(level->bossInfoConfig->skillLib[0]->locationConfig->coords, ElementsAre(Coord{0, 0}));
}

TEST_F(LevelFiles, AreReplacedTogetherOrNotAtAll) {
    auto file = Write("level_1", "{\"id\": 1}");
    project.Write("Assets/Lua/Config/Match/Level", "in the way");
    auto level = Open(1);
    level->w = 5;
    EXPECT_ANY_THROW(Manager::SaveLevelConfig(*level));
    EXPECT_EQ(ReadFile(file), "{\"id\": 1}");
    EXPECT_TRUE(level->IsEdited());
}

TEST_F(LevelFiles, AreWhatTheirNamesTell) {
    Write("level_3", "{\"id\": 3}");
    Write("level_3_C", "{\"id\": 1}");  // Copied by hand.
    Write("level_5_B", "[]");
    Write("notes", "{}");
    Write("level_4_X", "{}");
    Manager::LoadAllLevelId(LevelType::NormalLevel);
    auto& known = Manager::TypeConfig(LevelType::NormalLevel);
    EXPECT_EQ(known.mainLevelConfigs.size(), 2u);
    EXPECT_EQ(known.allLevelConfigs.size(), 3u);
    EXPECT_THAT(Manager::problems,
                testing::UnorderedElementsAre(HasSubstr("notes.json"), HasSubstr("level_4_X")));
    Manager::problems.clear();
    Manager::LoadAllLevelId(LevelType::NormalLevel);
    EXPECT_THAT(Manager::problems, testing::IsEmpty());  // The designer knows.
    EXPECT_EQ(Manager::GetNextBranch(LevelType::NormalLevel, 3, ""), std::nullopt);
    EXPECT_EQ(Manager::GetLastBranch(LevelType::NormalLevel, 3), "C");

    auto copy = Manager::GetLevelConfig(LevelType::NormalLevel, 3, "C");
    EXPECT_EQ(copy->bt, "C");
    EXPECT_EQ(copy->id, 3) << "or a save would go over level 1";
    EXPECT_TRUE(copy->IsEdited());
    EXPECT_EQ(Manager::GetLevelConfig(LevelType::NormalLevel, 3, "C"), copy);
    EXPECT_EQ(Manager::GetLevelConfig(LevelType::NormalLevel, 8, ""), nullptr);
    try {
        Manager::GetLevelConfig(LevelType::NormalLevel, 5, "B");
        ADD_FAILURE();
    } catch (const Engine::Error& error) {
        EXPECT_THAT(error.what(), HasSubstr("level_5_B.json"));
    }
}

TEST_F(LevelFiles, BeginAsCopiesOfTheTemplate) {
    Write("level_1", "{\"id\": 1, \"w\": 7}");
    Manager::LoadAllLevelId(LevelType::NormalLevel);
    EXPECT_THROW(Manager::AddNewLevel(LevelType::NormalLevel), Engine::Error);
    Manager::SetTemplateLevelConfig(LevelType::NormalLevel, 1);
    Write("level_2", "{\"id\": 2}");  // Somebody else brought it meanwhile.
    auto level = Manager::AddNewLevel(LevelType::NormalLevel);
    EXPECT_EQ(level->id, 3);
    EXPECT_EQ(level->w, 7);
    level->MarkShown();
    EXPECT_THAT(Manager::EditedLevels(), ElementsAre(level));
}

TEST_F(LevelFiles, TellWhatIsWrongWithCatalogues) {
    auto write = [&](const char* name, const char* text) {
        project.Write(std::string("Assets/Editor/LevelEditor/Config/Editor/") + name, text);
    };
    write("block_info_config.xml", R"(<blocks><!-- Heavy ones. -->
        <block name="stone" display_name="石头"><size x="2" y="3"/>
            <int name="lv" default_value="1" min_value="1" max_value="many"/>
            <enum name="colour" value_range="a,,c" display_value_range="A"/></block></blocks>)");
    write("chip_info_config.xml", "<chips><chip name=\"red\"/>");
    write("level_type_config.xml", "<types><type id=\"1\"/><type id=\"5\"/></types>");
    write("cover_object_config.json", R"([{"id": 4, "size": {"x": 2, "y": 1}}])");
    Manager::InitConfig();

    const UIInfoConfig* stone = Manager::GetUIInfoConfigByName(Manager::BLOCK_INFO_CONFIG, "stone");
    ASSERT_TRUE(stone);
    EXPECT_EQ(stone->sizeConfig.y, 3);
    auto colour = std::dynamic_pointer_cast<PropertyConfig_Enum>(*stone->properties.Find("colour"));
    EXPECT_THAT(colour->valueRange, ElementsAre("a", "", "c"));
    auto lv = std::dynamic_pointer_cast<PropertyConfig_Int>(*stone->properties.Find("lv"));
    EXPECT_GT(lv->maxValue, 100);  // It cuts no value off.
    EXPECT_EQ(Manager::levelTypeConfig.size(), 1u);
    EXPECT_THAT(colour->displayValueRange, ElementsAre("A", "", "c"));
    EXPECT_EQ(Manager::GetCoverObjectConfigById(4)->size.x, 2);
    EXPECT_EQ(Manager::GetCoverObjectConfigById(5), nullptr);
    EXPECT_THAT(Manager::problems,
                testing::IsSupersetOf({HasSubstr("int \"lv\" 的 max_value"), HasSubstr("\"colour\""),
                                       HasSubstr("chip_info_config.xml：第 1 行"),
                                       HasSubstr("surface_info_config")}));
}

TEST(SampleProject, HasLevelsAsTheEditorWritesThem) {
    TestApp app;
    LogCapture log;
    Engine::Application::OpenProject("content/levels");
    Manager::InitConfig();
    for (const auto& [id, displayName] : Manager::levelTypeConfig) {
        const auto type = static_cast<LevelType>(id);
        Manager::LoadAllLevelId(type);
        const LevelTypeConfig known = Manager::TypeConfig(type);
        EXPECT_FALSE(known.allLevelConfigs.empty()) << displayName;
        for (const auto& [name, unread] : known.allLevelConfigs) {
            const std::string json = *ReadFile(known.jsonFullPath + name + ".json");
            EXPECT_EQ(LevelConfig::Read(json)->Write(), json) << name;
            EXPECT_EQ(DAvevorizi::Utility::Json2Lua(json, false, false),
                      *ReadFile(known.luaFullPath + name + ".lua"))
                << name;
        }
    }
    EXPECT_THAT(Manager::problems, testing::IsEmpty());
}
