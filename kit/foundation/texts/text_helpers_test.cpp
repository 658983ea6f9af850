/*
 * Tests the small text helpers and the file dialog. Tests that load a bundle or set a static
 * delegate undo it at their end, so that it does not reach the next test.
 */
#include <gtest/gtest.h>

#include "engine/assets/bundle_writer.h"
#include "engine/scene/world.h"
#include "kit/foundation/files/open_file_dlg.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/texts/i18n.h"
#include "kit/foundation/texts/ugui_text_translator.h"
#include "kit/foundation/texts/word_to_pinyin.h"
#include "kit/foundation/util.h"
#include "tests/support/test_app.h"

using namespace BKPublic;

// The line break becomes "\xa" without a leading zero, and "猫" gives its three UTF-8 bytes.
TEST(Util, WritesBytesAsEscapes) { EXPECT_EQ(Util::char2byteString("a\n猫"), "\\x61\\xa\\xe7\\x8c\\xab"); }

TEST(WordToPinYin, TakesTheUsualReading) {
    TestApp app;
    Engine::BundleWriter writer("com.brasko.baselogic");
    writer.Add("TextAsset", "word2pinyin", R"({"猫": "mao", "行": "xing hang", "饿": "è"})");
    app.WritePackaged("PubUI/com.brasko.baselogic", writer.Write());
    // The first use reads the table, so the bundle has to be written before it.
    auto table = WordToPinYin::Instance();
    // "行" has two readings and takes the first; "虎" has no entry and stays.
    EXPECT_EQ(table->WordsToPinyin("R2猫行虎", false), "R2maoxing虎");
    // "è" has two bytes in UTF-8 but must come out whole.
    EXPECT_EQ(table->WordsToPinyin("猫行饿", true), "mxè");
    PubABManager::Clean();
}

TEST(I18N, AsksTheLibraryForEscapedTerms) {
    // The library gets the line break as a backslash and "n"; its "\\t" comes back as a real tab.
    I18N::Misc::GetTranslation = [](const std::string& term) { return term == "a\\n" ? "b\\t" : term; };
    EXPECT_EQ(I18N::Misc::GetLan("a\n"), "b\t");
    I18N::Misc::GetTranslation = nullptr;
    EXPECT_EQ(I18N::Misc::GetLan("a\n"), "a\n");
}

TEST(UguiTextTranslator, RestoresTextAndFontOfItsLabel) {
    using namespace XB::International;
    Engine::World world;
    auto& object = Engine::SceneObject::Create("text");
    auto& label = object.Add<Engine::Label>();
    label.SetText("first");
    // From here "first" is the text to restore.
    object.Add<UguiTextTranslator>();
    auto font = Engine::Font::Decode(*Engine::ReadFile("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"));
    Localize::loc = [=] { return font; };
    // Switching the object off and on runs OnEnabled again, now with a font provider.
    object.SetActive(false);
    label.SetText("second");
    object.SetActive(true);
    EXPECT_EQ(label.Text(), "first");
    EXPECT_EQ(label.Font(), font);
    Localize::loc = nullptr;
}

TEST(OpenFileDlg, IsForWindowsOnly) {
    FolderHandle dialog;
    EXPECT_THROW(OpenFileDlg::GetOpenFileName(dialog), Engine::NotImplementedError);
}
