-- Shows what scripts present the game with. Each act is a file in Acts, named here: it returns its title and plays
-- when it is opened.
local acts = {
    'Sounds',
    'Timeline',
    'DressUp',
    'Hunt',
    'Night',
    'Materials',
    'Lights',
    'Guide',
    'Film',
}

local Stage = {title = 'stage_title'}

local function load(name, parent)
    return DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', name, parent.transform)
end

-- A button with the text of that key.
local function addButton(parent, key, onClick)
    local button = load('ActButton', parent)
    button:Child('Text'):Get('Label').Text = DAvevorizi.LanguageMgr.GetValue(key)
    button:Get('Button').onClick:Add(onClick)
    return button
end

function Stage.Open(canvas)
    local screen = load('Stage', canvas)
    local area, finish

    -- An act plays in its area, which goes with it, and adds its own buttons below. What it left elsewhere the
    -- function takes away that it returns.
    local function close()
        if finish then finish() end
        if area then area:Destroy() end
        area, finish = nil, nil
    end
    local function open(act)
        close()
        area = load('Area', screen)
        local buttons = area:Child('Buttons')
        finish = act.Open(area:Child('Play'), function(key, onClick) return addButton(buttons, key, onClick) end)
    end

    for _, name in ipairs(acts) do
        local act = require('Acts.' .. name)
        addButton(screen:Child('Acts'), act.title, function() open(act) end)
    end
    screen:Child('ButtonClose'):Get('Button').onClick:Add(function()
        close()
        screen:Destroy()
    end)
end

return Stage
