#define PCRE2_CODE_UNIT_WIDTH 8
#include "kit/account/rules/pattern.h"

#include <pcre2.h>

#include "engine/base/error.h"

namespace BKPublic::DaDed::Vessel {

Pattern::Pattern(std::string_view expression) {
    int error = 0;
    PCRE2_SIZE place = 0;
    constexpr auto options = PCRE2_UTF | PCRE2_UCP | PCRE2_ANCHORED | PCRE2_ENDANCHORED;
    code_ = {pcre2_compile(reinterpret_cast<PCRE2_SPTR>(expression.data()), expression.size(), options,
                           &error, &place, nullptr),
             [](void* code) { pcre2_code_free(static_cast<pcre2_code*>(code)); }};
    if (!code_) throw Engine::ArgumentError("a pattern that isn't one: " + std::string(expression));
}

bool Pattern::Fits(std::string_view text) const {
    auto* code = static_cast<pcre2_code*>(code_.get());
    std::unique_ptr<pcre2_match_data, void (*)(pcre2_match_data*)> match(
        pcre2_match_data_create_from_pattern(code, nullptr), pcre2_match_data_free);
    return pcre2_match(code, reinterpret_cast<PCRE2_SPTR>(text.data()), text.size(), 0, 0, match.get(),
                       nullptr) >= 0;
}

}  // namespace BKPublic::DaDed::Vessel
