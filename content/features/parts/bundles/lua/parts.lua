-- Shows each part of which dialogs are made, for those who design them.
local function open(canvas)
    local sample = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Parts', 'Parts', canvas.transform)
    for _, name in ipairs {'ButtonClose', 'ButtonBack', 'Ok', 'Cancel'} do
        sample:Child('Panel/' .. name):Get('Button').onClick:Add(function() sample:Destroy() end)
    end
end

return {title = 'parts_title', Open = open}
