-- The kit's dialogs for players in the game: their account, its phone and password, and the roles of guests.
local System = BKPublic.DaDed.QLAccountSystem
local Storage = BKPublic.AccountStorage.AccountStorage

-- Whoever played on this device may have been a guest.
System.EnableFindGuestAccount(true)
System.SetFindGuestAccountAsyncDelegate(function(tell)
    local accounts, roles = Storage.GetTotalAccountInfo(), {}
    for i = 0, accounts.Length - 1 do
        roles[i + 1] = {
            RoleName = accounts[i].MobileAccount, RoleId = tostring(i + 1), RoleLevel = '10',
            MobileAccount = accounts[i].MobileAccount, MobilePassword = accounts[i].SerializedAccountInfo,
        }
    end
    tell(roles)
end)
System.SetOnSelectGuestAccountDelegate(function(role)
    BKPublic.DaDed.Vessel.QLImplGS.SwitchAccountWithMobile(role.MobileAccount, role.MobilePassword)
end)

return {title = 'my_account_title', Open = function() System.OpenManageDialog() end}
