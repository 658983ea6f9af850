#pragma once

#include "kit/account/device/account_storage.h"
#include "kit/account/ql_impl_gs.h"
#include "script/lua/any_value.h"

namespace Lua {

template <class T, class... Records>
concept OneOf = (std::same_as<T, Records> || ...);

template <class T>
concept AccountRecord =
    OneOf<T, BKPublic::AccountStorage::AccountInfo, BKPublic::DaDed::GuestAccountData,
          BKPublic::DaDed::Vessel::QLImplGS::ErrorEventArgs, BKPublic::DaDed::Vessel::QLResult,
          BKPublic::DaDed::Vessel::BindResult, BKPublic::DaDed::Vessel::ConversionResult,
          BKPublic::DaDed::Vessel::GetMailInfoResult, BKPublic::DaDed::Vessel::QueryRoleInfoResult>;

// What the account kit tells, and what it is told, are plain tables on the scripts' side.
template <AccountRecord T>
struct Value<T> {
    static constexpr ValueType type{"table"};
    static bool Matches(lua_State* L, int at) { return lua_istable(L, at); }
    static T Read(lua_State* L, int at) {
        T record;
        Engine::ReadValue(Value<Engine::Json>::Read(L, at), record);
        return record;
    }
    static void Push(lua_State* L, const T& record) { Value<Engine::Json>::Push(L, Engine::WriteValue(record)); }
};

}  // namespace Lua
