-- The sample game: a screen that tells what the host does for it, in the player's language.
require 'Answers'
local StartScreen = require 'StartScreen'

function OnLevelWasLoaded(scene)
end

function OnApplicationPause(paused)
    for _, listener in ipairs(GameManager.pauseListeners) do listener(paused) end
end

function Main()
    local scene = DAvevorizi.LuaUtility.GetSetting('first_scene')
    if scene == '' then return StartScreen.Open() end
    Engine.World.LoadScene(scene)
    require 'SceneMgr'
end
