-- Brings the player into the game, and back into it after a loss: a token of the gateway, one of its relay lines,
-- the login, a role.
local Connection = {server = 'game.brasko.example', port = 9000}

local publicCommand = 209
local longestPause, longestSilence, shortestStay = 30, 10, 3
local network, login, tell
local chosen, role  -- Once the server gave the chosen role a key, that spares it the login.
local greeted, patient, playing, pause  -- Patient: the player's turn, or others go first.
local refused  -- Only the player can go on. Until then a line stands, for whatever account he chooses.
local logIn
local attempts = 0
local deadline

-- The connection ends on purpose, at the end of this frame, and nobody need hear of it. Nor does anything go on that was
-- on its way there: there is one attempt at a time.
local function hangUp()
    attempts = attempts + 1
    if deadline then StopRoutine(deadline) end
    deadline = nil
    network.onDisconnectCallback = nil
    network:DestroyNetClient()
end

local function askForLines()
    if not refused then tell('connecting') end
    local wish = BKPublic.KTX.KtxParam.New()
    wish.proid, wish.bsid, wish.port = 1, 1, Connection.port
    wish.timeout = 5000 * math.min(pause, 4)  -- Of two gateways one may be silent; the only one may be slow.
    KTXController.GetToken(wish)
end

-- A server that is down isn't asked all the time.
local function tryAgain(why)
    hangUp()
    playing = false
    if not refused then tell(Engine.Application.Network == Engine.Reachability.None and 'offline' or why, pause) end
    local attempt = attempts
    StartRoutine(function()
        WaitRealSeconds(pause)
        if attempt ~= attempts then return end
        pause = math.min(2 * pause, longestPause)
        askForLines()
    end)
end

local takeNextLine

local function onDisconnect()
    if greeted then tryAgain('lost') else takeNextLine() end
end

-- A server that has nothing to say until somebody played is none, nor is a relay that leads nowhere. One that greets and
-- then says nothing may know no quick login.
local function waitForMessage()
    if deadline then StopRoutine(deadline) end
    deadline = nil
    if patient or playing then return end
    deadline = StartRoutine(function()
        WaitRealSeconds(longestSilence)
        deadline = nil
        if greeted then role = nil end
        onDisconnect()
    end)
end

function takeNextLine()
    local ip, port = KTXController.GetIpAndPort(nil, nil)
    if ip == '' then return tryAgain('unreachable') end
    hangUp()
    local attempt = attempts
    StartRoutine(function()
        WaitFrame()
        if attempt ~= attempts then return end
        greeted, patient = false, false
        network:Init()
        network.onDisconnectCallback = onDisconnect
        login:Connect(ip, port, Connection.server, Connection.port)
        waitForMessage()
    end)
end

-- The next loss is met by a quick try only if this line stays: a server may let everybody in and then break down.
local function trustLine()
    local attempt = attempts
    StartRoutine(function()
        WaitRealSeconds(shortestStay)
        if attempt == attempts then pause = 1 end
    end)
end

local function play()
    if not playing then
        tell('playing', chosen)
        trustLine()
    end
    playing, refused = true, false
end

-- Before a full server players wait. It tells them their place, and the host answers its pings.
local function tellPlace(facts)
    patient = true
    tell('queued', facts[1])
end
Host2UITool = {
    OpenAnnouncementQueueForm = tellPlace,
    UpdateAnnouncementQueueForm = tellPlace,
    LeaveQueue = function() patient = false end,
}
QueueManager.Init()

-- An account may open only on phones that have a certificate for it. The host asks the player for a code, however long
-- that takes, and then the login goes on.
CertManager.SetCertInform(function()
    patient = false
    logIn()
end, function()
    patient = true
    tell('proving')
end)

-- What other players see.
function Connection.NameOf(account) return 'Cat ' .. account:match('%w+'):sub(1, 6) end

-- `onChange` gets a word for what happens, and a fact: "connecting", "queued" with the place, "playing" with the
-- role's id, "failed" with the server's code, and "lost", "unreachable" and "offline" with the seconds until the
-- next attempt. While it is "proving", the player types a code. After "replaced" another device plays with the account,
-- and only the player can change that. A player who is in the game already leaves it.
function Connection.Start(account, password, onChange)
    tell, chosen, role, playing, refused, pause = onChange, nil, nil, false, false, 1
    network = DAvevorizi.NetworkMgr.Instance
    login = BKPublic.XB.Login.NetLogin.Instance
    local NetLogin = BKPublic.XB.Login.NetLogin
    function logIn() login:C2SLoginAccount(account, password, 1, CertManager.GetExtraCertData()) end

    network.onServerCallback = function(command)
        if command == publicCommand then XBPublicProtocol.Instance:GS2CPublic(network:GetNetClient()) end
        waitForMessage()
    end
    network.onConnectFailCallback = takeNextLine

    NetLogin.OnConnectedGameServerHandler = function()
        greeted, patient = true, refused
        if refused then return end
        if role then login:C2SLoginQuick(role) else logIn() end
    end
    NetLogin.OnGetBriefListCallback = function(roles)
        if roles.Length == 0 then login:C2SAccountAdd(Connection.NameOf(account), {}) else login:C2SAccountLogin(roles[0]) end
    end
    NetLogin.OnLoginSucceedCallback = function(id)
        chosen = id
        play()
    end
    NetLogin.OnLoginFailCallback = function(code)
        refused, patient = true, true
        if not greeted then hangUp() end  -- It takes nobody on this phone.
        tell('failed', code)
    end
    NetLogin.OnQuickLoginSucceedCallback = function()
        role = chosen
        play()
    end
    local function logInWithoutKey()
        role = nil
        logIn()
    end
    NetLogin.OnQuickLoginFailCallback = logInWithoutKey
    NetLogin.OnWithoutQuickLoginCallback = logInWithoutKey
    -- Two devices that came back by themselves would throw each other out for ever.
    NetLogin.OnQuickLoginLogOutCallback = function()
        role, playing, refused, patient = nil, false, true, true
        tell('replaced')
    end

    KTXController.OnToKenSucceedCallback = takeNextLine
    KTXController.OnToKenFailedCallback = function() tryAgain('unreachable') end
    KTXController.CopyKTX()
    hangUp()
    askForLines()
end

return Connection
