-- A tutorial: the mask lets touches through to one button only, and closes in on the next one.
local function open(area)
    local resources = DAvevorizi.ResourceMgr.Instance
    local root = Engine.SceneObject.Find('UI/UICanvas/UIRoot')
    local buttons = resources:LoadPrefab('UI_Stage', 'GuideButtons', area.transform)
    local order = {'First', 'Second', 'Third'}
    local mask

    local function show(number)
        if mask then mask:Destroy() end
        mask = nil
        local button = buttons:Child(order[number] or '')
        if not button then return end
        local place = root.transform:ToLocal(button.transform.Position)
        if number == 2 then
            mask = resources:LoadPrefab('UI_Stage', 'RectMask', root.transform)
            mask:Get('RectAreaGuideMask'):Play(place.x, place.y, 700, 110, 400, 45, 0.6)
        else
            mask = resources:LoadPrefab('UI_Stage', 'CircleMask', root.transform)
            mask:Get('CircleAreaGuideMask'):Play(place.x, place.y, 800, 110, 0.6)
        end
    end
    for number, name in ipairs(order) do
        local button = buttons:Child(name)
        button:Child('Text'):Get('Label').Text = tostring(number)
        button:Get('GuideUIEventTrigger').onClick = function() show(number + 1) end
    end
    show(1)
    return function()
        if mask then mask:Destroy() end
    end
end

return {title = 'act_guide', Open = open}
