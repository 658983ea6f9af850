/*
 * Routes the kit's DeleteAccountAndRelogin to the script function of that name and returns its
 * result.
 */
#include "kit/identity/real_name/verification_mgr.h"
#include "script/lua_client.h"

namespace SetUp {

void game_identity() {
    BKPublic::Verification::VerificationMgr::DeleteAccountAndRelogin = [] {
        return LuaClient::CallHook("LuaFunctions.DeleteAccountAndRelogin");
    };
}

}  // namespace SetUp
