#include "bindings/callbacks/rows.h"
#include "kit/wordscheck/chat_check.h"

namespace CallbackTypes {

void words(Rows& rows) {
    rows.Add<BKPublic::WordsCheck::ChatCheck::CallBack>("BKPublic.WordsCheck.ChatCheck", "CallBack");
}

}  // namespace CallbackTypes
