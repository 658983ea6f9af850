-- The sample game: a screen that tells what the host does for it, in the player's language.
require 'Answers'
local StartScreen = require 'StartScreen'

function OnLevelWasLoaded(scene)
end

function OnApplicationPause(paused)
    for _, listener in ipairs(GameManager.pauseListeners) do listener(paused) end
end

function Main()
    -- In the level editor the host opens another scene.
    if DAvevorizi.LuaUtility.GetSetting('first_scene') == '' then StartScreen.Open() end
end
