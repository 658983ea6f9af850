-- Accounts without any dialog of the kit: a guest, a platform account that is registered by phone, and the ways between
-- them. The code for the phone comes out of the terminal that runs the servers.
local System, Accounts = BKPublic.DaDed.QLAccountSystem, BKPublic.DaDed.Vessel.QLImplGS
local LanguageMgr = DAvevorizi.LanguageMgr

local screen, panel
local codeKey  -- Of the message that was sent last.

local function tell(text)
    if panel then panel:Child('News'):Get('Label').Text = text end
end
local function typed(name) return panel:Child(name):Get('InputField').Text end
local function device() return KQInterface.Instance:GetDeviceUniqueID() end

-- Goes on with the data of a good answer.
local function after(goOn)
    return function(result)
        local answer = result.ResultDictionary
        if answer.code == 0 then goOn(answer.data) else Accounts.ErrorOccur('d' .. answer.code) end
    end
end

local actions = {
    {'guest', Accounts.ApplyNewIdentifier},
    {'code', function()
        if typed 'Account' == '' then return Accounts.ErrorOccur 'w1001' end
        Accounts.RequestSMSCode(typed 'Account', nil, nil, after(function(data)
            codeKey = data.smskey
            tell(LanguageMgr.GetValue('accounts_code_sent'))
        end))
    end},
    {'register', function()
        local account, password = typed 'Account', typed 'Password'
        if not codeKey or typed 'Code' == '' then return Accounts.ErrorOccur 'w3001' end
        Accounts.CheckSms(codeKey, typed 'Code', after(function(data)
            Accounts.SignUp(true, account, password, '', '', '', data.token, '', device(), nil, after(function()
                Accounts.LogInWithQuillon(account, password, device())
            end))
        end))
    end},
    {'login', function() Accounts.LogInWithQuillon(typed 'Account', typed 'Password', device()) end},
    {'bind', function() Accounts.BindQuilLonToCurMoible(typed 'Account', typed 'Password', device(), nil) end},
    {'switch', function() Accounts.RequestSwitchAccount(typed 'Account', typed 'Password', device(), nil) end},
}

local function close()
    if screen then screen:Destroy() end
    screen, panel = nil, nil
end

-- The first screen tells who plays now.
BKPublic.DaDed.QLDelegate.OnLoginMobileAccount = close
System.SetSwitchMobileAccountHandler(close)
System.SetOnBindQuillonAccountDelegate(function() tell(LanguageMgr.GetValue('accounts_bound')) end)

local function open(canvas)
    screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Accounts', 'AccountPanel', canvas.transform)
    panel = screen:Child('Panel')
    for _, action in ipairs(actions) do
        local button = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Start', 'MenuButton', panel:Child('Actions').transform)
        button.Name = action[1]
        button:Child('Text'):Get('Label').Text = LanguageMgr.GetValue('accounts_' .. action[1])
        button:Get('Button').onClick:Add(action[2])
    end
    tell(AccountSystemManager.GetAccount())
    panel:Child('ButtonClose'):Get('Button').onClick:Add(close)
end

return {title = 'accounts_title', Open = open}
