-- The kit's controls, to be tried by finger and by gamepad.
local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Controls', 'Controls', canvas.transform)
    screen:Child('Panel/ButtonClose'):Get('Button').onClick:Add(function() screen:Destroy() end)
end

return {title = 'controls_title', Open = open}
