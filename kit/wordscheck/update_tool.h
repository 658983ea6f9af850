#pragma once

#include <string>

namespace BKPublic::WordsCheck {

class CUpdateTool {
public:
    // What a player types, without the characters that nobody may use.
    static std::string ReplaceSymbol(const std::string& text);
    static char16_t ReplaceSymbol(char16_t c);  // A blank in place of such a character.
};

}  // namespace BKPublic::WordsCheck
