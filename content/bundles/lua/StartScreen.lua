local Connection = require 'Connection'
local LanguageMgr = DAvevorizi.LanguageMgr

local StartScreen = {}
local screen, status

-- A status is a text's key and what belongs into it, so that it can be told again in another language.
local function showStatus()
    local text = LanguageMgr.GetValue(status.key):gsub('{0}', function() return tostring(status.fact) end)
    screen:Child('Status'):Get('Label').Text = text
end

local function setStatus(key, fact)
    status = {key = key, fact = fact}
    showStatus()
end

local function connect()
    if Engine.Application.Network == Engine.Reachability.None then return setStatus('start_offline') end
    setStatus('start_connecting')
    Connection.Start('cat', 'meow', function(place) setStatus('start_queued', place) end, function(role)
        LoginManager.online = true
        ArchiveManager.playerId = role
        setStatus('start_playing', role)
    end, function(why)
        LoginManager.online = false
        setStatus('start_failed', why)
    end)
end

function StartScreen.Open()
    Engine.SceneObject.Find('Root/LoginCanvas/Launch'):SetActive(false)
    local canvas = Engine.SceneObject.Find('Root/LoginCanvas')
    screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Start', 'StartScreen', canvas.transform)

    for _, code in ipairs {'zh-CN', 'zh-TW', 'english', 'ja'} do
        screen:Child('Languages/' .. code):Get('Button').onClick:Add(function()
            LanguageMgr.CurrentLanguage = code
        end)
    end
    table.insert(LanguageMonitor.listeners, showStatus)
    connect()
end

return StartScreen
