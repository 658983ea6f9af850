-- What the host asks the game while it serves it.
GameManager = {}
function GameManager.GetGate() return 'r41' end
function GameManager.GetServer() return {bsid = 1} end
function GameManager.GetScriptVersion() return '1' end
function GameManager.IsOverseas() return DAvevorizi.LanguageMgr.CurrentLanguage ~= 'zh-CN' end
function GameManager.IsOutTest() return false end

-- The connection keeps these up to date. Listeners get each state that it comes to, 'playing' for example.
LoginManager = {online = false, listeners = {}}
function LoginManager.IsOnlineLogin() return LoginManager.online end
function LoginManager.IsTestServer() return true end  -- Nobody plays here for real.
function LoginManager.IsOfflineLogin() return false end
function LoginManager.isConnected()
    local connection = KQInterface.Instance:GetNetObj()
    return connection ~= nil and connection:IsConnected()
end

ArchiveManager = {playerId = 0}
function ArchiveManager.GetPlayerID() return ArchiveManager.playerId end

-- Called after the player chose another language.
LanguageMonitor = {listeners = {}}
function LanguageMonitor.Trigger()
    for _, listener in ipairs(LanguageMonitor.listeners) do listener() end
end

-- Each feature adds the functions that the host wants of it.
LuaFunctions = {}
