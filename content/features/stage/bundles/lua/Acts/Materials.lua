-- Sprites that change by their materials alone.
local function open(area, addButton)
    DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'Window', area.transform)
    local world = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'MaterialWorld')
    local highlight, scarf = world:Child('Cat'):Get('HighlightComponent'), world:Child('Scarf'):Get('BigBlockScarfEffect')
    local glows = false
    addButton('act_glow', function()
        glows = not glows
        if glows then highlight:Play() else highlight:Stop() end
    end)
    addButton('act_shorten', function() scarf:OnReduce() end)
    addButton('act_renew', function() scarf:OnResume() end)
    return function() world:Destroy() end
end

return {title = 'act_materials', Open = open}
