-- What players show to others, and their friends in the social network.
local PlayersText = require 'PlayersText'
local Facebook = BKPublic.FbSdk.FacebookHelper
local System = BKPublic.DaDed.QLAccountSystem
local Resources = Engine.Resources
local value = DAvevorizi.LanguageMgr.GetValue

local page = 'https://store.brasko.example/apps/details?id=' .. Engine.Application.Identifier
local film = 'video_cg_15s.mp4'
local sharesLink = {ShareDlgForLine = true, ShareDlgForLineAndPush = true}
local shared, canceled = 0, 1
local mostFriends = 5  -- For whom there is room.

local canvas, panel, form, kind

local function tell(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(text) end
local function load(template) return DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Sharing', template, canvas.transform) end

-- The host asks for the dialog, fills it, and tells what came of it.
function Host2UITool.OpenShareForm(template, dialog)
    form, kind = load(template), dialog
    if kind == 'ShareDlg' then  -- Facebook takes no pictures from games.
        form:Child('Panel/ButtonFacebook'):SetActive(false)
        for place, app in ipairs {'Wechat', 'QQ', 'Weibo', 'System'} do
            local button = form:Child('Panel/Button' .. app).transform
            button.localPosition = Vector3.New(176 * place - 440, button.localPosition.y, 0)
        end
    end
    return form
end
function Host2UITool.CloseShareForm()
    form:Destroy()
    form = nil
end
function Host2UITool.GetShareTexture() return Resources.Load('Share/icon') end
function Host2UITool.GetDefaultSharePicture() return sharesLink[kind] and Resources.Load('Share/share_test') or nil end
function Host2UITool.CheckShare(code, message)
    if code == shared then return tell(value('sharing_shared')) end
    tell(code == canceled and value('sharing_canceled') or value('sharing_failed') .. message)
end
function Host2UITool.CheckFaceBookShare(success, _, changedMind)
    if success then tell(value(changedMind and 'sharing_canceled' or 'sharing_shared')) end
end
function Host2UITool.CheckPromotionCodeCopy() tell(value('sharing_copied')) end
Host2UITool.OpenCommonTips = tell

-- The panel steps aside for the picture.
local function shareScreen(screen)
    screen:SetActive(false)
    Engine.ScreenPicture.TakeLater(function(picture)
        screen:SetActive(true)
        local logo, code = Resources.Load('Share/logo'), Resources.Load('Share/qr_test')
        ShareManager.Instance:SetShareTextureAndOpenShareDlgAddLogoAndErweima('ShareDlg', 2, 1, 24, 24, picture, logo, code)
        picture:Unload()  -- The dialog has a copy.
    end)
end

local function showFriends(roles)
    local lines = {}
    for i = 0, math.min(roles.Length, mostFriends) - 1 do
        table.insert(lines, PlayersText.Name(roles[i].FBUserName) .. ': ' .. PlayersText.Name(roles[i].PlayerName))
    end
    if panel then panel:Child('Friends'):Get('Label').Text = #lines > 0 and table.concat(lines, '\n') or value('sharing_none') end
end

local function open()
    local screen = load('Sharing')
    panel = screen:Child('Panel')
    panel:Child('Friends'):Get('Label').Text = value('sharing_hello')
    local function on(name, action) panel:Child(name):Get('Button').onClick:Add(action) end
    local function onWhenOnline(name, action)
        on(name, function()
            if LoginManager.online then action() else tell(value('sharing_offline')) end
        end)
    end
    on('Screen', function() shareScreen(screen) end)
    on('Film', function() ShareManager.Instance:SetShareVideo(film) end)
    on('Link', function() ShareManager.Instance:ShowShareDlgByButtonForLine(page, value('sharing_about'), ' ' .. value('sharing_hello')) end)
    on('Code', function()
        local code = ('CAT%05d'):format(ArchiveManager.playerId)
        ShareManager.Instance:ShowShareDlgByButtonForLineAndPush(page, code, value('sharing_about'), ' ' .. code)
    end)
    on('Invite', DAvevorizi.FacebookAPI.RequestFriends)
    onWhenOnline('ShowFriends', function() Facebook.QueryFriendsRoleInfo(showFriends) end)
    onWhenOnline('LogIn', Facebook.LoginGameServerWithFBAccount)
    onWhenOnline('Bind', function()
        Facebook.AccountManage(BKPublic.DaDed.Vessel.QLImplGS.SwitchAccountWithMobile, function() tell(value('sharing_bound')) end)
    end)
    on('ButtonClose', function()
        screen:Destroy()
        panel = nil
    end)
end

local function start(parent)
    canvas = parent
    Facebook.Init('r41-cats', 0)
    -- The account dialogs offer it, too, where players have it.
    table.insert(LoginManager.listeners, function(state)
        if state == 'connecting' then System.EnableFacebookLogin(GameManager.IsOverseas()) end
    end)
end

return {title = 'sharing_title', Open = open, Start = start}
