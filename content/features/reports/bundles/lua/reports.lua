-- What the studio hears of its players.
local BuglyMgr = DAvevorizi.BuglyMgr
local value = DAvevorizi.LanguageMgr.GetValue

local scriptError = 2  -- The kind under which the studio finds errors of scripts.

-- Errors that a script raises aren't forwarded by themselves.
local function guarded(work)
    local done, reason = xpcall(work, debug.traceback)
    if not done then BuglyMgr.SendToBugly(scriptError, reason) end
end

local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Reports', 'Reports', canvas.transform)
    screen:Child('Panel/ButtonClose'):Get('Button').onClick:Add(function() screen:Destroy() end)
    screen:Child('Panel/Error'):Get('Button').onClick:Add(function()
        guarded(function() error('the cat sat on the keyboard') end)
        BKPublic.UI.TipsManager.Instance:EasyShowPrompt(value('reports_kept'))
    end)
end

local function start()
    BuglyMgr.Init(false)
    BuglyMgr.UploadCrashLog()
    ReportManager.Init()
    table.insert(LoginManager.listeners, function(state)
        if state == 'playing' then BuglyMgr.UpdateInfo('', tostring(ArchiveManager.playerId)) end
    end)
end

return {title = 'reports_title', Open = open, Start = start}
