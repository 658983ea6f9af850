-- People who help, and the game's places elsewhere.
local json = require 'cjson'
local Service = BKPublic.CustomerService
local Answers = BKPublic.Customer.CustomerServerAction
local value = DAvevorizi.LanguageMgr.GetValue

local forum, group = 'https://forum.brasko.example', 'https://group.brasko.example/cats'
local kind, topic = 'game', 'sample'
local patience = 10  -- Seconds until a question without an answer counts as lost.

local panel
local player  -- Who plays. What he asks is nobody else's.
local picture = ''  -- What the service calls the one that came to it.
local sending = false  -- Another one is on its way.
local question = ''  -- What the player asked, until the service has it,
local waiting  -- and which sending of it has no answer yet.

local function tell(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(text) end

local function field() return panel:Child('Question'):Get('InputField') end
local function reply() return panel:Child('Reply/Viewport/Content/Text'):Get('Label') end

-- The newest question comes last.
local function showReplies(text)
    local questions = json.decode(text)
    local last = questions[#questions]
    if not (panel and last) then return end
    reply().Text = last.content .. '\n' .. (last.reply ~= '' and last.reply or value('help_waiting'))
end

local function forget()
    question, picture = '', ''
    if panel then field().Text, reply().Text = '', '' end
end

-- A question that didn't arrive can be asked again.
local function answered(arrived, news)
    waiting = nil
    tell(value(news))
    if not arrived then return end
    if panel and field().Text == question then field().Text = '' end
    question, picture = '', ''
end

local function ask()
    if not LoginManager.online then return tell(value('help_offline')) end
    if waiting then return tell(value('help_sending')) end
    if field().Text == '' then return end
    local this = {}
    question, waiting = field().Text, this
    Service.SubmitQuestion(kind, topic, question, picture, nil, {screen = 'help'})
    StartRoutine(function()
        WaitRealSeconds(patience)
        if waiting == this then answered(false, 'help_lost') end
    end)
end

-- Nothing when the site took no picture.
local function nameOf(answer)
    local readable, name = pcall(function() return json.decode(answer.Bytes).files[1] end)
    return readable and type(name) == 'string' and name ~= '' and name or nil
end

-- Of what lies behind this screen.
local function sendPicture(screen)
    if sending then return end
    sending = true
    screen:SetActive(false)
    Engine.ScreenPicture.TakeLater(function(seen)
        screen:SetActive(true)
        Service.UploadFile(function(answer)
            sending = false
            local name = nameOf(answer)
            picture = name or picture
            tell(value(name and 'help_pictured' or 'help_refused'))
        end, {['screen.png'] = seen:EncodePng()})
        seen:Unload()
    end)
end

local function start()
    Service.Init()
    Service.CustomerDomain = BKPublic.DataCenter.Domain.Product_CN_Mainland.New()
    Answers.SubmitQuestionCB = function(result)
        answered(result == 0, result == 0 and 'help_sent' or 'help_refused')
        Service.GetQuestionAndReply()
    end
    table.insert(LoginManager.listeners, function(state)
        if waiting and state ~= 'playing' then answered(false, 'help_lost') end
        if state ~= 'playing' or player == ArchiveManager.playerId then return end
        if player then forget() end
        player = ArchiveManager.playerId
    end)
    Answers.GetQuestionAndReplyCB = showReplies
    Answers.UnreadQuestionCB = function()
        tell(value('help_answered'))
        Service.GetQuestionAndReply()
    end
end

local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Help', 'Help', canvas.transform)
    panel = screen:Child('Panel')
    field().Text = question
    local function on(name, action) panel:Child(name):Get('Button').onClick:Add(action) end
    on('Ask', ask)
    on('Picture', function() sendPicture(screen) end)
    on('Page', function() Service.OpenCustomerService(LoginManager.online) end)
    on('Forum', function() ForumManager.OpenForum(forum) end)
    on('Rate', ReviewManager.ShowAndroidReview)
    on('Group', function() DiscussGroupManager.ShowAndroidGroup(group) end)
    on('ButtonClose', function()
        screen:Destroy()
        panel = nil
    end)
    if LoginManager.online then Service.GetQuestionAndReply() end
end

return {title = 'help_title', Open = open, Start = start}
