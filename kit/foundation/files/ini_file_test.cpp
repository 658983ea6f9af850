#include "kit/foundation/files/ini_file.h"

#include <gmock/gmock.h>

#include "tests/support/temp_folder.h"

using namespace BKPublic;

namespace {

IniFile Read(std::string_view text) {
    IniFile document;
    document.LoadText(text);
    return document;
}

}  // namespace

TEST(IniFile, ReadsLinesByItsRules) {
    for (auto [text, written] : {
             std::pair{"lost=1\n[ Main ]\nKey = a value  \r\na=b=c\r=x\n =x",
                       "[Main]\nKey= a value  \na=b=c\n=x\n\n"},
             {"[A] x=1\n[Broken\nk=;v\n;c=1\n   ;d=1\n#e=1\nnothing", "[A]\nk=;v\n#e=1\n\n"},
             {"[S]\na=1\nb=1\n[T]\nKEY=1\nother=\nkey=2\n[s]\nc=1", "[S]\nc=1\n\n[T]\nKEY=2\nother=\n\n"},
             {"\xEF\xBB\xBF[猫]\n喵=1\n[Empty]", "[猫]\n喵=1\n\n"},
             {"\x01\x02 damaged", ""},
         })
        EXPECT_EQ(Read(text).ToText(), written);
}

TEST(IniFile, KeepsWhatANewTextDoesNotName) {
    IniFile document = Read("[Old]\na=1\n[Both]\na=1");
    document.LoadText("[both]\nb=2");
    EXPECT_EQ(document.ToText(), "[Old]\na=1\n\n[Both]\nb=2\n\n");
}

TEST(IniFile, AddsASectionThatIsAskedFor) {
    IniFile document;
    EXPECT_FALSE(document["Missing"]["key"].Value);
    EXPECT_TRUE(document.Contains("MISSING"));
    EXPECT_EQ(document.ToText(), "");
    document.SaveEmptySections = true;
    EXPECT_EQ(document.ToText(), "[Missing]\n\n");
}

TEST(IniFile, SavesWholeFilesAndRefusesMissingOnes) {
    TempFolder folder;
    auto file = folder.Write("a.ini", std::string(100, 'x'));
    IniFile document;
    document["S"].Set("n", 1.5);
    document["S"].Set("flag", true);
    document.Save(file);
    EXPECT_EQ(folder.Read("a.ini"), "[S]\nn=1.5\nflag=True\n\n");
    IniFile again;
    again.Load(file);
    EXPECT_EQ(again, document);
    EXPECT_THROW(again.Load(folder / "b.ini"), Engine::Error);
    EXPECT_THROW(again.Load(folder.Path()), Engine::Error);
}

TEST(IniValue, Converts) {
    EXPECT_TRUE(IniValue(" TRUE ").ToBool());
    EXPECT_TRUE(IniValue("1").ToBool(true));
    EXPECT_EQ(IniValue("1").TryConvertBool(), std::nullopt);
    EXPECT_EQ(IniValue(" +7 ").ToInt(), 7);
    EXPECT_EQ(IniValue("1.5").ToInt(3), 3);
    EXPECT_EQ(IniValue().ToInt(3), 3);
    EXPECT_EQ(IniValue("1e3").ToDouble(), 1000);
}

TEST(IniValue, TakesOffOuterQuotesAndWhiteSpace) {
    IniValue value("\"  a \"");
    EXPECT_EQ(value.GetString(), "a");
    EXPECT_EQ(value.GetString(true, true), "  a ");
    EXPECT_EQ(value.GetString(false), "\"  a \"");
    EXPECT_EQ(IniValue("\"").GetString(), "\"");
    EXPECT_EQ(IniValue().GetString(), "");
}
