-- What the studio hears of its players.
local BuglyMgr = DAvevorizi.BuglyMgr
local events = BKPublic.GamePlatform.BigdataCommon.Instance
local advertising = BKPublic.GamePlatform.AdvSendMng.Instance
local value = DAvevorizi.LanguageMgr.GetValue

local advertisingKey, channel = 'development-attribution', 'sample'
local patience = 10  -- Seconds.
local scriptError = 2  -- The kind under which the studio finds errors of scripts.

-- Whoever logs in with an account of his own has agreed to the terms before.
local function agreed() return KQInterface.Instance:GetDeviceAccount() ~= '' end

-- Errors that a script raises aren't forwarded by themselves.
local function guarded(work)
    local done, reason = xpcall(work, debug.traceback)
    if not done then BuglyMgr.SendToBugly(scriptError, reason) end
end

local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Reports', 'Reports', canvas.transform)
    screen:Child('Panel/ButtonClose'):Get('Button').onClick:Add(function() screen:Destroy() end)
    if agreed() then events:CustomizeLog('screen', 'reports', 'open', '', '') end
    screen:Child('Panel/Error'):Get('Button').onClick:Add(function()
        guarded(function() error('the cat sat on the keyboard') end)
        BKPublic.UI.TipsManager.Instance:EasyShowPrompt(value('reports_kept'))
    end)
end

local function start()
    BuglyMgr.Init(false)
    if agreed() then BuglyMgr.UploadCrashLog() end
    ReportManager.Init()
    events:StartGameLog('start', channel)  -- Waits until the player has agreed.
    table.insert(LoginManager.listeners, function(state)
        if state ~= 'playing' or not agreed() then return end
        BuglyMgr.UpdateInfo('', tostring(ArchiveManager.playerId))
        events:UploadStartGameLogs()
        StartRoutine(function()
            for _ = 1, patience do  -- The server tells the account's number right after the login.
                if KQInterface.Instance:GetAccountID() ~= 0 then break end
                WaitRealSeconds(1)
            end
            if not LoginManager.online then return end
            events:WeekFirstLoginLog('login', channel)
            advertising:StartUserLoginTimer('login', advertisingKey, channel)
        end)
    end)
end

return {title = 'reports_title', Open = open, Start = start}
