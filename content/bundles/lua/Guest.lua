-- The guest's game on this phone. Nobody can log in to it by a name, so the guest's button leads back to it, until an
-- account does.
local System, QLDelegate = BKPublic.DaDed.QLAccountSystem, BKPublic.DaDed.QLDelegate
local Keychain, Storage = BKPublic.Keychain.Keychain, BKPublic.AccountStorage.AccountStorage

local Guest = {player = nil}  -- Whoever plays, guest or not.
local entry = Engine.Application.Identifier .. 'guest'

function Guest.Remember(user)
    if Keychain.LoadUserData(entry) == user then return end
    pcall(Keychain.SaveUserData, entry, user)  -- On a full phone people play, too.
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
    local user = Keychain.LoadUserData(entry)
    local known, password = Storage.TryGetAccountInfo(user, '')
    if known then return user, password end
    user = secret() .. '@mobile'
    Guest.Remember(user)
    return user, secret()
end

function Guest.SetUp()
    System.EnableOfflineLogin(true)  -- Guests' accounts begin here and not at the account centre.
    System.SetOfflineLoginDelegate(function() QLDelegate.LoginWithMobileAccountHandler(Guest.Account()) end)
    QLDelegate.OnGameServerPushAccountBindInfo = QLDelegate.OnGameServerPushAccountBindInfo + function()
        if next(System.GetBindingData()) and Keychain.LoadUserData(entry) == Guest.player then Guest.Remember('') end
    end
end

return Guest
