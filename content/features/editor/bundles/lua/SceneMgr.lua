-- Leads from the level editor into a level and back.
SceneMgr = {}

function SceneMgr.ChangeScene(name)
    StartRoutine(function()
        WaitFor(Engine.World.LoadScene(name))
        if name == 'Match' then require('Match').Open() end
    end)
end

return SceneMgr
