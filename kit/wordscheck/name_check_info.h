#pragma once

#include "kit/foundation/singleton.h"
#include "kit/wordscheck/character_set.h"

namespace BKPublic::WordsCheck {

// Which characters players may use. Three lists of the package "com.brasko.shield" tell most of them; they
// are read at the first question.
class NameCheckInfo : public Singleton<NameCheckInfo> {
public:
    void Init() override;

    bool IsValidCode(char16_t c) const { return valid_.Has(c); }  // In a name.
    // In a text that is being typed. Such a text also holds punctuation and blanks.
    bool MayBeEntered(char16_t c) const { return IsValidCode(c) || entered_.Has(c); }

private:
    CharacterSet valid_, entered_;
};

}  // namespace BKPublic::WordsCheck
