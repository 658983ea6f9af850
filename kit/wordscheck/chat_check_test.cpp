/*
 * Runs ChatCheck against small lists of words and sentences and compares the masked text or the
 * verdict. The fixture adds the entries first, then calls InitChannel and lets a step pass, since
 * the dictionaries are empty until the queued work has run. Most tests are tables with a text and
 * its expected result in each row. The later ones change the lists or the edition and check again.
 */
#include <gmock/gmock.h>

#include "tests/support/words_stage.h"

using namespace BKPublic::WordsCheck;

namespace {

struct ChatTest : testing::Test, WordsStage {
    ChatTest() {
        // The number behind the comma is the level, which for compounds with "&" sets what may
        // stand between the parts. Level 4 lets six characters stand between 天 and 地, giving eight
        // stars, but not seven.
        ShieldInfo::Instance()->AddTmp(1, {"bad,1", "badger,1", "国骂,1", "8964,1", "猫&狗,1", "红&绿,2",
                                           "东&西,3", "天&地,4", "头&尾巴,5", "kill&cat,2"});
        // The last two lack a level or a word; they are there to show that such lines do not upset
        // the rest.
        ShieldInfo::Instance()->AddTmp(3, {"免费金币,1", "买&卖&号,5", "no level", ",1"});
        chat->InitChannel(true, "white_words.txt", "white_sentences.txt");
        Step();
    }

    Engine::World world;
    std::shared_ptr<ChatCheck> chat = std::make_shared<ChatCheck>();
};

}  // namespace

TEST_F(ChatTest, MasksWhatIsForbiddenAndNothingElse) {
    struct Case {
        const char *said, *shown, *kept = "";
    };
    for (auto [said, shown, kept] : {
             Case{"", ""},
             {"good cat 好猫", "good cat 好猫"},
             {"a bad cat", "a *** cat"},
             {"badger", "******"},  // The longest word counts.
             {"B a D!", "* * *!"},
             {"ＢＡＤ 國罵", "*** **"},
             {"笨蛋，笨蛋糕，小笨蛋糕店", "**，笨蛋糕，小笨蛋糕店"},  // A cake holds the word.
             // Parts of compounds, and how many characters may stand between them.
             {"猫狗 猫和狗", "** 猫和狗"},
             {"红a绿 红和绿", "*** 红和绿"},
             {"东1一二三西 东一南南南西", "****** ******"},
             {"东南南南南西", "东南南南南西"},
             {"天南南南南南南地", "********"},
             {"天南南南南南南南地", "天南南南南南南南地"},
             {"头很长很长很长很长的尾巴", "************"},
             {"kill the cat", "**** *** ***"},
             // Numbers that stand for something.
             {"a8964b 18964 89641 8 9 6 4", "a****b 18964 89641 * * * *"},
             {"8964,8964", "****,****"},
             // Places that stay: links, faces, own addresses, and what the caller names.
             {"#s('bad')bad b#s('x')ad", "#s('bad')*** *#s('x')**"},
             {"#918 #91189 x", "#918 #91189 x"},
             {"bad bad", "*** bad", "4,6"},
             {"bad bad", "*** ***", "6,4|x,y|5|4,99999"},
             {"bad", "bad", "1,1"},
         })
        EXPECT_EQ(chat->ShieldWord(said, kept), shown);
    // Each damaged byte becomes one replacement character, and the places behind it still fit.
    EXPECT_EQ(chat->ShieldWord("\xFF bad \xE7", ""), "\uFFFD *** \uFFFD") << "damaged bytes";
}

// Upper and lower case, simplified and traditional characters count as the same, both when an
// entry is added and when it is removed. So "SHOUT" takes away what "ShOuT" brought, and the text
// comes back unchanged.
TEST_F(ChatTest, FindsEntriesHoweverTheyAreWritten) {
    auto lists = ShieldInfo::Instance();
    const std::string said = "shout SHOUT 后门 後門 于 於";
    lists->OnNewAddTmpShieldChanged(1, LevelWords{{"1", {"ShOuT", "後門", "於"}}});
    EXPECT_EQ(chat->ShieldWord(said, ""), "***** ***** ** ** * *");
    lists->OnNewDelTmpShieldChanged(1, LevelWords{{"1", {"SHOUT", "后門", "于"}}});
    EXPECT_EQ(chat->ShieldWord(said, ""), said);
}

TEST_F(ChatTest, StopsSentencesNumbersAndPhoneCalls) {
    struct Case {
        const char* said;
        // `stops` holds without any option; the other two tell what the check for numbers or for
        // phones adds to it.
        bool stops, stopsNumbers = false, stopsPhones = false;
    };
    for (auto [said, stops, stopsNumbers, stopsPhones] : {
             Case{"你好", false},
             {"来拿免 费金币", true},
             {"ＧＯ 免費金幣", true},
             {"免费金币猫粮", false},
             {"免费金币猫粮，免费金币", true},
             {"买一个再卖一个号", true},
             {"卖一个再买一个号", false},
             {"1x2x3x4x5x6x", false, true},
             {"一二三 四五六", false, true},
             {"123 abcdefg 456", false, false},
             {"#12#13#14", false, false},  // Faces.
             {"我的手 机是 13900005678", false, true, true},
             {"手机13900", false, false, false},
             {"我是13900005678", false, true, false},
         }) {
        EXPECT_EQ(chat->IsSentenceShield(said, false, "", false), stops) << said;
        // The options can only stop more, never less, hence the "or" with the plain verdict.
        EXPECT_EQ(chat->IsSentenceShield(said, true, "", false), stops || stopsNumbers) << said;
        EXPECT_EQ(chat->IsSentenceShield(said, false, "", true), stops || stopsPhones) << said;
    }
    EXPECT_TRUE(chat->IsShieldEx("a bad cat", false, "", false));
    // Stars from an earlier masking are nothing new to mask.
    EXPECT_FALSE(chat->IsShieldEx("***", false, "", false));
    EXPECT_TRUE(chat->IsShield("1x2x3x4x5x6x", true, "", false, false)) << "a number, but no phone's";
}

TEST_F(ChatTest, KeepsOwnAddressesWhereTheyStandAlone) {
    // Makes the name in the addresses a forbidden word, so that it stays readable only where an
    // address is protected. The rows show that a blank or a letter right before it, or a letter
    // right behind it, ends the protection.
    ShieldInfo::Instance()->AddTmp(1, "brasko,1");
    Step();
    for (auto [said, shown] : {std::pair{"看 brasko.example", "看 ******.example"},
                               {"看brasko.example/news", "看brasko.example/news"},
                               {"www.brasko.example", "www.brasko.example"},
                               {"xbrasko.example", "x******.example"},
                               {"brasko.examples", "******.examples"}})
        EXPECT_EQ(chat->ShieldWord(said, ""), shown);
}

TEST_F(ChatTest, StopsFewerTextsInTheReviewedEdition) {
    BKPublic::XB::CommonInteraction::CommonInteraction::Instance()->SetAuditVersion(true);
    // The lists are chosen while the dictionaries are built, so the new setting needs another
    // build and a step.
    chat->Refresh();
    Step();
    EXPECT_FALSE(chat->IsSentenceShield("免费金币 13900005678", true, "", true));
    // "bad" was added to the ordinary list only, which this edition does not use.
    EXPECT_EQ(chat->ShieldWord("笨蛋 bad", ""), "** bad");
}
