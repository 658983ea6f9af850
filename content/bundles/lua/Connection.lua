-- Brings the player into the game, and back into it after a loss: a token of the gateway, one of its relay lines,
-- the login, a role.
local Connection = {server = 'game.brasko.example', port = 9000}

local publicCommand = 209
local nameTaken, outdated, damagedRole = 4, 9, 28
-- Refusals that end by themselves: full, busy, out of order, restarting, moving, in maintenance, a role in the making, an
-- old token.
local passing = {}
for _, code in ipairs {3, 19, 20, 22, 25, 26, 27, 29, 100} do passing[code] = true end
local longestPause, longestSilence, longestLogin, shortestStay = 30, 10, 60, 3
local network, login, tell
local chosen, role  -- Once the server gave the chosen role a key, that spares it the login.
local quick  -- It's the key's turn, on this line.
local greeted, patient, playing, pause  -- Patient: the player's turn, or others go first.
local refused  -- Only the player can go on. Until then a line stands, for whatever account he chooses.
local name, asked, added  -- Of a new role: asked for on this line, and taken. The server's list may lack it for a while.
local logIn
local attempts = 0
local deadline

-- Nothing goes on that was on its way into the game: there is one attempt at a time. Nobody need hear of the line's end.
local function giveUp()
    attempts = attempts + 1
    if deadline then StopRoutine(deadline) end
    deadline = nil
    network.onDisconnectCallback = nil
end

-- The connection ends on purpose, at the end of this frame.
local function hangUp()
    giveUp()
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
    if why == 'busy' and greeted then  -- Until the next line, the account dialogs have this one.
        greeted, patient, quick = false, true, false
        giveUp()
    else
        hangUp()
    end
    playing = false
    if not refused then tell(Engine.Application.Network == Engine.Reachability.None and 'offline' or why, pause) end
    local attempt = attempts
    StartRoutine(function()
        WaitRealSeconds(pause)
        if attempt ~= attempts then return end
        pause = math.min(math.max(2 * pause, 1), longestPause)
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
        -- After an outage every login takes long. One that is given up begins anew, behind all others, and the server may
        -- still work on the first.
        WaitRealSeconds(greeted and not quick and longestLogin * math.min(pause, 8) or longestSilence * math.min(pause, 4))
        deadline = nil
        if greeted and quick then role = nil end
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
        greeted, patient, quick = false, false, false
        network:Init()
        network.onDisconnectCallback = onDisconnect
        login:Connect(ip, port, Connection.server, Connection.port)
        waitForMessage()
    end)
end

-- The next loss is met by a quick try only if this line stays: a server may let everybody in and then break down. The
-- account dialogs of a refused player need a line at once.
local function trustLine()
    local attempt = attempts
    StartRoutine(function()
        WaitRealSeconds(shortestStay)
        if attempt == attempts then pause = refused and 0 or 1 end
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

-- What other players see. Accounts that were made one after the other begin alike. Names have only letters and digits.
function Connection.NameOf(account) return 'Cat ' .. account:match('[^@]*'):gsub('%W', string.byte):sub(-9) end

-- `onChange` gets a word for what happens, and a fact: "connecting", "queued" with the place, "playing" with the
-- role's id, "failed" with the server's code, and "lost", "busy", "unreachable" and "offline" with the seconds until the
-- next attempt. While it is "proving", the player types a code. After "replaced" another device plays with the account,
-- and only the player can change that. An "outdated" game must be started anew. A player who is in the game already
-- leaves it.
function Connection.Start(account, password, onChange)
    tell, chosen, role, playing, refused, pause = onChange, nil, nil, false, false, 1
    name, added = Connection.NameOf(account), false
    local roles = {}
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
        greeted, patient, asked, roles = true, refused, false, {}
        if refused then return trustLine() end
        quick = role ~= nil
        if quick then login:C2SLoginQuick(role) else logIn() end
    end
    -- The first role that a player got is his game, in whatever order the server tells them.
    NetLogin.OnGetBriefListCallback = function(list)
        if not greeted then return end  -- The next line brings it anew.
        roles = {}
        for i = 1, list.Length do roles[i] = list[i - 1] end
        table.sort(roles)
        if roles[1] then return login:C2SAccountLogin(roles[1]) end
        if asked then
            added = true
            return tryAgain('busy')
        end
        asked = true
        login:C2SAccountAdd(name, {})
    end
    NetLogin.OnLoginSucceedCallback = function(id)
        chosen, role, asked, roles = id, nil, false, {}
        play()
    end
    local function logInWithoutKey()
        quick = false
        logIn()
    end
    NetLogin.OnLoginFailCallback = function(code)
        if passing[code] or code == nameTaken and asked and added then return tryAgain('busy') end
        if quick then return logInWithoutKey() end
        if code == damagedRole and roles[2] then
            table.remove(roles, 1)
            return login:C2SAccountLogin(roles[1])
        end
        if code == nameTaken and asked and name == Connection.NameOf(account) then
            name = name .. math.random(99999)
            return login:C2SAccountAdd(name, {})
        end
        refused, patient = true, true
        if not greeted then hangUp() end  -- It takes nobody on this phone.
        tell(code == outdated and 'outdated' or 'failed', code)
    end
    NetLogin.OnQuickLoginSucceedCallback = function()
        role, quick = chosen, false
        play()
    end
    -- The key stays: where the server refuses the login, too, it tells the next time whether another device plays by then.
    NetLogin.OnQuickLoginFailCallback = logInWithoutKey
    NetLogin.OnWithoutQuickLoginCallback = logInWithoutKey
    -- Two devices that came back by themselves would throw each other out for ever.
    NetLogin.OnQuickLoginLogOutCallback = function()
        role, quick, playing, refused, patient = nil, false, false, true, true
        tell('replaced')
    end

    KTXController.OnToKenSucceedCallback = takeNextLine
    KTXController.OnToKenFailedCallback = function() tryAgain('unreachable') end
    KTXController.CopyKTX()
    hangUp()
    askForLines()
end

return Connection
