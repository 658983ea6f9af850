#include "bindings/callbacks/rows.h"

namespace CallbackTypes {

void words(Rows& rows) {
    rows.Add<void(Any iType, std::vector<Text> strIn), struct ChatCheckCallBack>("BKPublic.WordsCheck.ChatCheck", "CallBack");
}

}  // namespace CallbackTypes
