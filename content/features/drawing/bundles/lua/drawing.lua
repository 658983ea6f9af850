-- The same cat in three materials. The slider changes what its shader reads.
local Drawing = {title = 'drawing_title'}

function Drawing.Open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Drawing', 'DrawingScreen', canvas.transform)
    local grey = screen:Child('Grey'):Get('Image').Material
    screen:Child('Amount'):Get('Slider').onValueChanged:Add(function(amount) grey:SetFloat('_Amount', amount) end)
    screen:Child('Close'):Get('Button').onClick:Add(function() screen:Destroy() end)
end

return Drawing
