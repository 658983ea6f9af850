local Account = require 'Account'
local Connection = require 'Connection'
local LanguageMgr = DAvevorizi.LanguageMgr

local StartScreen = {}
local screen, status, comeBack, comeBackTitle
local titles = {}  -- The keys of the menu's labels.
local scriptError = 2  -- The kind under which the studio finds errors of scripts.
-- Where only the player can go on: what the button says.
local waysBack = {
    replaced = 'start_come_back', proving = 'start_come_back', failed = 'start_log_in', outdated = 'start_quit',
}

-- A status is a text's key and what belongs into it, so that it can be told again in another language.
local function showStatus()
    local text = LanguageMgr.GetValue(status.key):gsub('{0}', function() return tostring(status.fact) end)
    screen:Child('Status'):Get('Label').Text = text
end

local function translate()
    showStatus()
    for label, key in pairs(titles) do label.Text = LanguageMgr.GetValue(key) end
end

local function setStatus(key, fact)
    status = {key = key, fact = fact}
    showStatus()
end

local function offerWayBack(state)
    local title = waysBack[state]
    comeBack:SetActive(title ~= nil)
    if not title then return end
    titles[comeBackTitle] = title
    comeBackTitle.Text = LanguageMgr.GetValue(title)
end

local function play(account, password)
    function LoginManager.LogInAgain() play(account, password) end
    Connection.Start(account, password, function(state, fact)
        LoginManager.online = state == 'playing'
        if state == 'playing' then ArchiveManager.playerId = fact end
        setStatus('start_' .. state, fact)
        offerWayBack(state)
        for _, listener in ipairs(LoginManager.listeners) do listener(state, fact) end
    end)
end

-- Each feature of the sample has a script of its own, which tells its title and opens its screen on the canvas. What it
-- has to do before the first login stands in its Start.
local function addFeature(name, canvas)
    local feature = require(name)
    assert(type(feature) == 'table' and type(feature.title) == 'string' and feature.Open,
        name .. '.lua must return a table with its title and Open')
    local button = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Start', 'MenuButton', screen:Child('Scroll/Menu').transform)
    titles[button:Child('Text'):Get('Label')] = feature.title
    button:Get('Button').onClick:Add(function() feature.Open(canvas) end)
    if feature.Start then feature.Start(canvas) end
end

local function describe(failure) return debug.traceback(tostring(failure)) end

-- One that fails takes neither the others nor the login with it.
local function addMenu(canvas)
    for _, name in ipairs(require 'Features') do
        local added, reason = xpcall(addFeature, describe, name, canvas)
        if not added then
            Engine.Log.Error(reason)
            DAvevorizi.BuglyMgr.SendToBugly(scriptError, reason)
        end
    end
    for label, key in pairs(titles) do label.Text = LanguageMgr.GetValue(key) end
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
    comeBack = screen:Child('ComeBack')
    comeBackTitle = comeBack:Child('Text'):Get('Label')
    comeBack:Get('Button').onClick:Add(function()
        if status.key == 'start_outdated' then BKPublic.PubCore.Instance:QuitGame() else LoginManager.LogInAgain() end
    end)
    addMenu(canvas)
    table.insert(LanguageMonitor.listeners, translate)
    setStatus('start_connecting')
    Account.SetUp(play)
end

return StartScreen
