-- What becomes of a camera's picture: a shadow, a dark night with a spot that follows the cat, and everything in grey.
local function open(area, addButton)
    local sceneCamera = Engine.Camera.Main()
    sceneCamera.Enabled = false  -- The effects go by the main camera, which is the act's meanwhile.
    DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'Window', area.transform)
    local world = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'NightWorld')
    local grey, night = world:Child('Camera'):Get('GreyScreen'), world:Child('Camera'):Get('DarkNight')
    local cat = world:Child('Cat').transform
    grey:SetGreyAmount(0)
    night:SetCharacterTrans(cat)

    local walk = Engine.Tween.Number(-2, 2, function(x) cat.localPosition = Vector3.New(x, -0.3, 0) end, 4)
    walk.loops = -1
    walk.loopKind = Engine.LoopKind.BackAndForth
    walk:Play(world)

    addButton('act_spot', function() night.Enabled = not night.Enabled end)
    addButton('act_grey', function() grey:SetGreyAmount(1 - grey.greyScaleAmount) end)
    return function()
        grey:SetGreyAmount(0)
        world:Destroy()
        sceneCamera.Enabled = true
    end
end

return {title = 'act_night', Open = open}
