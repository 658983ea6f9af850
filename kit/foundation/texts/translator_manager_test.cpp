/*
 * Tests lookups, parameters, server texts and the telling of controls against small tables, and
 * then compares the real tables with each other. The manager is a singleton, so the fixture loads
 * English anew before each of its tests.
 */
#include "kit/foundation/texts/translator_manager.h"

#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/misc.h"
#include "kit/foundation/texts/interface_international.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using namespace BKPublic::XB::International;

namespace {

// Its text stays empty until UpdateByKey runs, which shows whether the manager reached it.
struct Shown : Engine::Object, UI::ITranslatorUIControl {
    std::string key, text;
    void SetKey(const std::string& to) override { key = to; }
    void UpdateByKey() override { text = Misc::GetPubLan(key); }
};

struct TranslatorTest : testing::Test {
    TranslatorTest() {
        Engine::BundleWriter writer("com.brasko.xb.international");
        writer.Add("TextAsset", "English.json",
                   R"({"猫": "cat", "两\\n行": "two\\nlines", "空": "", "{0}和$$n": "{0} and $$n",
                       "$a1见$a10": "$a10 sees $a1"})");
        // Not JSON, so loading this language fails and leaves an empty table.
        writer.Add("TextAsset", "Japanese.json", "damaged");
        app.WritePackaged("PubUI/com.brasko.xb.international", writer.Write());
        // "猫" is in the file and stays "cat"; only "狗" comes from here.
        translator->InitData("English", {{"猫", "other"}, {"狗", "dog"}});
    }
    // Runs before the members are destroyed, so the bundles are dropped while the app still
    // exists.
    ~TranslatorTest() override { PubABManager::Clean(); }
    // Declared first, so it is made before the log capture and the manager and goes after them.
    TestApp app;
    LogCapture log;
    std::shared_ptr<TranslatorManager> translator = TranslatorManager::Instance();
};

}  // namespace

TEST_F(TranslatorTest, FindsTheTextsOfALanguage) {
    // "空" has an empty text and "鸟" no entry; both fall back to the key.
    for (auto [key, text] :
         {std::pair{"猫", "cat"}, {"狗", "dog"}, {"两\n行", "two\nlines"}, {"空", "空"}, {"鸟", "鸟"}})
        EXPECT_EQ(Misc::GetPubLan(key), text);
    // An empty name changes nothing, so English stays.
    translator->InitData("");
    EXPECT_EQ(translator->GetCurLan(), "English");
    translator->InitData("Japanese");
    EXPECT_EQ(Misc::GetPubLan("猫"), "猫");
    // Exactly one error: only the damaged table logs, not the empty name or the English one.
    EXPECT_THAT(
        log.Texts(),
        testing::ElementsAre(testing::EndsWith("翻译表不存在,请确认Assets/StreamingAssets是否存在翻译表")));
}

TEST_F(TranslatorTest, TellsTheControlsOfANewLanguage) {
    Shown shown, gone;
    shown.SetKey("猫");
    translator->AddComList(&shown);
    translator->AddComList(&gone);
    // "猫" has a translation, so `gone` stays empty only if the manager no longer tells it.
    translator->RemoveComList(&gone);
    gone.SetKey("猫");
    // An empty reference is not taken into the list.
    translator->AddComList(Engine::Ref<Shown>());
    translator->UpdateLanguage();
    EXPECT_EQ(shown.text, "cat");
    EXPECT_EQ(gone.text, "");
}

TEST_F(TranslatorTest, PutsParametersIntoTexts) {
    // "{0}" gets the translation of "猫", "$$n" gets "狗" untouched, and "and" has no mark, so that
    // word stays.
    EXPECT_EQ(translator->GetTranslateTextByParam("{0}和$$n", {{"{0}", "猫"}, {"$$n", "狗"}, {"and", "or"}}),
              "cat and 狗");
    // "$a1" must not eat the start of "$a10", and the nested text becomes "dog" first. The long
    // number, the largest of 64 bits, must keep all its digits. What is no pack, like "[猫]", comes
    // back as a plain text.
    for (auto [pack, text] :
         {std::pair{R"(["$a1见$a10", {"a1": "猫", "a10": ["$x", {"x": "狗"}]}])", "dog sees cat"},
          {R"(["$n个", {"n": 3}])", "3个"},
          {R"(["$n个", {"n": 18446744073709551615}])", "18446744073709551615个"},
          {"猫", "cat"},
          {"[猫]", "[猫]"},
          {R"(["猫"])", "cat"},
          {"[]", "[]"},
          {"", ""}})
        EXPECT_EQ(translator->UnpackPS(pack), text);
}

TEST_F(TranslatorTest, LeadsTheGameServersTextsToThePlayersLanguage) {
    const std::string pack = R"(["$who来了", {"who": "猫"}])", kept = R"(["@@$who来了", {"who": "@@猫"}])";
    // The language is still "ch", so only the parameter is filled in.
    EXPECT_EQ(InterfaceInternational::Unpack(pack).Pack(), "猫来了");
    InterfaceInternational::InitData({}, {{"$who来了", "$who came"}, {"猫", "The cat"}}, "english");
    EXPECT_EQ(InterfaceInternational::Unpack(pack).Pack(), "The cat came");
    // Word and parameter each carry their own "@@", hence the two log lines below.
    EXPECT_EQ(InterfaceInternational::Unpack(kept).Pack(), "猫来了");
    EXPECT_THAT(log.Texts(), testing::ElementsAre("不翻译不转码", "不翻译不转码"));
    // The maps and the language are static and would otherwise reach later tests.
    InterfaceInternational::InitData({}, {}, "ch");
}

// Reads the tables by a relative path, so it depends on the working directory. Each English text
// needs as many "{" as its key, and the other languages must have the same keys and counts.
TEST(TranslationTables, HaveEveryTextWithItsParametersInEveryLanguage) {
    auto read = [](const std::string& language) {
        std::map<std::string, int> texts;  // With how many parameters.
        auto table = Engine::ReadFile("content/kit/com.brasko.xb.international/" + language + ".json");
        // A missing or damaged table makes value() throw, which fails the test.
        for (const auto& [key, text] : Engine::Json::Parse(table.value()).value().Members())
            texts[key] = static_cast<int>(std::ranges::count(text.ToText(), '{'));
        return texts;
    };
    auto english = read("English");
    for (const auto& [key, parameters] : english) EXPECT_EQ(parameters, std::ranges::count(key, '{')) << key;
    for (const char* language : {"Japanese", "TraditionalChinese"}) EXPECT_EQ(read(language), english);
}
