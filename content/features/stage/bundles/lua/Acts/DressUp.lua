-- A cat that puts on clothes, turns, and is happy about it.
local happy = 1

local function open(area, addButton)
    local load = function(name, parent) return DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', name, parent) end
    local window = load('Window', area.transform)
    local world = load('CatWorld')
    local cat = world:Child('Cat')

    ChangeClothControl.Init()
    local worn = {}
    local function addCloth(key, place, name)
        addButton(key, function()
            worn[place] = not worn[place]
            if worn[place] then
                ChangeClothControl.AddClothes(place, load(name), cat)
            else
                ChangeClothControl.PopClothes(place)
            end
        end)
    end
    addCloth('act_hat', 1, 'Hat')
    addCloth('act_bow', 3, 'Bow')

    -- Also by a finger that is drawn over the cat.
    local roll = window:Add('ChangeClothRoll')
    roll:SetCatObj(cat)
    addButton('act_turn', function()
        roll:LeftPress()
        roll:LeftPressUp()
    end)

    local effects = cat:Get('EffectHelper')
    addButton('act_hearts', function()
        effects:CreateEffect(happy)
        cat:Child('Head/Hearts'):Get('EffectDelay'):PlayEffect()
    end)

    return function()
        effects:DestroyEffect(happy)
        ChangeClothControl.Destroy()
        world:Destroy()
    end
end

return {title = 'act_dress', Open = open}
