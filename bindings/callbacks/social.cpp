#include "bindings/callbacks/rows.h"
#include "game/social/my_push_service_wrap.h"
#include "kit/social/apple/sign_in_with_apple.h"
#include "kit/social/facebook/facebook_helper.h"
#include "kit/social/share/native_open_app.h"

namespace CallbackTypes {

void social(Rows& rows) {
    using namespace BKPublic::PushService;
    using BKPublic::FbSdk::FacebookHelper;
    rows.Add<BKPublic::Share::NativeOpenApp::OpenAppCallback>("BKPublic.Share.NativeOpenApp", "OpenAppCallback");
    rows.Add<SocialNetwork::GameShown>("Engine", "GameHidden");
    rows.Add<FacebookHelper::InitDelegate>("Engine", "SocialReady");
    rows.Add<FacebookHelper::RolesFound>("Engine", "Action_Roles");
    rows.Add<BKPublic::SignInWithApple::SignInWithApple::StateTold>("Engine", "Action_CredentialState");
    rows.Add<OnBindSuccess>("BKPublic.PushService", "OnBindSuccess");
    rows.Add<DAvevorizi::MyOnReceiveCustomMessage>("DAvevorizi.MyPushServiceWrap", "MyOnReceiveCustomMessage");
    rows.Add<OnReceiveCommonMessage>("BKPublic.PushService", "OnReceiveCommonMessage");
    rows.Add<OnClickCommonMessage>("BKPublic.PushService", "OnClickCommonMessage");
}

}  // namespace CallbackTypes
