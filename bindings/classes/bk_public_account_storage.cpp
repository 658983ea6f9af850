#include "bindings/account_records.h"
#include "bindings/modules.h"
#include "script/lua/list.h"

namespace Bindings::Classes {

void bk_public_account_storage(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.AccountStorage");
    using BKPublic::AccountStorage::AccountStorage;
    module.Library("AccountStorage")
        .Method<&AccountStorage::AddAccountInfo>("AddAccountInfo")
        .Method<&AccountStorage::RemoveAccountInfo>("RemoveAccountInfo")
        .Method<&AccountStorage::TryGetAccountInfo>("TryGetAccountInfo")
        .Method<&AccountStorage::GetTotalAccountInfo>("GetTotalAccountInfo")
        .Method<&AccountStorage::DeleteLastAccountInfo>("DeleteLastAccountInfo")
        .Method<&AccountStorage::ClearAccountInfo>("ClearAccountInfo");
}

}  // namespace Bindings::Classes
