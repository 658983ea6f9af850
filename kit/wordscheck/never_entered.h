#pragma once

#include "kit/wordscheck/character_set.h"

namespace BKPublic::WordsCheck {

// What goes from a typed text, whatever the lists admit: emojis and characters without a meaning.
const CharacterSet& NeverEntered();

}  // namespace BKPublic::WordsCheck
