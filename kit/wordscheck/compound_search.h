#pragma once

#include <string_view>

#include "kit/wordscheck/dict_string_list.h"

namespace BKPublic::WordsCheck {

// Where the last part of the entry ends when its first part stands at `start` and the others follow closely
// enough; npos when they don't.
std::size_t FindCompoundEnd(std::u16string_view text, std::size_t start, const CShieldLevel& entry);

// Whether the entry's parts stand anywhere in the text in their order, however far apart.
bool HoldsInOrder(std::u16string_view text, std::u16string_view entry);

}  // namespace BKPublic::WordsCheck
