-- Who plays. Every way to log in ends with a mobile account. It is kept on the device, and the next start goes on
-- with it.
local System = BKPublic.DaDed.QLAccountSystem
local Storage = BKPublic.AccountStorage.AccountStorage

local Account = {}

local function last()
    local known = Storage.GetTotalAccountInfo()
    return known.Length > 0 and known[known.Length - 1] or nil
end

-- Sixteen digits that nobody guesses.
local function secret()
    local chance = io.open('/dev/urandom', 'rb')
    local bytes = chance:read(8)
    chance:close()
    return (bytes:gsub('.', function(byte) return ('%02x'):format(byte:byte()) end))
end

-- `play` gets the account that played last, and then the one of each login.
function Account.SetUp(play)
    local function enter(user, password)
        Storage.AddAccountInfo(user, password)
        play(user, password)
    end
    local mainland = DAvevorizi.LanguageMgr.CurrentLanguage == 'zh-CN'
    System.SetDomain(BKPublic.DataCenter.Domain.Product_CN_Mainland.New())
    System.Init(GameManager.GetGate(), nil, enter, mainland and System.MainlandDefault or System.Taiwan)
    System.SetGameServer(BKPublic.DaDed.XelborServerFactory.New():CreateGameServer())
    System.SetSwitchMobileAccountHandler(enter)
    -- Whether the player ever logged in. The guest below came by itself.
    System.SetSavedLocalMobileAccountHandler(function() return Storage.GetTotalAccountInfo().Length > 1 end)
    System.InitQLAuthSdk(KQInterface.Instance:GetGSID(), GameManager.GetGate(), KQInterface.Instance:GetDeviceUniqueID(), mainland and 1 or 2)
    System.EnableGuestLogin(true)
    System.EnableAreaCodeDropdown(true)
    System.EnableAdjustWithScreenKeyboard(true)

    table.insert(LanguageMonitor.listeners, function()
        DAvevorizi.QLAPI.ChanageLanguage(DAvevorizi.LanguageMgr.CurrentLanguage)
    end)

    local account = last()
    if account then
        play(account.MobileAccount, account.SerializedAccountInfo)
    else  -- A guest, whose account begins with this login.
        enter(secret() .. '@mobile', secret())
    end
end

return Account
