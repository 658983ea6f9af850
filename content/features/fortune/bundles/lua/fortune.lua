-- Asks the game server for a fortune, with a message of the game's own on the public channel.
local kind, ask = 201, 1
local LanguageMgr = DAvevorizi.LanguageMgr

local function tell(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(LanguageMgr.GetValue(text)) end

XBPublicProtocol.Instance:RegisterMsgHandler(kind, function(client)
    client:UnpackInt(1)  -- There is only this one.
    tell('fortune_' .. client:UnpackInt(1))
end)

local function open()
    local client = DAvevorizi.NetworkMgr.Instance:GetNetClient()
    if not LoginManager.online then return tell('fortune_offline') end
    client:PacketPrepare(209)
    client:PacketAddI(kind, 1)
    client:PacketAddI(ask, 1)
    client:PacketSend()
end

return {title = 'fortune_title', Open = open}
