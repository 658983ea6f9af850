#pragma once

#include <string>

#include "kit/wordscheck/check_comon.h"

namespace BKPublic::WordsCheck {

// Allows what a list of the package "com.brasko.shield" names: takes it out of the dictionary, and keeps
// whole phrases that hold a forbidden word.
WhiteLines ApplyWhiteList(const std::string& file, DictStringList& dictionary);

}  // namespace BKPublic::WordsCheck
