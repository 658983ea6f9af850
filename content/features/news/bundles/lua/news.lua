-- What the studio tells its players, and a reminder for tomorrow.
local LanguageMgr = DAvevorizi.LanguageMgr
local value = LanguageMgr.GetValue
local phone = DAvevorizi.MyPushServiceWrap.Instance

local tomorrow = 24 * 60 * 60

local panel, token
local notices = {}

local function tell(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(text) end

-- A notice is a list: level, servers, platform, picture, summary, content, title, start and end.
local function show()
    if not panel then return end
    local lines = {}
    for _, notice in ipairs(notices) do table.insert(lines, notice[7] .. '\n' .. notice[6]) end
    panel:Child('Lines/Viewport/Content/Text'):Get('Label').Text = #lines > 0 and table.concat(lines, '\n\n') or value('news_none')
end

function Host2UITool.SetUpdateAnnounceData(list)
    notices = list
    show()
end
function Host2UITool.OpenAnnouncementMaintainForm(notice) tell(notice[7] .. ' ' .. notice[9]) end

-- The phone gives its token long before the login; the server wants to hear it afterwards.
local function sendToken()
    if not token or not LoginManager.online then return end
    BKPublic.XB.PushService.NetXBPushToken.Instance:SendToken(token, LanguageMgr.CurrentLanguage)
end

local function start()
    phone:OnAppStart(function(given)
        token = given
        sendToken()
    end, nil, nil, nil, BKPublic.PushService.PushParam.New())
    table.insert(LoginManager.listeners, function(state)
        if state == 'playing' then sendToken() end
    end)
    table.insert(LanguageMonitor.listeners, AnnouncementManager.GetNoticeFromWeb)
    table.insert(LanguageMonitor.listeners, sendToken)
    AnnouncementManager.GetNoticeFromWeb()
end

local function remind()
    phone:CancelAllLocalNotification()  -- However often the player asks, one will do.
    local tag = phone:RegisterLocalNotification(value('news_title'), value('news_hungry'), tomorrow, true)
    tell(value(tag > 0 and 'news_reminded' or 'news_refused'))
end

-- Whoever refused notifications once can allow them in the phone's settings.
local function remindIfAllowed()
    if phone:IsPushEnable() then return remind() end
    phone:SetPushState(true, remind)
end

local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_News', 'News', canvas.transform)
    panel = screen:Child('Panel')
    panel:Child('Remind'):Get('Button').onClick:Add(remindIfAllowed)
    panel:Child('ButtonClose'):Get('Button').onClick:Add(function()
        screen:Destroy()
        panel = nil
    end)
    show()
    AnnouncementManager.GetNoticeFromWeb()
end

return {title = 'news_title', Open = open, Start = start}
