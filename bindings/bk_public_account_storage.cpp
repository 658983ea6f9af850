#include "bindings/account_records.h"
#include "bindings/modules.h"
#include "script/lua/list.h"

namespace Bindings {

void BindAccountStorage(const Lua::Module& module) {
    using BKPublic::AccountStorage::AccountStorage;
    module.Library("AccountStorage")
        .Method<&AccountStorage::AddAccountInfo>("AddAccountInfo")
        .Method<&AccountStorage::RemoveAccountInfo>("RemoveAccountInfo")
        .Method<&AccountStorage::TryGetAccountInfo>("TryGetAccountInfo")
        .Method<&AccountStorage::GetTotalAccountInfo>("GetTotalAccountInfo")
        .Method<&AccountStorage::DeleteLastAccountInfo>("DeleteLastAccountInfo")
        .Method<&AccountStorage::ClearAccountInfo>("ClearAccountInfo");
}

}  // namespace Bindings
