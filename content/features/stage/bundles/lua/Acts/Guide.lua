-- A tutorial: the mask lets touches through to one button only, and closes in on the next one.
local function open(area)
    local resources = DAvevorizi.ResourceMgr.Instance
    local root = Engine.SceneObject.Find('UI/UICanvas/UIRoot')
    local buttons = resources:LoadPrefab('UI_Stage', 'GuideButtons', area.transform)
    local order = {'First', 'Second', 'Third'}
    local button, place, mask, aim

    -- The button moves when the screen changes its shape, and the hole has to go with it.
    local function follow()
        if not mask then return end
        local now = root.transform:ToLocal(button.transform.Position)
        if now == place then return end
        place = now
        aim(now.x, now.y)
    end
    local function show(number)
        if mask then mask:Destroy() end
        button, place, mask = buttons:Child(order[number] or ''), nil, nil
        if not button then return end
        if number == 2 then
            mask = resources:LoadPrefab('UI_Stage', 'RectMask', root.transform)
            aim = function(x, y) mask:Get('RectAreaGuideMask'):Play(x, y, 700, 110, 400, 45, 0.6) end
        else
            mask = resources:LoadPrefab('UI_Stage', 'CircleMask', root.transform)
            aim = function(x, y) mask:Get('CircleAreaGuideMask'):Play(x, y, 800, 110, 0.6) end
        end
        follow()
    end
    for number, name in ipairs(order) do
        local child = buttons:Child(name)
        child:Child('Text'):Get('Label').Text = tostring(number)
        child:Get('GuideUIEventTrigger').onClick = function() show(number + 1) end
    end
    show(1)
    UpdateBeat:Add(follow)
    return function()
        UpdateBeat:Remove(follow)
        if mask then mask:Destroy() end
    end
end

return {title = 'act_guide', Open = open}
