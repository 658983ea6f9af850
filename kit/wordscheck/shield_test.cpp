/*
 * Runs the words check through its life: reading the lists, taking increments from the server, a
 * restart and an update of the app. ShieldTest drives it by frames: Receive hands over a message
 * as the server would, Step lets the queued work run, and Say and Versions show what came of it.
 * The last test uses an online game and its server in place of messages fed by hand.
 */
#include "kit/wordscheck/shield.h"

#include <gmock/gmock.h>

#include "tests/support/online_game.h"
#include "tests/support/words_stage.h"

using namespace BKPublic;
using namespace BKPublic::WordsCheck;
using Engine::Json;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr auto firstVersions = "pub_common 1 pub_cn 1 ";

struct ShieldTest : testing::Test, WordsStage {
    // InitShieldExtraData may follow only when the reading that InitShield queued is done, hence
    // the Step in between. Too early, it would begin everything anew and leave ready as it is.
    void Start() {
        auto shield = Shield::Instance();
        shield->InitShield([this] { ++ready; }, "white_names.txt", "white_words.txt", "white_sentences.txt");
        Step();
        shield->InitShieldExtraData();
        Step();
    }
    // ready keeps counting here, so tests that look at it afterwards set it to 0 first.
    void Restart() {
        Forget();
        Start();
    }
    std::string Say(const std::string& text) { return Shield::Instance()->chatCheck->ShieldWord(text, ""); }
    static void Receive(const std::string& json) {
        CServerPbzTaskMgr::Instance()->AddServerPbzData(json);
        CServerPbzTaskMgr::Instance()->DoServerTmpPbzTask();
    }
    static std::string Versions() {
        std::string text;
        for (const auto& [type, version] : CUpdateTool::GetPbzVersionToPost())
            text += type + ' ' + std::to_string(version) + ' ';
        return text;
    }

    Engine::World world;
    int ready = 0;
};

}  // namespace

TEST_F(ShieldTest, MakesBothChecksReadyAndThenLoadsWhatWasKept) {
    auto shield = Shield::Instance();
    shield->InitShield([this] { ++ready; }, "", "", "");
    shield->InitShield(nullptr, "", "", "");  // Refused.
    shield->InitShieldExtraData();            // Too early, so all begins anew.
    Step();
    // The dictionaries already work at this point, but the callback waits for the second stage.
    EXPECT_EQ(ready, 0);
    EXPECT_EQ(Say("笨蛋"), "**");
    EXPECT_FALSE(shield->nameCheck->IsNameValid("官方"));
    shield->InitShieldExtraData();
    Step();
    EXPECT_EQ(ready, 1);
    shield->InitShieldExtraData();
    Step();
    EXPECT_EQ(ready, 1);

    // This pointer still works after Clear, and a word added for the new check doesn't reach the
    // old one.
    auto old = shield->chatCheck;
    shield->Clear();
    EXPECT_FALSE(shield->chatCheck);
    shield->InitShield(nullptr, "", "", "");
    ShieldInfo::Instance()->AddTmp(99, "毛线,1");
    Step();
    EXPECT_EQ(Say("毛线"), "**");
    EXPECT_EQ(old->ShieldWord("毛线", ""), "毛线");
}

TEST_F(ShieldTest, AppliesIncrementsInOrderAndKeepsThem) {
    Start();
    // Version 1 is here and 3 comes alone, one increment where 3 - 1 = 2 are needed. It is kept
    // all the same and counts once 2 has come.
    Receive(R"({"pub_common": {"3": {"word": {"del": {"1": ["毛线"]}}}}})");
    Step();
    EXPECT_THAT(log.Texts(), Contains(HasSubstr("有缺包"))) << "version 2 is missing";
    // Version 1 is passed over, and of 3 the copy that came first stays, so "second" is not added.
    // 毛线 is added by 2 and taken out by 3 for the chat, but stays forbidden in names. The level
    // "x" is no number and has no effect.
    Receive(R"({"pub_common": {"1": {"word": {"add": {"1": ["old"]}}},
                               "2": {"word": {"add": {"1": ["毛线", "线头"], "x": ["level"]}}, "name": {"add": {"1": ["毛线"]}},
                                     "other": {}, "blackchat": {"add": {"1": ["never"]}}},
                               "3": {"word": {"add": {"1": ["second"]}}}}})");
    Step();
    auto holds = [&](const char* when) {
        EXPECT_EQ(Say("毛线 线头 old second level 笨蛋"), "毛线 ** old second level **") << when;
        EXPECT_FALSE(Shield::Instance()->nameCheck->IsNameValid("毛线")) << when;
        EXPECT_FALSE(Shield::Instance()->chatCheck->IsSentenceShield("never", false, "", false)) << when;
        EXPECT_EQ(Versions(), "pub_common 3 pub_cn 1 ") << when;
    };
    holds("at once");
    // 1 is ShieldType::PUBLIC. Reading the lists again must not lose the increments.
    ShieldInfo::Instance()->AddTmp(1, "something,1");
    Step();
    holds("after the lists were read anew");
    Restart();
    holds("after a restart");

    // A file that was changed makes all of them worthless.
    Engine::Path file = Engine::Application::PersistentFolder() / "pbz/pub_common_2.txt";
    EXPECT_THAT(Engine::ReadFile(file).value(), testing::MatchesRegex("[0-9a-f]+"));
    // This still has the form of hex digits, so the form alone doesn't give the change away.
    Engine::ReplaceFile(file, "00");
    ready = 0;
    Restart();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Say("线头"), "线头");
    EXPECT_EQ(Versions(), firstVersions);
}

TEST_F(ShieldTest, AsksOnlyOnceMoreForWhatTheServerNoLongerKeeps) {
    Start();
    auto asked = [this] {
        return std::ranges::count_if(log.Texts(), [](auto& text) { return text.contains("Send Version"); });
    };
    const auto before = asked();
    // 30 can't follow 1, so there is a gap in each answer. The first leads to another question and
    // the other four don't, or a server without the old increments would be asked endlessly.
    for (int answer = 0; answer < 5; ++answer) Receive(R"({"pub_common": {"30": {}}})");
    EXPECT_EQ(asked(), before + 1);
    CServerPbzTaskMgr::Instance()->OnPostPbzVer();  // As every five minutes.
    for (int answer = 0; answer < 5; ++answer) Receive(R"({"pub_common": {"30": {}}})");
    // Two more: the question of OnPostPbzVer itself, and one for the first gap after it.
    EXPECT_EQ(asked(), before + 3);
}

TEST_F(ShieldTest, SoonHasReadHundredsOfIncrements) {
    Start();
    Json increments = Json::Object{};
    for (int version = 2; version <= 200; ++version) increments.Set(std::to_string(version), Json::Object{});
    Receive(Json(Json::Object{{"pub_common", increments}}).Write());
    Step(1500);
    ASSERT_EQ(CUpdateTool::GetMaxVersion("pub_common"), 200);
    ready = 0;
    Restart();
    Step(450);  // Three seconds.
    EXPECT_EQ(ready, 1);
}

TEST_F(ShieldTest, TakesWhatComesDuringARunWithTheNext) {
    Start();
    std::vector<bool> told;
    CServerPbzTaskMgr::Instance()->ShieldUpdateCallBack = [&](bool fine, auto) { told.push_back(fine); };
    Receive(R"({"pub_common": {"2": {"word": {"add": {"1": ["毛线"]}}}}})");
    // No Step lies between the two, so 3 comes while 2 is still being worked on and has to wait
    // without getting lost.
    Receive(R"({"pub_common": {"3": {"word": {"add": {"1": ["线头"]}}}}})");
    Step();
    EXPECT_EQ(Say("毛线 线头"), "** 线头");
    EXPECT_EQ(CUpdateTool::GetMaxVersion("pub_common"), 2);
    // Broken JSON, an array, an object without types, and a type that would lead out of the folder
    // when it becomes part of a file name.
    for (const char* wrong : {"{", "[]", "{}", R"({"../../ini/pbz": {"2": {}}})"}) Receive(wrong);
    EXPECT_THAT(told, ElementsAre(true, true, false, false, false, false));
    Step();
    EXPECT_EQ(Say("毛线 线头"), "** **");
    EXPECT_EQ(CUpdateTool::GetMaxVersion("pub_common"), 3);
}

TEST_F(ShieldTest, StartsAnewAfterAnUpdateOfTheApp) {
    // No files belong to this version. The search for them ends at the missing version 2, so the
    // high number costs no time.
    CUpdateTool::SetLocalPbzVersion("pub_common", 2'000'000'000);
    Start();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Versions(), firstVersions) << "the increments are missing";
    game.overseas = true;
    EXPECT_EQ(Versions(), "pub_common 1 pub_tw 1 ");
}

TEST(ShieldOnline, AsksTheServerForNews) {
    WordsStage stage;
    OnlineGame online;
    bool connected = false;
    XB::Login::NetLogin::Instance()->OnConnectedGameServerHandler = [&] { connected = true; };
    online.Connect();
    ASSERT_TRUE(online.StepUntil([&] { return connected; }));
    auto shield = Shield::Instance();
    shield->InitShield(nullptr, "", "", "");
    WordsStage::Step();
    shield->InitShieldExtraData();
    auto shows = [&](const std::string& shown) {
        return online.StepUntil([&] { return shield->chatCheck->ShieldWord("毛线", "") == shown; });
    };
    ASSERT_TRUE(online.StepUntil([&] { return CUpdateTool::IsInitFinish; }));
    online.server.Obey("forbid 毛线");
    EXPECT_TRUE(shows("**"));
    // What comes during a run waits for the next, so the run has to end before the opposite order
    // goes out.
    ASSERT_TRUE(online.StepUntil([] { return !CServerPbzTaskMgr::Instance()->IsTaskRun(); }));
    online.server.Obey("allow 毛线");
    EXPECT_TRUE(shows("毛线"));
    EXPECT_THAT(online.server.Complaints(), ElementsAre());
}
