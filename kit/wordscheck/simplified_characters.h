#pragma once

#include <string_view>

namespace BKPublic::WordsCheck {

// Pairs: a traditional character and its simplified form.
extern const std::u16string_view simplifiedCharacters;

}  // namespace BKPublic::WordsCheck
