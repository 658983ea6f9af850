#include "frame/update/updater_helper.h"

#include <gmock/gmock.h>

#include "frame/update/coming_update.h"
#include "tests/support/endless_patch.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;
using testing::Contains;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

struct UpdaterHelperTest : testing::Test, UpdateStage {
    UpdaterHelperTest() {
        updater.OnChange.Add([this](const UpdaterOnChange& change) {
            notes.push_back(std::to_string(change.finishedCount) + "/" + std::to_string(change.totalCount));
        });
        updater.OnNewBundle.Add([this](const UpdaterOnNewBundle& app) {
            notes.push_back("app " + app.newBundleVer + ' ' + app.appDownloadUrl);
        });
        updater.OnError.Add(
            [this](const UpdaterOnError& failure) { notes.push_back(NameOf(failure.error)); });
        updater.OnComplete.Add([this] { notes.push_back("complete"); });
        updater.OnFindPatch.Add([this](const UpdaterOnFindPatch& patch) {
            notes.push_back("found " + std::to_string(patch.totalSize));
            updater.ConfirmUpdate();
        });
    }

    // Runs until the updater has told how it went. Frames are short, so that no attempt seems to take long.
    std::vector<std::string> Run(float frame = 0.002f) {
        notes.clear();
        updater.RestartUpdater("test");
        auto told = [&] {
            return !notes.empty() && !std::isdigit(notes.back()[0]) && !notes.back().starts_with("found");
        };
        StepUntil(told, frame);
        return notes;
    }
    int Attempts() const {
        auto lines = log.Texts();
        return static_cast<int>(std::ranges::count(lines, "[UpdaterHelper] BeginUpdate"));
    }

    UpdaterHelper& updater = Engine::SceneObject::Create("Updater").Add<UpdaterHelper>();
    std::vector<std::string> notes;
};

}  // namespace

TEST_F(UpdaterHelperTest, DownloadsTheFilesThatDiffer) {
    WriteOwn("abs/same", "same");
    WriteOwn("abs/old", "old");
    WriteOwn("update.ini", Ini("1.0.0", 3, "\n[MD5]\nsame=" + Engine::Md5::HexOf("same") + "\nold=0\n"));
    server.Answer("/update.ini", Ini("1.0.0", 5));
    AnswerPatch({{"same", "same"}, {"old", "newer"}, {"sub/added", "added!"}});
    EXPECT_THAT(Run(), ElementsAre("found 11", "0/11", "5/11", "11/11", "complete"));
    EXPECT_EQ(Installed("old"), "newer");
    EXPECT_EQ(Installed("sub/added"), "added!");
    EXPECT_EQ(Local().GetResVersion(), 5);
    EXPECT_EQ(Local().GetFileMD5("sub/added"), Engine::Md5::HexOf("added!", Engine::HexCase::Upper));
    EXPECT_THAT(server.Paths(),
                UnorderedElementsAre("/update.ini", "/p/patch.txt", "/p/old", "/p/sub/added"));

    server.Answer("/update.ini", Engine::ReplaceAll(Ini("1.0.0", 6), patchUrl, patchUrl + std::string("/")));
    EXPECT_THAT(Run(), ElementsAre("0/0", "complete"));
    EXPECT_EQ(Local().GetResVersion(), 6);
    EXPECT_THAT(Run(), ElementsAre("complete"));
}

TEST_F(UpdaterHelperTest, AsksForNoPatchWhenThereIsNothingToPatch) {
    struct Case {
        std::string remote, note;
    };
    for (const auto& [remote, note] :
         {Case{Ini("1.0.0", 3), "complete"}, Case{Ini("2.0", 9, "ShenheVersion=1.0.0"), "complete"},
          Case{Ini("1.0.0.1", 9, "AppUrl=http://store.example"), "app 1.0.0.1 http://store.example"}}) {
        server.Answer("/update.ini", remote);
        EXPECT_THAT(Run(), ElementsAre(note));
    }
    EXPECT_THAT(server.Paths(), testing::Each("/update.ini"));
    EXPECT_EQ(Local().GetResVersion(), 3);
}

// A cache goes on with the list before, say, or the studio forgets to announce the new one's address.
TEST_F(UpdaterHelperTest, CountsAsTheVersionThatTheListTells) {
    struct Case {
        int announced;
        std::string listed, content;
        int noted;
        std::string installed;
    };
    for (const auto& [announced, listed, content, noted, installed] :
         {Case{5, "PatchVersion=4", "of 4", 4, "of 4"}, Case{5, "PatchVersion=5", "of 5", 5, "of 5"},
          Case{6, "PatchVersion=4", "of 4", 5, "of 5"}, Case{6, "PatchVersion=7", "of 7", 6, "of 7"},
          Case{7, "", "by hand", 7, "by hand"}}) {
        SCOPED_TRACE(listed);
        server.Answer("/update.ini", Ini("1.0.0", announced));
        server.Answer("/p/patch.txt", "[Setting]\n" + listed + "\n\n" + PatchList({{"scripts", content}}));
        server.Answer("/p/scripts", content);
        EXPECT_EQ(Run().back(), "complete");
        EXPECT_EQ(Local().GetResVersion(), noted);
        EXPECT_EQ(Installed("scripts"), installed);
    }
}

TEST_F(UpdaterHelperTest, RemovesWhatKilledRunsLeft) {
    WriteOwn("abs/pack.new1-20", "half");
    WriteOwn("../preferences.json.new1-21", "half");
    server.Answer("/update.ini", Ini("1.0.0", 3));
    EXPECT_THAT(Run(), ElementsAre("complete"));
    EXPECT_EQ(Installed("pack.new1-20"), "");
    EXPECT_EQ(ReadOwn("../preferences.json.new1-21"), "");
}

TEST_F(UpdaterHelperTest, KeepsTheInstalledFilesUntilAllNewOnesHaveCome) {
    WriteOwn("abs/scripts", "old");
    WriteOwn("abs/screens", "old");
    server.Answer("/update.ini", Ini("1.0.0", 5));
    AnswerPatch({{"screens", "new"}, {"scripts", "good"}, {"sounds", "new"}});
    for (const Tools::HttpAnswer& bad :
         {Tools::HttpAnswer{.body = "evil"}, Tools::HttpAnswer{.status = 404}}) {
        server.Answer("/p/scripts", {bad});
        EXPECT_THAT(Run(), Contains(bad.status == 404 ? "DownloadResourceFailed" : "CheckMD5Exception"));
        EXPECT_EQ(Installed("scripts") + Installed("screens"), "oldold");
        EXPECT_EQ(Local().GetFileMD5("screens"), "");
        EXPECT_EQ(Local().GetResVersion(), 3);
    }
    server.Answer("/p/scripts", "good");
    EXPECT_THAT(Run(), Contains("complete"));
    EXPECT_EQ(Installed("scripts") + Installed("screens") + Installed("sounds"), "goodnewnew");
    EXPECT_EQ(std::ranges::count(server.Paths(), "/p/screens"), 1) << "it had come before";
    EXPECT_EQ(std::ranges::count(server.Paths(), "/p/sounds"), 1);
}

// Each state in which a killed run may leave the exchange of the old content for the new.
TEST_F(UpdaterHelperTest, FinishesWhatAKilledRunBegan) {
    const std::string before = ReadOwn("update.ini");
    for (int moved = -1; moved <= 2; ++moved) {
        WriteOwn("update.ini", before);
        WriteOwn("abs/a", moved > 0 ? "new" : "old");
        WriteOwn("abs/b", moved > 1 ? "new" : "old");
        if (moved < 1) WriteOwn("coming/a", "new");
        if (moved < 2) WriteOwn("coming/b", "new");
        if (moved >= 0) WriteOwn("coming.ini", Ini("1.0.0", 4));
        ComingUpdate::FinishInstall();
        const bool begun = moved >= 0;
        EXPECT_EQ(Installed("a") + Installed("b"), begun ? "newnew" : "oldold") << moved;
        EXPECT_EQ(Local().GetResVersion(), begun ? 4 : 3);
        EXPECT_EQ(ReadOwn("coming/a"), begun ? "" : "new");
    }
}

TEST_F(UpdaterHelperTest, TellsAtOnceThatThePhoneIsFull) {
    WriteOwn("coming/7", "of an older update");
    WriteOwn("downloads/57/package", "installed long ago");
    server.Answer("/update.ini", Ini("1.0.0", 5));
    server.Answer("/p/patch.txt", EndlessPatchList());
    EXPECT_THAT(Run(), ElementsAre("SaveResourceFailed"));
    EXPECT_TRUE(updater.NoRoom());
    EXPECT_THAT(server.Paths(), ElementsAre("/update.ini", "/p/patch.txt"));
    EXPECT_EQ(ReadOwn("coming/7") + ReadOwn("downloads/57/package"), "") << "they took room";
}

// Its files share it: some wait while the others come.
TEST_F(UpdaterHelperTest, GivesUpALineOnlyWhenNothingComes) {
    using std::chrono::milliseconds;
    server.Answer("/update.ini", Ini("1.0.0", 5));
    AnswerPatch({{"starved", "new"}, {"dripping", std::string(30, 'x')}});
    server.Answer("/p/starved", {{.body = "new", .delay = milliseconds(1500)}});
    server.Answer("/p/dripping", {{.body = std::string(30, 'x'), .pause = milliseconds(50), .piece = 1}});
    EXPECT_THAT(Run(0.03f), Contains("complete"));

    server.Answer("/update.ini", Ini("1.0.0", 6));
    AnswerPatch({{"starved", "newer"}});
    server.Answer("/p/starved", {{.body = "newer", .delay = std::chrono::seconds(20)}});
    EXPECT_THAT(Run(0.03f), Contains("DownloadResourceFailed"));
}

TEST_F(UpdaterHelperTest, AsksForOneFileAfterTheOtherOnceTheLineBroke) {
    server.Answer("/update.ini", Ini("1.0.0", 5));
    const std::string body(12, 'x');
    AnswerPatch({{"a", body}, {"b", body}, {"c", body}});
    for (const char* file : {"/p/a", "/p/b", "/p/c"})
        server.Answer(file,
                      {{.status = 500}, {.body = body, .pause = std::chrono::milliseconds(50), .piece = 1}});
    std::vector<std::ptrdiff_t> asked;  // As each attempt begins, and with each file that has come.
    updater.OnChange.Add([&](const UpdaterOnChange&) {
        asked.push_back(std::ranges::count_if(
            log.Texts(), [](const auto& line) { return line.contains("Downloading: "); }));
    });
    EXPECT_THAT(Run(0.1f), Contains("complete"));
    EXPECT_THAT(asked, ElementsAre(0, 3, 5, 6, 6));
}

TEST_F(UpdaterHelperTest, GivesABusyServerTime) {
    server.Answer("/update.ini", {{.status = 503}, {.status = 429}, {.body = Ini("1.0.0", 5)}});
    AnswerPatch({{"a", "new"}, {"b", "new"}, {"c", "new"}});
    server.Answer("/p/a",
                  {{.status = 429, .headers = {{"Retry-After", "6"}}}, {.status = 503}, {.body = "new"}});
    server.Answer("/p/c", {{.status = 429}, {.body = "new"}});
    EXPECT_THAT(Run(0.05f), ElementsAre("found 9", "0/9", "3/9", "6/9", "9/9", "complete"));
    EXPECT_EQ(std::ranges::count(server.Paths(), "/update.ini"), 3);
    EXPECT_GT(world.time.sinceStart, 1 + 1 + 6);

    const double before = world.time.sinceStart;
    server.Answer("/update.ini", Ini("1.0.0", 6));
    AnswerPatch({{"a", "newer"}, {"b", "newer"}});
    server.Answer("/p/a", {{.status = 503, .headers = {{"Retry-After", "3600"}}}});
    server.Answer("/p/b", {{.status = 503}});
    EXPECT_EQ(Run(0.05f).back(), "DownloadResourceFailed");
    EXPECT_LT(world.time.sinceStart, before + 20) << "the player waits";
}

TEST_F(UpdaterHelperTest, FilesThatAreAlwaysRefusedHoldUpNeitherTheOthersNorThePlayer) {
    server.Answer("/update.ini", Ini("1.0.0", 5));
    const std::string refused = "abcdef";
    Files files{{"g", "new"}, {"h", "new"}};
    for (char name : refused) files.insert(files.begin(), {std::string(1, name), "new"});
    AnswerPatch(files);
    for (char name : refused)  // After 6 s of the game.
        server.Answer(std::string("/p/") + name, {{.status = 503, .delay = std::chrono::milliseconds(120)}});
    EXPECT_EQ(Run(0.05f).back(), "DownloadResourceFailed");
    EXPECT_EQ(ReadOwn("coming/g") + ReadOwn("coming/h"), "newnew");
    EXPECT_LT(world.time.sinceStart, 50);
}

TEST_F(UpdaterHelperTest, WaitsForAServerThatBeginsAnew) {
    server.Answer("/update.ini", {{.body = Ini("1.0.0", 5)},
                                  {.body = "x", .cutAt = 0},
                                  {.body = "x", .cutAt = 0},
                                  {.body = Ini("1.0.0", 5)}});
    AnswerPatch({{"a", "new"}});
    const std::string list = PatchList({{"a", "new"}});
    server.Answer("/p/patch.txt", {{.body = list, .cutAt = 1}, {.body = list}});
    EXPECT_EQ(Run(0.05f).back(), "complete");
    EXPECT_GT(world.time.sinceStart, 1 + 2 + 3);
}

TEST_F(UpdaterHelperTest, NobodyWaitsLongWithoutAWord) {
    const float slow = 6;
    for (const char* told : {"GetRemoteIniError", "GetRemoteIniError", "FailExceedTheLimit"})
        EXPECT_THAT(Run(slow), ElementsAre(told));
    EXPECT_LT(Attempts(), 10);
}

TEST_F(UpdaterHelperTest, FetchesMuchInVainOnlyWhenThePlayerAsks) {
    server.Answer("/update.ini", Ini("1.0.0", 5));
    AnswerPatch({{"0", "small"}, {"a", std::string(2 << 20, 'a')}});
    server.Answer("/p/a", std::string(2 << 20, 'b'));
    server.Answer("/p/0", "wrong");
    for (const char* told : {"CheckMD5Exception", "CheckMD5Exception", "FailExceedTheLimit"})
        EXPECT_THAT(Run(), Contains(told));
    EXPECT_EQ(std::ranges::count(server.Paths(), "/p/a"), 3);
}

// Neither a list nor what lies about on the phone may end its updates, or spoil what is installed.
TEST_F(UpdaterHelperTest, GetsPastWhatIsInTheWay) {
    WriteOwn("abs/lua", "old");
    WriteOwn("coming.ini/folder", "");
    server.Answer("/update.ini", Ini("1.0.0", 5));
    AnswerPatch({{"added", "new"}, {"lua/x", "where a file lies"}});
    EXPECT_THAT(Run(), Contains("SaveResourceFailed"));
    EXPECT_EQ(Installed("lua"), "old");
    EXPECT_FALSE(std::filesystem::exists(Engine::Application::PersistentFolder() / "abs/added"));
    AnswerPatch({{"lua", "new"}, {"sub/added", "new"}});
    EXPECT_THAT(Run(), Contains("complete"));
    EXPECT_EQ(Installed("lua") + Installed("sub/added"), "newnew");

    WriteOwn("coming", "a file in the folder's place");
    server.Answer("/update.ini", Ini("1.0.0", 6));
    AnswerPatch({{"lua", "newer"}});
    EXPECT_THAT(Run(), Contains("complete"));
    EXPECT_EQ(Installed("lua"), "newer");
}

TEST_F(UpdaterHelperTest, RefusesListsThatLeadAstray) {
    server.Answer("/update.ini", Ini("1.0.0", 5));
    AnswerPatch({{"../update.ini", "[Setting]\nUpdateInfoUrl=http://evil.example"}});
    EXPECT_THAT(Run(), Contains("SaveResourceFailed"));
    EXPECT_EQ(Local().GetRemoteIniUrl(), iniUrl);
    server.Answer("/p/patch.txt", "<html>Please log in</html>");
    EXPECT_THAT(Run(), Contains("LoadPatchIniFailed"));
    EXPECT_EQ(Local().GetResVersion(), 3);
}

TEST_F(UpdaterHelperTest, RetriesByItselfAndReportsEveryFifthFailure) {
    Tools::HttpServer byNumber;
    Lead("10.0.0.1:80", byNumber);
    Lead("10.0.0.2:80", byNumber);
    SetFallback("updateConfig", 0, {"10.0.0.1", "10.0.0.2"});
    int attempts = 0;
    for (const char* told : {"GetRemoteIniError", "GetRemoteIniError", "FailExceedTheLimit"}) {
        EXPECT_THAT(Run(), ElementsAre(told));
        EXPECT_EQ(Attempts(), attempts += 5);
    }
    EXPECT_EQ(server.Calls().size(), 15);
    EXPECT_EQ(byNumber.Calls().size(), 20);  // Both from the sixth attempt on.
    EXPECT_THAT(Run(), ElementsAre("FailExceedTheLimit"));
    EXPECT_EQ(Attempts(), 16);

    byNumber.Answer("/update2/r41/update.ini", {{.status = 500}, {.body = Ini("1.0.0", 3)}});
    EXPECT_THAT(Run(), ElementsAre("complete"));
}

TEST_F(UpdaterHelperTest, AsksForThePatchByNumberToo) {
    Tools::HttpServer byNumber;
    Lead("10.0.0.1:80", byNumber);
    SetFallback("download", 0, {"10.0.0.1"});
    server.Answer("/update.ini", Ini("1.0.0", 5));
    EXPECT_THAT(Run(), ElementsAre("GetPatchIniFailed"));
    byNumber.Answer("/p/patch.txt", PatchList({{"file", "patched"}}));
    byNumber.Answer("/p/file", "patched");
    EXPECT_THAT(Run(), Contains("complete"));
    EXPECT_EQ(Installed("file"), "patched");
    EXPECT_EQ(UpdaterHelper::rootPatchUrl, "http://10.0.0.1/p");
}

// Whoever answers for a server's number must prove its name, or it could hand out scripts.
TEST_F(UpdaterHelperTest, ChecksTheNameOfAServerThatIsAskedByNumber) {
    auto secure = [](std::string text) { return Engine::ReplaceAll(std::move(text), "http:", "https:"); };
    WritePackaged("update.ini", secure(Ini("1.0.0", 0)));
    WriteOwn("update.ini", secure(Ini("1.0.0", 3)));
    Engine::Settings::Set("net.hosts", Engine::Json::Object{{"update.example:443", "127.0.0.1:1"},
                                                            {"patch.example:443", "127.0.0.1:1"}});
    Tools::CertificateAuthority authority;
    Engine::Settings::Set("net.authority", storage.Write("authority.pem", authority.Own()).string());
    Tools::HttpServer liar(authority.Issue("evil.example")),
        honest(authority.Issue(std::vector<std::string>{"update.example", "patch.example"}));
    for (auto* byNumber : {&liar, &honest}) {
        byNumber->Answer("/update2/r41/update.ini", secure(Ini("1.0.0", 5)));
        byNumber->Answer("/p/patch.txt", PatchList({{"file", "patched"}}));
        byNumber->Answer("/p/file", "patched");
    }
    Lead("10.0.0.1:443", liar);
    SetFallback("updateConfig", 0, {"10.0.0.1"});
    SetFallback("download", 0, {"10.0.0.1"});
    Run();
    EXPECT_THAT(Run(), ElementsAre("GetRemoteIniError"));
    EXPECT_THAT(liar.Calls(), testing::IsEmpty());
    Lead("10.0.0.1:443", honest);
    EXPECT_THAT(Run(), Contains("complete"));
    EXPECT_EQ(Installed("file"), "patched");
}

TEST_F(UpdaterHelperTest, OutlivesAServerThatNamesABadAddress) {
    for (const char* bad : {"file:///dev/zero", "http://127.0.0.1:1/update.ini"}) {
        server.Answer("/update.ini", {{.body = Engine::ReplaceAll(Ini("1.0.0", 5), iniUrl, bad)},
                                      {.body = Ini("1.0.0", 3)}});
        EXPECT_THAT(Run(), ElementsAre("complete")) << bad;
        EXPECT_EQ(Local().GetRemoteIniUrl(), iniUrl);
    }
    BKUpdateIni::UpdateRemoteIniUrl("file:///dev/zero");
    EXPECT_EQ(BKUpdateIni::FindRemoteIniUrl(""), iniUrl);
}

TEST_F(UpdaterHelperTest, FollowsANewAddressButNotForEver) {
    server.Answer("/update.ini", "<html>Please log in</html>");
    EXPECT_THAT(Run(), ElementsAre("LoadRemoteIniFailed"));
    EXPECT_EQ(Local().GetRemoteIniUrl(), iniUrl);

    auto naming = [](const std::string& path) {
        return Engine::ReplaceAll(Ini("1.0.0", 3), "/update.ini", path);
    };
    server.Answer("/update.ini", naming("/moved.ini"));
    server.Answer("/moved.ini", naming("/moved.ini"));
    EXPECT_THAT(Run(), ElementsAre("complete"));
    EXPECT_EQ(Local().GetRemoteIniUrl(), "http://update.example/moved.ini");

    server.Answer("/moved.ini", naming("/update.ini"));
    EXPECT_THAT(Run(), ElementsAre("FailExceedTheLimit"));
    EXPECT_EQ(Attempts(), 15);
}
