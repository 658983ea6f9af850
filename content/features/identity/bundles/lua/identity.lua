-- Who plays, and on which phones. Each part is a script of its own: its title, what it does when its button is pressed
-- and, before the first login, its Start if it has one.
local parts = {require 'Identity.RealName', require 'Identity.Certificates'}

local function start()
    for _, part in ipairs(parts) do
        if part.Start then part.Start() end
    end
end

local function open(canvas)
    local screen = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Identity', 'Identity', canvas.transform)
    screen:Child('Panel/ButtonClose'):Get('Button').onClick:Add(function() screen:Destroy() end)
    for _, part in ipairs(parts) do
        screen:Child('Panel/' .. part.name):Get('Button').onClick:Add(part.Open)
    end
end

return {title = 'identity_title', Open = open, Start = start}
