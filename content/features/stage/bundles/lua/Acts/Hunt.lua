-- The landscape of the hunt, which passes by without end.
local function open(area, addButton)
    DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'Window', area.transform)
    local world = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'HuntWorld')
    local map = world:Get('HuntingMapRoll')
    map:StartOrStopRoll(true)
    addButton('act_faster', function() map:ChangeRollSpeed(3, 1) end)
    addButton('act_halt', function() map:ChangeRollSpeed(0, 2) end)
    addButton('act_resume', function() map:StartOrStopRoll(true) end)
    return function() world:Destroy() end
end

return {title = 'act_hunt', Open = open}
