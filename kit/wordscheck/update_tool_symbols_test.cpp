/*
 * Tries both forms of ReplaceSymbol with the game's content: letters of several scripts stay,
 * while emoji, the bell and code points without a character go.
 */
#include <gtest/gtest.h>

#include "kit/wordscheck/name_check_info.h"
#include "kit/wordscheck/update_tool.h"
#include "tests/support/game_content.h"

using namespace BKPublic::WordsCheck;

TEST(ReplaceSymbol, LeavesWhatPlayersMayType) {
    GameContent content;
    // NameCheckInfo has to be made anew with this content, and is dropped again at the end so that
    // later tests don't inherit it.
    NameCheckInfo::DestroyInstance();
    struct Case {
        const char *typed, *shown;
    };
    for (auto [typed, shown] : {
             Case{"", ""},
             {"Miau! (2 猫，１只)\n\t", "Miau! (2 猫，１只)\n\t"},
             {"mimi@cat.example?", "mimi@cat.example?"},
             {"ねこ 고양이 Kätzchen", "ねこ 고양이 Kätzchen"},
             {"a😺b😺c", "abc"},
             {"✂cut✂", "cut"},
             {"\u0378x\uE000\uFFFF", "x"},
             {"ni\u2006hao", "ni\u2006hao"},
             {"bell\a", "bell"},
         })
        EXPECT_EQ(CUpdateTool::ReplaceSymbol(typed), shown);
    EXPECT_EQ(CUpdateTool::ReplaceSymbol(u'猫'), u'猫');
    EXPECT_EQ(CUpdateTool::ReplaceSymbol(char16_t(0x2006)), u' ');
    NameCheckInfo::DestroyInstance();
}
