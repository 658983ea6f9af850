-- The guest's game on this phone. Nobody can log in to it by a name, so the guest's button leads back to it, until an
-- account does.
local keep = require 'Keep'
local System, QLDelegate = BKPublic.DaDed.QLAccountSystem, BKPublic.DaDed.QLDelegate
local Keychain, Storage = BKPublic.Keychain.Keychain, BKPublic.AccountStorage.AccountStorage

local Guest = {player = nil}  -- Whoever plays, guest or not.
local entry = Engine.Application.Identifier .. 'guest'
local account = Keychain.LoadUserData(entry)
local newPassword  -- Of an account that began in this run. The phone may not know it yet.

function Guest.Remember(user)
    if account == user then return end
    account = user
    keep(Keychain.SaveUserData, entry, user)
end

-- Sixteen digits that nobody guesses.
local function secret()
    local chance = io.open('/dev/urandom', 'rb')
    local bytes = chance:read(8)
    chance:close()
    return (bytes:gsub('.', function(byte) return ('%02x'):format(byte:byte()) end))
end

-- The mobile account and its password. A new one begins with its first login.
function Guest.Account()
    local known, password = Storage.TryGetAccountInfo(account, '')
    if known then return account, password end
    if not newPassword then
        newPassword = secret()
        Guest.Remember(secret() .. '@mobile')
    end
    return account, newPassword
end

function Guest.SetUp()
    System.EnableOfflineLogin(true)  -- Guests' accounts begin here and not at the account centre.
    System.SetOfflineLoginDelegate(function() QLDelegate.LoginWithMobileAccountHandler(Guest.Account()) end)
    QLDelegate.OnGameServerPushAccountBindInfo = QLDelegate.OnGameServerPushAccountBindInfo + function()
        if account ~= Guest.player or not next(System.GetBindingData()) then return end
        Guest.Remember('')
        newPassword = nil
    end
end

return Guest
