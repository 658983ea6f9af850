-- Who plays. Every way to log in ends with a mobile account. It is kept on the device, and the next start goes on
-- with it.
local System = BKPublic.DaDed.QLAccountSystem
local Storage = BKPublic.AccountStorage.AccountStorage
local UniqueIdentifier = BKPublic.UniqueIdentifier.UniqueIdentifier

local Account = {}
local longestWait = 8  -- For the device's identifier.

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

-- Every login tells the servers the device's identifier. The account centre gives it once; one that is silent keeps
-- nobody from playing.
local function afterIdentifying(domain, goOn)
    local function once()
        local first = goOn
        goOn = nil
        if first then first() end
    end
    UniqueIdentifier.SetDomain(domain)
    UniqueIdentifier.GetDeviceUidAsync(once)
    StartRoutine(function()
        WaitRealSeconds(longestWait)
        once()
    end)
end

-- On a full phone people play, too. They hear once that it will forget them.
local warned
local function save(write, ...)
    if pcall(write, ...) or warned then return end
    warned = true
    BKPublic.UI.TipsManager.Instance:EasyShowPrompt(DAvevorizi.LanguageMgr.GetValue('start_phone_full'))
end

-- `play` gets the account that played last, and then the one of each login. The next start goes on with an account once
-- LoginManager's listeners hear that it plays.
function Account.SetUp(play)
    local entering
    local function enter(user, password)
        entering = {user, password}
        play(user, password)
    end
    table.insert(LoginManager.listeners, function(state)
        if state ~= 'playing' or not entering then return end
        save(Storage.AddAccountInfo, unpack(entering))
        entering = nil
    end)
    -- Whoever logs in agreed to the terms, and the kit sees that by the device's account.
    local function enterByChoice(user, password)
        save(BKPublic.Keychain.Keychain.SaveUserData, Engine.Application.Identifier .. 'account', user)
        enter(user, password)
    end
    local mainland = DAvevorizi.LanguageMgr.CurrentLanguage == 'zh-CN'
    local domain = BKPublic.DataCenter.Domain.Product_CN_Mainland.New()
    System.SetDomain(domain)
    System.Init(GameManager.GetGate(), nil, enterByChoice, mainland and System.MainlandDefault or System.Taiwan)
    System.SetGameServer(BKPublic.DaDed.XelborServerFactory.New():CreateGameServer())
    System.SetSwitchMobileAccountHandler(enterByChoice)
    -- Whether the player ever logged in. The guest below came by itself.
    System.SetSavedLocalMobileAccountHandler(function() return Storage.GetTotalAccountInfo().Length > 1 end)
    System.EnableGuestLogin(true)
    System.EnableAreaCodeDropdown(true)
    System.EnableAdjustWithScreenKeyboard(true)

    local function writeInPlayersLanguage()
        DAvevorizi.QLAPI.ChanageLanguage(DAvevorizi.LanguageMgr.CurrentLanguage)
    end
    writeInPlayersLanguage()
    table.insert(LanguageMonitor.listeners, writeInPlayersLanguage)

    afterIdentifying(domain, function()
        System.InitQLAuthSdk(KQInterface.Instance:GetGSID(), GameManager.GetGate(), KQInterface.Instance:GetDeviceUniqueID(), mainland and 1 or 2)
        local account = last()
        if account then
            play(account.MobileAccount, account.SerializedAccountInfo)
        else  -- A guest, whose account begins with this login.
            enter(secret() .. '@mobile', secret())
        end
    end)
end

return Account
