-- What the panel of game masters wants of the game. `./run --debug` shows that panel.
local json = require 'cjson'
local sendMessage = require 'SendMessage'
local Settings = BKPublic.PubCore.Instance
local value = DAvevorizi.LanguageMgr.GetValue

local gmProtocol = 203
local command, mail, storage = 1, 2, 3  -- The game's own messages.

local function tell(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(text) end

local function send(kind, text)
    if not LoginManager.online then return tell(value('gm_offline')) end
    sendMessage(gmProtocol, kind, function(net) net:PacketAddSL(text, 2) end)
end

XBPublicProtocol.Instance:RegisterMsgHandler(gmProtocol, function(net)
    local kind, text = net:UnpackInt(1), net:UnpackSL(2)
    if kind == mail then  -- Those that wait, for the panel.
        if CommandManager.Instance then CommandManager.Instance:ShowEmail(1, text) end
    else
        tell(text)
    end
end)

NetworkManager = {SendToServer = function(line) send(command, line) end}

GameConfig = {['猫咪一区'] = {bsid = 1}, ['猫咪二区'] = {bsid = 2}}

local function enterChosenServer()
    local server = GameConfig[Settings:GetString('gameInfo', '')]
    if server then function GameManager.GetServer() return server end end
end
enterChosenServer()

GameManager.InitGameInfo = enterChosenServer
-- The new login waits a frame: only then the chosen server is known.
function LuaFunctions.DeleteAccount()
    LoginManager.online = false
    StartRoutine(function()
        WaitFrame()
        LoginManager.LogInAgain()
    end)
end

function Host2UITool.OpenMakeSureAndSendEmail(title, icon, keep, content, gift, receiver, kind, time, id)
    send(mail, json.encode({sTitle = title, Icon = icon, iKeepTime = tonumber(keep) or 0, sContent = content,
        Attachment = gift, iReceiverID = tonumber(receiver), iSendTime = tonumber(time), iMailID = tonumber(id)}))
end

function LuaFunctions.CheckChangeStorage(player, data) return tonumber(player) ~= nil and pcall(json.decode, data) end
function LuaFunctions.C2GSGmChangeStorage(player, data) send(storage, player .. ' ' .. data) end

local function open()
    if not CommandManager.Instance then return tell(value('gm_closed')) end
    CommandManager.Instance:Open()
end

return {title = 'gm_title', Open = open}
