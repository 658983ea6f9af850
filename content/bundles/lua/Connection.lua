-- Brings the player into the game, and back into it after a loss: a token of the gateway, one of its relay lines,
-- the login, a role.
local Connection = {server = 'game.brasko.example', port = 9000}

local publicCommand = 209
local longestPause = 30
local network, login, tell
local role  -- Once one has played, the server's key spares it the login.
local greeted, playing, refused, pause
local starts, dials = 0, 0

-- The connection ends on purpose, at the end of this frame, and nobody need hear of it.
local function hangUp()
    dials = dials + 1
    network.onDisconnectCallback = nil
    network:DestroyNetClient()
end

local function askForLines()
    tell('connecting')
    KTXController.GetToken(1, 1, Connection.port, '')
end

-- A server that is down isn't asked all the time.
local function tryAgain(why)
    playing = false
    tell(Engine.Application.Network == Engine.Reachability.None and 'offline' or why, pause)
    local start = starts
    StartRoutine(function()
        WaitSeconds(pause)
        if start ~= starts then return end
        pause = math.min(2 * pause, longestPause)
        askForLines()
    end)
end

local takeNextLine

local function onDisconnect()
    if refused then return end
    if greeted then tryAgain('lost') else takeNextLine() end
end

function takeNextLine()
    local ip, port = KTXController.GetIpAndPort(nil, nil)
    if ip == '' then return tryAgain('unreachable') end
    hangUp()
    local dial = dials
    StartRoutine(function()
        WaitFrame()
        if dial ~= dials then return end
        greeted = false
        network:Init()
        network.onDisconnectCallback = onDisconnect
        login:Connect(ip, port, Connection.server, Connection.port)
    end)
end

local function play()
    if not playing then tell('playing', role) end
    playing, pause = true, 1
end

-- Before a full server players wait. It tells them their place, and the host answers its pings.
local function tellPlace(facts) tell('queued', facts[1]) end
Host2UITool = {
    OpenAnnouncementQueueForm = tellPlace,
    UpdateAnnouncementQueueForm = tellPlace,
    LeaveQueue = function() end,
}
QueueManager.Init()

-- What other players see.
function Connection.NameOf(account) return 'Cat ' .. account:match('%w+'):sub(1, 6) end

-- `onChange` gets a word for what happens, and a fact: "connecting", "queued" with the place, "playing" with the
-- role's id, "failed" with the server's code, and "lost", "unreachable" and "offline" with the seconds until the
-- next attempt. A player who is in the game already leaves it.
function Connection.Start(account, password, onChange)
    tell, role, playing, refused, pause = onChange, nil, false, false, 1
    starts = starts + 1
    network = DAvevorizi.NetworkMgr.Instance
    login = BKPublic.XB.Login.NetLogin.Instance
    local NetLogin = BKPublic.XB.Login.NetLogin
    local function logIn() login:C2SLoginAccount(account, password, 1, '{}') end

    network.onServerCallback = function(command)
        if command == publicCommand then XBPublicProtocol.Instance:GS2CPublic(network:GetNetClient()) end
    end
    network.onConnectFailCallback = takeNextLine

    NetLogin.OnConnectedGameServerHandler = function()
        greeted = true
        if role then login:C2SLoginQuick(role) else logIn() end
    end
    NetLogin.OnGetBriefListCallback = function(roles)
        if roles.Length == 0 then login:C2SAccountAdd(Connection.NameOf(account), {}) else login:C2SAccountLogin(roles[0]) end
    end
    NetLogin.OnLoginSucceedCallback = function(id)
        role = id
        play()
    end
    NetLogin.OnLoginFailCallback = function(code)
        refused = true
        tell('failed', code)
    end
    NetLogin.OnQuickLoginSucceedCallback = play
    NetLogin.OnQuickLoginFailCallback = function()
        role = nil
        logIn()
    end

    KTXController.OnToKenSucceedCallback = takeNextLine
    KTXController.OnToKenFailedCallback = function() tryAgain('unreachable') end
    KTXController.CopyKTX()
    hangUp()
    askForLines()
end

return Connection
