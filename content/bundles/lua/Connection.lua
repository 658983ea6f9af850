-- Brings the player into the game, and back into it after a loss: a token of the gateway, one of its relay lines, the
-- login, a role. `stayInGame` tells the whole way. The host's callbacks, at the end of this file, bring it events.
local Connection = {server = 'game.brasko.example', port = 9000}

local network, NetLogin = DAvevorizi.NetworkMgr.Instance, BKPublic.XB.Login.NetLogin
local login = NetLogin.Instance
local publicCommand = 209
local nameTaken, outdated, damagedRole = 4, 9, 28
-- Refusals that end by themselves: full, busy, out of order, restarting, moving, in maintenance, a role in the making, an
-- old token.
local passing = {}
for _, code in ipairs {3, 19, 20, 22, 25, 26, 27, 29, 100} do passing[code] = true end
local longestPause, longestSilence, shortestStay = 30, 10, 3
local shortestLogin, longestLogin = 60, 1800  -- So long a login is waited for.
local mostWishes = 6  -- For a name that is taken; with the pauses between them that's half a minute.
local mostKeyTries = 3  -- On lines that break meanwhile.

local way  -- The coroutine that leads a player into the game and stays there with him.
local events = {}  -- What it hasn't looked at yet.

local function now() return Engine.Time.unscaledSinceStart end

local function goOn()
    if way and coroutine.status(way) == 'suspended' then assert(coroutine.resume(way)) end
end
LateUpdateBeat:Add(goOn)  -- It looks at the clock once it knows all messages of the frame.

-- The way goes on at once: the server's next message may be about the role that just came into the game.
local function hear(event, fact)
    table.insert(events, {name = event, fact = fact})
    goOn()
end
local function on(event) return function(fact) hear(event, fact) end end

-- What happens meanwhile is forgotten. Returns how long to rest the next time: a server that is down isn't asked all the
-- time.
local function rest(seconds)
    local begin = now()
    repeat
        coroutine.yield()
        events = {}
    until now() - begin > seconds
    return math.min(math.max(2 * seconds, 1), longestPause)
end

-- The first event of these names; others are forgotten. If none comes in time, the line counts as lost.
local function await(seconds, ...)
    local awaited = {}
    for _, name in ipairs {...} do awaited[name] = true end
    local deadline = now() + seconds
    while true do
        local event = table.remove(events, 1)
        if not event then
            if now() > deadline then return 'lost', 'silence' end
            coroutine.yield()
        elseif awaited[event.name] then
            return event.name, event.fact
        end
    end
end

-- The line's end is told in this frame, and nobody need hear of it.
local function hangUp()
    network:DestroyNetClient()
    rest(0)
end

-- Tries one line after the other until a server greets. One that has nothing to say is none, nor is a relay that leads
-- nowhere. Until the gateway has answered, the account dialogs keep the line of before.
local function findLine(pause)
    local patience = math.min(pause, 4)
    local wish = BKPublic.KTX.KtxParam.New()
    wish.proid, wish.bsid, wish.port = 1, 1, Connection.port
    wish.timeout = 5000 * patience  -- Of two gateways one may be silent; the only one may be slow.
    KTXController.GetToken(wish)
    if await(math.huge, 'lines', 'no lines') == 'no lines' then return 'unreachable' end
    local event, fact
    repeat
        hangUp()
        local ip, port = KTXController.GetIpAndPort(nil, nil)
        if ip == '' then return 'unreachable' end
        network:Init()
        login:Connect(ip, port, Connection.server, Connection.port)
        event, fact = await(longestSilence * patience, 'greeted', 'busy', 'refused', 'lost')
    until event ~= 'lost'
    if event ~= 'greeted' then hangUp() end
    return event, fact
end

-- The server's answer to a step of the login, or whatever else ends that step; some servers let a new role in at once. The
-- queue takes as long as it takes, and so does a player who types the code for a certificate.
local function answer(player, longest, ...)
    local seconds = longest
    while true do
        local event, fact = await(seconds, 'greeted', 'log in', 'entered', 'busy', 'refused', 'replaced', 'lost',
            'queued', 'proving', 'connecting', ...)
        if event ~= 'queued' and event ~= 'proving' and event ~= 'connecting' then return event, fact end
        player.tell(event, fact)
        seconds = event == 'connecting' and longest or math.huge
    end
end

-- The key of the last login spares the player another. It stays where the server doesn't take it: if the login is refused,
-- too, the next try tells whether another device plays by then.
local function logInByKey(player, pause)
    login:C2SLoginQuick(player.role)
    local event, fact = answer(player, longestSilence * math.min(pause, 4), 'key', 'roles')
    -- A server that knows no quick login is silent, or hangs up each time.
    if event == 'lost' then player.keyTries = fact == 'silence' and 0 or player.keyTries - 1 end
    if event == 'refused' or event == 'roles' then return 'log in' end
    return event, fact
end

-- A taken name is the new role's own as a rule: an earlier line asked for it, and it's still in the making.
local function addRole(player)
    login:C2SAccountAdd(player.name, {})
    local event, fact = answer(player, player.patience, 'roles')
    if event ~= 'refused' or fact ~= nameTaken then return event, fact end
    player.wishes = player.wishes + 1
    if player.wishes < mostWishes then return 'busy' end
    player.name, player.wishes = Connection.NameOf(player.account) .. math.random(99999), 0
    return addRole(player)
end

-- The first role that a player got is his game, in whatever order the server tells them.
local function logIn(player)
    login:C2SLoginAccount(player.account, player.password, 1, CertManager.GetExtraCertData())
    local event, fact = answer(player, player.patience, 'roles')
    if event == 'roles' and not fact[1] then event, fact = addRole(player) end
    if event ~= 'roles' then return event, fact end
    event = 'busy'  -- The list may lack a new role for a while.
    for _, role in ipairs(fact) do
        login:C2SAccountLogin(role)
        event, fact = answer(player, player.patience)
        if event ~= 'refused' or fact ~= damagedRole then break end
    end
    return event, fact
end

-- Until the line ends or the server sends the player away.
local function play(player, event, fact)
    if event == 'entered' then player.role = fact end
    player.tell('playing', player.role)
    repeat
        player.keyTries = event == 'key' and mostKeyTries or 0
        event, fact = await(math.huge, 'key', 'busy', 'refused', 'replaced', 'lost')
    until event ~= 'key'
    return event, fact
end

-- Returns once only the player can go on, and why.
local function stayInGame(player)
    local pause = 1
    while true do
        player.tell('connecting')
        local event, fact = findLine(pause)
        if event == 'greeted' and player.keyTries > 0 then event, fact = logInByKey(player, pause) end
        while event == 'greeted' or event == 'log in' do event, fact = logIn(player) end
        -- A login may have got lost. But after an outage each takes long, and one that is given up begins anew, behind all
        -- others, while the server may still work on the first.
        if fact == 'silence' then player.patience, pause = math.min(3 * player.patience, longestLogin), 1 end
        if event == 'entered' or event == 'key' then
            local begin = now()
            event, fact = play(player, event, fact)
            player.patience = shortestLogin
            if now() - begin > shortestStay then pause = 1 end  -- Some servers let everybody in and then break down.
        end
        if event == 'refused' or event == 'replaced' then return event, fact end
        if event == 'unreachable' then player.patience = shortestLogin end  -- Nobody waits there any more.
        if event ~= 'busy' then network:DestroyNetClient() end
        player.tell(Engine.Application.Network == Engine.Reachability.None and 'offline' or event, pause)
        pause = rest(pause)
    end
end

-- For the account dialogs, in which the player may choose another account. When the line breaks, they need the next one at
-- once. A server that refuses the phone itself isn't asked again.
local function keepLine()
    local pause, event = 0, 'greeted'
    while event ~= 'refused' do
        local begin = now()
        if event == 'greeted' then await(math.huge, 'lost') end
        pause = rest(now() - begin > shortestStay and 0 or pause)
        event = findLine(pause)
    end
end

KTXController.OnToKenSucceedCallback, KTXController.OnToKenFailedCallback = on 'lines', on 'no lines'
network.onDisconnectCallback, network.onConnectFailCallback = on 'lost', on 'lost'
network.onServerCallback = function(command)
    if command == publicCommand then XBPublicProtocol.Instance:GS2CPublic(network:GetNetClient()) end
end
NetLogin.OnConnectedGameServerHandler = on 'greeted'
NetLogin.OnGetBriefListCallback = function(list)
    local roles = {}
    for i = 1, list.Length do roles[i] = list[i - 1] end
    table.sort(roles)
    hear('roles', roles)
end
NetLogin.OnLoginSucceedCallback = on 'entered'
NetLogin.OnLoginFailCallback = function(code) hear(passing[code] and 'busy' or 'refused', code) end
NetLogin.OnQuickLoginSucceedCallback = on 'key'
NetLogin.OnQuickLoginFailCallback, NetLogin.OnWithoutQuickLoginCallback = on 'log in', on 'log in'
NetLogin.OnQuickLoginLogOutCallback = on 'replaced'
-- An account may open only on phones that have a certificate for it. The host asks the player for a code.
CertManager.SetCertInform(function()
    hear('connecting')
    hear('log in')
end, on 'proving')
local function tellPlace(facts) hear('queued', facts[1]) end
Host2UITool = {
    OpenAnnouncementQueueForm = tellPlace, UpdateAnnouncementQueueForm = tellPlace, LeaveQueue = on 'connecting',
}
QueueManager.Init()

-- What other players see. Accounts that were made one after the other begin alike. Names have only letters and digits.
function Connection.NameOf(account) return 'Cat ' .. account:match('[^@]*'):gsub('%W', string.byte):sub(-9) end

-- `onChange` gets a word for what happens, and a fact: "connecting", "queued" with the place, "playing" with the
-- role's id, "failed" with the server's code, and "lost", "busy", "unreachable" and "offline" with the seconds until the
-- next attempt. While it is "proving", the player types a code. After "replaced" another device plays with the account,
-- and only the player can change that: two that came back by themselves would throw each other out for ever. An "outdated"
-- game must be started anew. A player who is in the game already leaves it.
function Connection.Start(account, password, onChange)
    local player = {
        account = account, password = password, name = Connection.NameOf(account), wishes = 0,
        patience = shortestLogin, keyTries = 0,
        tell = WrapRoutine(onChange),  -- An error of a screen ends no way into the game.
    }
    KTXController.CopyKTX()
    network:DestroyNetClient()
    way = coroutine.create(function()
        local event, fact = stayInGame(player)
        player.tell(event == 'replaced' and event or fact == outdated and 'outdated' or 'failed', fact)
        keepLine()
    end)
    goOn()
end

return Connection
