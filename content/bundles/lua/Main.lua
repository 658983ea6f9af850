function OnLevelWasLoaded(scene)
end

function OnApplicationPause(paused)
end

function Main()
end
