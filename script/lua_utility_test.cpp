/*
 * Checks the script helpers through the calls that scripts make, with real files, small scenes and
 * real text layout. The Saves fixture gives each test a temporary persistent folder, and Texts
 * gives it a canvas with one label and the widths of two characters, from which expected sizes are
 * summed. Settings, derived keys and the saveFailed slot are static and outlive a test, so tests
 * must clean up or not depend on them.
 */
#include "script/lua_utility.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/base/clock.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/device/system_prompt.h"
#include "engine/draw/particle_system.h"
#include "engine/scene/nav_mesh.h"
#include "engine/scene/world.h"
#include "frame/base/file_helper.h"
#include "frame/base/log.h"
#include "script/lua/state.h"
#include "tests/support/log_capture.h"
#include "tests/support/set_up.h"
#include "tests/support/temp_folder.h"

using namespace Engine;
using DAvevorizi::FileHelper;
using DAvevorizi::LuaUtility;
using DAvevorizi::SetCurrencyPosData;
using testing::HasSubstr;

namespace {

// While it lives, no file can be opened.
class NoMoreFiles {
public:
    NoMoreFiles() {
        getrlimit(RLIMIT_NOFILE, &former_);
        // Only the soft limit drops to 0. A process may raise that again up to its hard limit
        // without special rights, which the destructor relies on.
        const rlimit none{0, former_.rlim_max};
        setrlimit(RLIMIT_NOFILE, &none);
    }
    // A copy's destructor would lift the limit while the first object still lives.
    NoMoreFiles(const NoMoreFiles&) = delete;
    ~NoMoreFiles() { setrlimit(RLIMIT_NOFILE, &former_); }

private:
    rlimit former_{};
};

class Saves : public testing::Test {
protected:
    Saves() {
        Settings::Load("settings/host");
        Application::SetUp(storage.Path(), "");
    }
    ~Saves() override {
        // The slot is static, and a test's handler refers to a local counter that is gone by now.
        LuaUtility::saveFailed = nullptr;
        Settings::Clear();
    }
    TempFolder storage;
    LogCapture log;
};

}  // namespace

TEST_F(Saves, LoadWithTheirOwnPassword) {
    LuaUtility::SaveData("saves/one", "abc", "secret");
    // Three characters fill 80 times 1024 bytes, so the size on disk doesn't follow the length of
    // a short text.
    EXPECT_EQ(std::filesystem::file_size(Application::PersistentFolder() / "saves/one"), 81920u);
    EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), "abc");
    // The wrong password also replaces the kept keys, so the load after it shows that the right
    // ones are derived anew.
    EXPECT_THROW(LuaUtility::LoadData("saves/one", "other"), ArgumentError);
    EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), "abc");
    // An empty text is refused, as loading uses it for a missing save; the next line shows that
    // the old save is untouched.
    EXPECT_THROW(LuaUtility::SaveData("saves/one", "", "secret"), ArgumentError);
    EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), "abc");
    LuaUtility::ClearData("saves/one");
    // Clearing what is already gone must not throw.
    LuaUtility::ClearData("saves/one");
    EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), "");
}

TEST_F(Saves, OutliveDamage) {
    const auto file = Application::PersistentFolder() / "saves/one";
    // The picture is no valid UTF-8, so unlike the text it can't show damage that still deciphers.
    const std::string text(100, '7'), picture(100, '\xFF');
    // The two texts differ in their last character only, so a spare left over from the previous
    // round would be noticed.
    for (const std::string& data : {text + "0", text + "1", picture}) {
        LuaUtility::SaveData("saves/one", data, "secret");
        std::string bytes = ReadFile(file).value(), lastBlock = bytes;
        bytes[40] ^= 1;
        // Both 100 and 101 bytes take 7 blocks of 16, 112 bytes in all, so 111 counts to the last
        // byte of the last block.
        lastBlock[6 + 111] ^= 1;
        // The copy changed near its start comes last, so that the break for the picture skips no
        // other case.
        for (const std::string& damaged : {lastBlock, std::string(), bytes}) {
            if (damaged == bytes && data == picture) break;  // Nothing shows that.
            // Only the main file is spoiled, and the load must turn to the spare.
            ReplaceFile(file, damaged);
            EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), data);
        }
    }
    // The picture was the last one saved, so the spare alone must bring it back.
    std::filesystem::remove(file);
    EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), picture);
    FileHelper::DeleteFile("saves/one");
    EXPECT_EQ(LuaUtility::LoadData("saves/one", "secret"), "") << "a script removed it";
}

TEST_F(Saves, TellWhenTheDiskFails) {
    // No folder "blocked" can be made where a plain file has that name, so the write fails
    // whatever rights the test runs with.
    ReplaceFile(Application::PersistentFolder() / "blocked", "a file where a folder is needed");
    int told = 0;
    LuaUtility::saveFailed = [&] { ++told; };
    EXPECT_ANY_THROW(LuaUtility::SaveData("blocked/one", "abc", "secret"));
    EXPECT_EQ(told, 1);
    EXPECT_THAT(log.Texts(), testing::Contains(HasSubstr("磁盘写入异常!")));
}

TEST_F(Saves, OfAnyLengthComeBackWhole) {
    // The short text comes after the one of five million, so leftovers of a longer save would
    // show.
    for (std::size_t length : {999'950, 999'999, 1'000'000, 5'000'000, 100}) {
        const std::string data(length, '7');
        LuaUtility::SaveData("one", data, "secret");
        // Compared inside EXPECT_TRUE so that a failure doesn't print millions of characters.
        EXPECT_TRUE(LuaUtility::LoadData("one", "secret") == data) << length;
        std::filesystem::remove(Application::PersistentFolder() / "one");
        EXPECT_TRUE(LuaUtility::LoadData("one", "secret") == data) << "the spare of " << length;
    }
}

// A game would take an empty text for a new player, and save over the old one.
TEST_F(Saves, ThatCannotBeReadAreNoMissingOnes) {
    LuaUtility::SaveData("one", "nine lives", "secret");
    const auto file = Application::PersistentFolder() / "one";
    auto load = [](const char* name) {
        // The limit ends with the call, before the expectation is judged and anything else needs a
        // file.
        const NoMoreFiles full;
        return LuaUtility::LoadData(name, "secret");
    };
    EXPECT_THROW(load("one"), Error);
    // A name that was never saved must count as missing even while nothing can be opened.
    EXPECT_EQ(load("none"), "");
    std::filesystem::remove(file);
    EXPECT_THROW(load("one"), Error) << "its spare is there";
    // The failure was a passing one: with files available again, the spare loads.
    EXPECT_EQ(LuaUtility::LoadData("one", "secret"), "nine lives");
}

TEST(LuaUtility, PassesSettingsToTheScripts) {
    // Holds only as long as no earlier test in the process sets this key, since settings are never
    // cleared.
    EXPECT_EQ(LuaUtility::GetSetting("level_id"), "");
    LuaUtility::SetSetting("level_id", "4");
    LuaUtility::SetSetting("level_id", "5");
    EXPECT_EQ(LuaUtility::GetSetting("level_id"), "5");
}

TEST(LuaUtility, FindsWaysOnTheGround) {
    World world;
    LogCapture log;
    auto& ground = SceneObject::Create("ground").Add<NavMesh>();
    // A strip of 10 by 1 at height 0, made of two triangles that share the diagonal from corner 0
    // to corner 2.
    ground.corners = {{0, 0, 0}, {10, 0, 0}, {10, 0, 1}, {0, 0, 1}};
    ground.triangles = {0, 1, 2, 0, 2, 3};
    // Points count as on the ground within 0.1 of it: 0.05 passes, 0.5 doesn't.
    EXPECT_TRUE(LuaUtility::PointInNavMesh({5, 0.05f, 0.5f}));
    EXPECT_FALSE(LuaUtility::PointInNavMesh({5, 0.5f, 0.5f}));
    EXPECT_FLOAT_EQ(LuaUtility::CalculatePathDistance({1, 0, 0.5f}, {9, 0, 0.5f}), 8);
    // The same start, half a unit up, is refused here and accepted by CalculatePath below.
    EXPECT_EQ(LuaUtility::CalculatePathDistance({1, 0.5f, 0.5f}, {9, 0, 0.5f}), -1);
    EXPECT_EQ(LuaUtility::CalculatePath({1, 0.5f, 0.5f}, {9, 0, 0.5f})->size(), 2u)
        << "a path begins less exactly";
    EXPECT_FALSE(LuaUtility::CalculatePath({1, 0, 0.5f}, {20, 0, 0.5f}));

    Vector3 point;
    EXPECT_TRUE(LuaUtility::RandomNavMeshPosition({5, 0, 0.5f}, 0.5f, true, point));
    EXPECT_TRUE(LuaUtility::PointInNavMesh(point));
    // Ignoring height keeps each draw at the start's own height, 9 above the strip, where there is
    // nothing to find.
    EXPECT_FALSE(LuaUtility::RandomNavMeshPosition({5, 9, 0.5f}, 0.5f, true, point));
    EXPECT_EQ(point, Vector3());
}

TEST(LuaUtility, TurnsAndMeasuresInSpace) {
    World world;
    Transform &cat = SceneObject::Create("cat").transform, &fish = SceneObject::Create("fish").transform;
    // Sides of 3 and 4 put the fish 5 away, in the direction (0.6, 0, 0.8) that is expected below.
    fish.SetPosition({3, 0, 4});
    EXPECT_FLOAT_EQ(LuaUtility::Distance(cat, fish), 5);
    EXPECT_FLOAT_EQ(LuaUtility::SignedAngle(Vector3{0, 0, 1}, Vector3{1, 0, 0}), 90);
    EXPECT_FLOAT_EQ(LuaUtility::SignedAngle(cat, {-1, 0, 0}), -90);
    LuaUtility::RotateToForwardByPosition(cat, fish.Position());
    EXPECT_NEAR((cat.Forward() - Vector3{0.6f, 0, 0.8f}).Length(), 0, 1e-5);
    // Looks from the second to the first, so from the fish back to the cat.
    Quaternion back = LuaUtility::LookRotation(cat, fish);
    EXPECT_NEAR((back * Vector3{0, 0, 1} - Vector3{-0.6f, 0, -0.8f}).Length(), 0, 1e-5);
    // The cat now faces the fish, so moving by their distance ends on it.
    LuaUtility::TransformMoveForward(cat, 5);
    EXPECT_NEAR(LuaUtility::Distance(cat, fish), 0, 1e-5);
    // Once there, it stays as it is, also when the goal hangs over it.
    const Vector3 forward = cat.Forward();
    for (float height : {0, 1}) {
        LuaUtility::RotateToForwardByPosition(cat, cat.Position() + Vector3{0, height, 0});
        EXPECT_NEAR((cat.Forward() - forward).Length(), 0, 1e-5);
    }
    // A vector without length has no direction, and the angle is 0 rather than no number.
    EXPECT_EQ(LuaUtility::SignedAngle(Vector3(), Vector3{1, 0, 0}), 0);
    float angle;
    int dir;
    // Without rotation the cat looks along z, so -x is on its left. The angle comes without a sign
    // and dir carries the side.
    cat.SetRotation({});
    LuaUtility::PointInTransformDir(cat, cat.Position() + Vector3{-1, 0, 0}, angle, dir);
    EXPECT_FLOAT_EQ(angle, 90);
    EXPECT_EQ(dir, -1);

    std::vector<Vector3> square{{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1}};
    // Height plays no part: the point hangs 9 above the square.
    EXPECT_TRUE(LuaUtility::CheckInPolygon(square, {0.5f, 9, 0.5f}));
    EXPECT_FALSE(LuaUtility::CheckInPolygon(square, 1.5f, 0, 0.5f));
    // The positions are random, so one draw would prove little.
    for (int i = 0; i < 20; ++i) {
        Vector3 near = LuaUtility::RandomPosition({1, 2, 3}, 2, true);
        EXPECT_EQ(near.y, 2);
        EXPECT_LE(LuaUtility::DistanceVector3(near, {1, 2, 3}), 2);
    }
}

TEST(LuaUtility, SortsEverythingThatIsDrawn) {
    Engine::World world;
    auto& cat = Engine::SceneObject::Create("cat");
    auto& stars = Engine::SceneObject::Create("stars", &cat).Add<Engine::ParticleSystem>();
    // Sorting must reach children, and inactive ones as well, or they would be drawn in the wrong
    // order once they are shown.
    stars.Owner().SetActive(false);
    LuaUtility::SetSorting(cat, "Effects", 7);
    EXPECT_EQ(stars.sortingLayerName, "Effects");
    EXPECT_EQ(stars.sortingOrder, 7);
}

TEST(LuaUtility, TellsTheTimeZone) {
    // Both zones keep one offset all year, so the results don't hang on the day of the run. A
    // change of TZ takes effect through tzset.
    setenv("TZ", "Asia/Shanghai", 1);
    tzset();
    EXPECT_EQ(LuaUtility::GetDateTimeUTC(), "+8");
    setenv("TZ", "America/Bogota", 1);
    tzset();
    EXPECT_EQ(LuaUtility::GetDateTimeUTC(), "-5");
    // Gives later tests the machine's own zone again.
    unsetenv("TZ");
    tzset();
}

namespace {

class Texts : public testing::Test {
protected:
    Texts() {
        text.SetFontSize(20);
        text.SetText("ab");
        // The label's own wrapping is off, so only the widths passed to the helpers break lines.
        text.SetWraps(false);
        letter = text.Font()->Advance('x', 20);
        blank = text.Font()->Advance(' ', 20);
    }
    World world;
    // Order matters: the canvas needs the world, and the label is created under the canvas.
    Canvas& canvas = SceneObject::Create("canvas").Add<Canvas>();
    Label& text = SceneObject::Create("text", &canvas.Owner()).Add<Label>();
    float letter, blank;
};

}  // namespace

TEST_F(Texts, AreMeasuredByCharactersAndWords) {
    auto width = [&](const char* message, float most) {
        return LuaUtility::CalculateSizeOfText(message, text, most, 1).x;
    };
    // The widest line counts, wherever it stands: here the second, two lines below the first.
    EXPECT_EQ(width("xx\nxxxx", 1000), 4 * letter);
    // Two whole characters fit into the room of two and a half, so each line is cut at two.
    EXPECT_EQ(width("xx\nxxxx", 2.5f * letter), 2 * letter);
    EXPECT_EQ(width("xxxx\nxx", 1000), 4 * letter);

    auto words = [&](const char* message, float most) {
        return LuaUtility::CalculateSizeOfTextEnglish(message, text, most, 1).x;
    };
    // A word is never cut: four letters stay together though only two fit.
    EXPECT_EQ(words("xxxx", 2 * letter), 4 * letter);
    EXPECT_EQ(words("xx xx", 1000), 4 * letter + blank);
    // Both words need four letters and a blank, one letter too many. The blank before the break
    // still counts towards the first line.
    EXPECT_EQ(words("xx xx", 3 * letter + blank), 2 * letter + blank);
    EXPECT_GT(LuaUtility::CalculateSizeOfText("x", text, 1000, 1).y, 0);
}

TEST_F(Texts, KnowWhereTheirCharactersStand) {
    text.SetText("a\nbb");
    // The line break counts as a character: "a" is 1, the break 2, and the letters of the second
    // line are 3 and 4.
    Vector3 first = LuaUtility::GetPosAtText(canvas, text, 1),
            second = LuaUtility::GetPosAtText(canvas, text, 3),
            third = LuaUtility::GetPosAtText(canvas, text, 4);
    EXPECT_GT(first.y, second.y);
    EXPECT_GT(third.x, second.x);
    // Places before the first character and after the last give the label's own position.
    for (int missing : {-1, 0, 5})
        EXPECT_EQ(LuaUtility::GetPosAtText(canvas, text, missing), text.Place().Position());
    float x, y, z;
    EXPECT_TRUE(LuaUtility::GetPosAtText(canvas, text, "bb", x, y, z));
    // Two equal letters have their middle halfway between their own positions.
    EXPECT_FLOAT_EQ(x, (second.x + third.x) / 2);
    EXPECT_FALSE(LuaUtility::GetPosAtText(canvas, text, "c", x, y, z));
}

TEST_F(Texts, LeaveGapsForCurrencyIcons) {
    std::vector<std::shared_ptr<SetCurrencyPosData>> datas;
    // The amount of 0 must vanish together with its plus sign.
    for (int count : {5, 0, 12}) {
        auto& icon = SceneObject::Create("icon", &canvas.Owner());
        datas.push_back(std::make_shared<SetCurrencyPosData>(count, icon, icon.Add<Label>()));
    }
    LuaUtility::SetCurrencyPos(canvas, text, "Price<currency>!", datas);
    // The transparent part keeps room for icon and number, which the amount's own objects draw
    // over it.
    EXPECT_EQ(text.Text(), "Price<color=#00000000>B   B5</color>+<color=#00000000>B   B12</color>!");
    // "Price" takes 5 places, the color tag 17 and the B one, so the gap's first blank is the
    // 24th. The next gap lies 32 further: 17 for the tag, 5 for "B   B", 1 for the digit, 8 for
    // the closing tag and 1 for the plus.
    EXPECT_EQ(datas[0]->charIndex, 24);
    EXPECT_EQ(datas[2]->charIndex, 24 + 32);
    EXPECT_EQ(datas[2]->text->Text(), "12");
    EXPECT_FALSE(datas[1]->go->ActiveSelf());
    EXPECT_GT(datas[2]->go->transform.Position().x, datas[0]->go->transform.Position().x);
    // An icon lies in the gap, as high as the letters beside it.
    const Vector3 icon = datas[0]->go->transform.Position(),
                  letter = LuaUtility::GetPosAtText(canvas, text, datas[0]->charIndex - 1);
    EXPECT_GT(icon.x, letter.x);
    // Small differences in height are let through, up to 2.5 at font size 20.
    EXPECT_NEAR(icon.y, letter.y, text.FontSize() / 8.0f);
    // A message without the mark has no place for amounts, so icons shown before must be hidden
    // again.
    LuaUtility::SetCurrencyPos(canvas, text, "Free", datas);
    EXPECT_EQ(text.Text(), "Free");
    EXPECT_FALSE(datas[0]->go->ActiveSelf());
}

TEST(LuaUtility, ShowsTheSystemsPrompt) {
    std::string pressed;
    LuaUtility::ShowNativePopForm(
        "Cat", "Feed it?", "Yes", "No", [&] { pressed += "yes"; }, [&] { pressed += "no"; });
    SystemPrompt::Press("No");
    LuaUtility::ShowNativePopForm("Cat", "It is fed", "OK");
    // This button has no callback, and pressing it must do nothing; the text below is still that
    // of the first prompt.
    SystemPrompt::Press("OK");
    EXPECT_EQ(pressed, "no");
    EXPECT_TRUE(SystemPrompt::Open().empty());
}

TEST(LuaUtility, ReadsBytesFromTables) {
    DAvevorizi::Log::SetLogHelper(nullptr);
    Lua::State state(nullptr);
    // Mixes numbers with a string of digits, and 256 is the first value that no longer fits a
    // byte.
    state.RunText("good, bad = {1, '20', 255}, {256}");
    EXPECT_EQ(LuaUtility::LuaTableToByteArray(state.FindTable("good")).value().text, "\x01\x14\xff");
    EXPECT_FALSE(LuaUtility::LuaTableToByteArray(state.FindTable("bad")));
    EXPECT_FALSE(LuaUtility::LuaTableToByteArray(Lua::Table()));
}
