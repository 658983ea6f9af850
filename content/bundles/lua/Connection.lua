-- Brings the player to the game server: a token of the gateway, one of its relay lines, the login, a role.
local Connection = {server = 'game.brasko.example', port = 9000}

local publicCommand = 209
local network, login

local function connect()
    local ip, port = KTXController.GetIpAndPort(nil, nil)
    if ip == '' then return Connection.onFailed('no line is left') end
    network:Init()
    StartRoutine(function()
        WaitFrame()  -- Until then an earlier connection ends, on purpose.
        network.onDisconnectCallback = function() Connection.onFailed('the connection was lost') end
    end)
    login:Connect(ip, port, Connection.server, Connection.port)
end

-- Before a full server players wait. It tells them their place, and the host answers its pings.
local function tellPlace(facts) Connection.onQueued(facts[1]) end
Host2UITool = {
    OpenAnnouncementQueueForm = tellPlace,
    UpdateAnnouncementQueueForm = tellPlace,
    LeaveQueue = function() end,
}
QueueManager.Init()

-- `onQueued` gets the place in the queue, `onPlaying` the role's id, `onFailed` a code of the server or a text.
function Connection.Start(account, password, onQueued, onPlaying, onFailed)
    Connection.onQueued, Connection.onFailed = onQueued, onFailed
    network = DAvevorizi.NetworkMgr.Instance
    login = BKPublic.XB.Login.NetLogin.Instance
    local NetLogin = BKPublic.XB.Login.NetLogin

    network.onServerCallback = function(command)
        if command == publicCommand then XBPublicProtocol.Instance:GS2CPublic(network:GetNetClient()) end
    end
    network.onConnectFailCallback = connect  -- The next line may work.
    network.onDisconnectCallback = nil

    NetLogin.OnConnectedGameServerHandler = function() login:C2SLoginAccount(account, password, 1, '{}') end
    NetLogin.OnGetBriefListCallback = function(roles)
        if roles.Length == 0 then login:C2SAccountAdd(account, {}) else login:C2SAccountLogin(roles[0]) end
    end
    NetLogin.OnLoginSucceedCallback = onPlaying
    NetLogin.OnLoginFailCallback = onFailed

    KTXController.OnToKenSucceedCallback = connect
    KTXController.OnToKenFailedCallback = function() onFailed('the gateway gives no token') end
    KTXController.CopyKTX()
    KTXController.GetToken(1, 1, Connection.port, '')
end

return Connection
