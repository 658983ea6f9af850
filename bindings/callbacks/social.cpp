#include "bindings/callbacks/rows.h"
#include "game/social/my_push_service_wrap.h"

namespace CallbackTypes {

void social(Rows& rows) {
    using namespace BKPublic::PushService;
    rows.Add<void(bool success, Text appname), struct OpenAppCallback>("BKPublic.Share.NativeOpenApp", "OpenAppCallback");
    rows.Add<void(bool), struct GameHidden>("Engine", "GameHidden");
    rows.Add<void(), struct SocialReady>("Engine", "SocialReady");
    rows.Add<OnBindSuccess>("BKPublic.PushService", "OnBindSuccess");
    rows.Add<DAvevorizi::MyOnReceiveCustomMessage>("DAvevorizi.MyPushServiceWrap", "MyOnReceiveCustomMessage");
    rows.Add<OnReceiveCommonMessage>("BKPublic.PushService", "OnReceiveCommonMessage");
    rows.Add<OnClickCommonMessage>("BKPublic.PushService", "OnClickCommonMessage");
}

}  // namespace CallbackTypes
