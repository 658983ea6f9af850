/*
 * Filters what is typed by the characters that NameCheckInfo allows: a whole text loses the
 * others, while a single character turns into a blank.
 */
#include "engine/base/text.h"
#include "kit/wordscheck/name_check_info.h"
#include "kit/wordscheck/never_entered.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {

std::string CUpdateTool::ReplaceSymbol(const std::string& text) {
    constexpr char16_t narrowSpace =
        0x2006;  // Some keyboards put it between the letters of an unfinished word.
    auto allowed = NameCheckInfo::Instance();
    std::u16string filtered = Engine::ToUtf16(text);
    std::erase_if(filtered, [&](char16_t c) {
        // NeverEntered wins over both exceptions, the allowed characters and the narrow space.
        return NeverEntered().Has(c) || (!allowed->MayBeEntered(c) && c != narrowSpace);
    });
    return Engine::ToUtf8(filtered);
}

char16_t CUpdateTool::ReplaceSymbol(char16_t c) {
    return NameCheckInfo::Instance()->MayBeEntered(c) ? c : u' ';
}

}  // namespace BKPublic::WordsCheck
