#include "bindings/callbacks/rows.h"

namespace CallbackTypes {

void social(Rows& rows) {
    rows.Add<void(bool success, Text appname), struct OpenAppCallback>("BKPublic.Share.NativeOpenApp", "OpenAppCallback");
    rows.Add<void(bool), struct GameHidden>("Engine", "GameHidden");
    rows.Add<void(), struct SocialReady>("Engine", "SocialReady");
    rows.Add<void(Text deviceId), struct OnBindSuccess>("BKPublic.PushService", "OnBindSuccess");
    rows.Add<void(Text message), struct MyOnReceiveCustomMessage>("DAvevorizi.MyPushServiceWrap", "MyOnReceiveCustomMessage");
    rows.Add<void(Text title, Text message, std::int64_t date, bool silent), struct OnReceiveCommonMessage>("BKPublic.PushService", "OnReceiveCommonMessage");
    rows.Add<void(Text title, Text message, std::int64_t date, bool silent), struct OnClickCommonMessage>("BKPublic.PushService", "OnClickCommonMessage");
}

}  // namespace CallbackTypes
