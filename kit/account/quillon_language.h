#pragma once

#include <string>

namespace BKPublic::DaDed {

// A language of the account kit, as the account centre knows it: the code chooses its mails, the number its
// short messages.
struct QuillonLanguage {
    std::string LanguageCode;
    int LanguageValue = 0;

    template <class Language>
    static QuillonLanguage Get() {
        return Language();
    }
};

struct LanguageSimplifiedChinese : QuillonLanguage {
    LanguageSimplifiedChinese() : QuillonLanguage{"zh-CN", 0} {}
};
struct LanguageTraditionalChinese : QuillonLanguage {
    LanguageTraditionalChinese() : QuillonLanguage{"zh-TW", 1} {}
};
struct LanguageEnglish : QuillonLanguage {
    LanguageEnglish() : QuillonLanguage{"en", 2} {}
};

}  // namespace BKPublic::DaDed
