-- A chat with the other players. What somebody says is checked before it leaves, and what comes before it is shown.
local LanguageMgr = DAvevorizi.LanguageMgr
local PlayersText = require 'PlayersText'
local sendMessage = require 'SendMessage'
local chatProtocol, line = 200, 1  -- The game's own messages.
local reportProtocol, wishToReport = 3, 5
local linesShown = 10
local nameColor = '#c25f22'  -- Nobody can write in it.
local patience = 5  -- Until the server gives back what somebody said.

local shield = BKPublic.WordsCheck.Shield.Instance
local panel
local ready = false  -- Until the dictionaries stand, nobody says anything.

local function letSpeak()
    -- Without a connection the button tells that nobody hears.
    if panel then panel:Child('Send'):Get('Button').Interactable = ready or not LoginManager.online end
end

shield:InitShield(function()
    ready = true
    letSpeak()
end, 'white_names.txt', 'white_words.txt', 'white_sentences.txt')
-- What the server added comes when the packed dictionaries have been read.
StartRoutine(function()
    for pause = 1, math.huge do
        WaitRealSeconds(pause)
        if ready then return end
        if LoginManager.online then shield:InitShieldExtraData() end
    end
end)

local function tell(key) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(LanguageMgr.GetValue(key)) end

-- What the player says stays in its field until everybody hears it.
local saying

local function hear(text)
    if not (saying and text == saying.sent) then return end
    local field = panel and panel:Child('Say'):Get('InputField')
    if field and field.Text == saying.typed then field.Text = '' end
    saying = nil
end

local lines = {}
local speaker  -- Who said something last.

local function show(name, text)
    speaker = name
    local who = PlayersText.WithoutTags(PlayersText.Name(name))
    local what = PlayersText.WithoutTags(shield.chatCheck:ShieldWord(PlayersText.Text(text), ''))
    table.insert(lines, ('<color=%s>%s</color>: %s'):format(nameColor, who, what))
    if #lines > linesShown then table.remove(lines, 1) end
    if panel then panel:Child('Lines/Text'):Get('Label').Text = table.concat(lines, '\n') end
end

XBPublicProtocol.Instance:RegisterMsgHandler(chatProtocol, function(net)
    if net:UnpackInt(1) ~= line then return end
    local name, text = net:UnpackSL(1), net:UnpackSL(2)
    hear(text)
    show(name, text)
end)

local function send(typed, text)
    local this = {typed = typed, sent = text, waiting = true}
    saying = this
    sendMessage(chatProtocol, line, function(net) net:PacketAddSL(text, 2) end)
    StartRoutine(function()
        WaitRealSeconds(patience)
        if saying ~= this then return end
        this.waiting = false  -- It may still come.
        tell('chat_offline')
    end)
end

local function say()
    local text, chat = panel:Child('Say'):Get('InputField').Text, shield.chatCheck
    if text == '' or (saying and saying.waiting) then return end
    if not (ready and LoginManager.online) then return tell('chat_offline') end
    -- Some texts are stopped whole, and the player is told. Of others only the words are masked.
    -- Letters such as l and O may stand for the digits of a number, but not in other languages than Chinese.
    local serial = not text:find('%a') or text:find('[\228-\233]') ~= nil
    if chat:IsSentenceShield(text, serial, '', true) then return chat:IsShield(text, serial, '', true, true) end
    send(text, chat:ShieldWord(text, ''))
end

-- The server knows who that is, and opens the panel.
local function report()
    if not speaker then return tell('chat_silent') end
    sendMessage(reportProtocol, wishToReport, function(net)
        net:PacketAddI(0, 4)
        net:PacketAddSL(speaker, 1)
    end)
end

local function judgeName(name)
    if not panel then return end  -- It was closed while somebody typed.
    panel:Child('Verdict'):Get('LanguageTextItem'):SetKey('chat_name_' .. shield.nameCheck:NormaNameCheck(name, false))
end

local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Chat', 'ChatPanel', canvas.transform)
    panel = screen:Child('Panel')
    panel:Child('Lines/Text'):Get('Label').Text = table.concat(lines, '\n')
    panel:Child('Send'):Get('Button').onClick:Add(say)
    panel:Child('Report'):Get('Button').onClick:Add(report)
    letSpeak()
    panel:Child('Name'):Get('InputField').onEndEdit:Add(judgeName)
    panel:Child('ButtonClose'):Get('Button').onClick:Add(function()
        screen:Destroy()
        panel = nil
    end)
end

return {title = 'chat_title', Open = open}
