-- Asks the game server for a fortune, with a message of the game's own on the public channel.
local send = require 'SendMessage'
local kind, ask = 201, 1
local LanguageMgr = DAvevorizi.LanguageMgr

local function tell(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(LanguageMgr.GetValue(text)) end

XBPublicProtocol.Instance:RegisterMsgHandler(kind, function(client)
    client:UnpackInt(1)  -- There is only this one.
    tell('fortune_' .. client:UnpackInt(1))
end)

local function open()
    if not LoginManager.online then return tell('fortune_offline') end
    send(kind, ask)
end

return {title = 'fortune_title', Open = open}
