#pragma once

namespace BKPublic::WordsCheck {

// Which list of words is meant.
enum class ShieldType {
    None = 0,
    PUBLIC = 1,  // Words of the chat.
    LANG = 2,
    SENTENCE = 3,
    NAME = 4,
    NAME_AUDIT = 5,  // For the edition that the stores review.
    PUBLIC_AUDIT = 6,
    ALL = 99,
};

}  // namespace BKPublic::WordsCheck
