-- Light that runs over a sign and from paw to paw, and pictures that are painted and dissolved.
local function open(area, addButton)
    local resources = DAvevorizi.ResourceMgr.Instance
    local lights = resources:LoadPrefab('UI_Stage', 'Lights', area.transform)
    lights:Child('Sign/Text'):Get('Label').Text = DAvevorizi.LanguageMgr.GetValue('stage_title')
    local sign = lights:Child('Sign'):Get('AmbilightHelper')
    local blocked = false
    addButton('act_light', function()
        blocked = not blocked
        sign:BlockLight(blocked)
    end)
    addButton('act_paint', function() lights:Child('Painting'):Get('HuaPaint'):DoPaint('_Progress', 3) end)
    addButton('act_dissolve', function()
        local cat = lights:Child('Cat')
        if cat:Get('ColorShader') then return end  -- It is at it.
        cat:Add('ColorShader'):StartPaintting(resources:LoadMaterial('UI_Stage', 'Mosaic'), cat:Get('Image').Material)
    end)
end

return {title = 'act_lights', Open = open}
