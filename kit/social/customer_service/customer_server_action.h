#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::Customer {

// Where scripts hear what the customer service answers. An empty slot drops its news.
class CustomerServerAction {
public:
    using Text = std::string;

    static inline Engine::Delegate<void()> UnreadAdviseCB, UnreadQuestionCB;
    static inline Engine::Delegate<void(int, Text)> GetAdviseListCB;  // A result and the list,
    static inline Engine::Delegate<void(int, Text)> AppraiseReplyCB;  // or the question's id.
    static inline Engine::Delegate<void(int)> SubmitAdviseCB, SubmitQuestionCB;
    static inline Engine::Delegate<void(Text)> GetQuestionAndReplyCB;
    static inline Engine::Delegate<void(int, int, Text)>
        GetSubmitTokenCB;                                      // The account's id, a code, the token.
    static inline Engine::Delegate<void(Text)> UploadLogFile;  // For the ticket of that number.
};

}  // namespace BKPublic::Customer
