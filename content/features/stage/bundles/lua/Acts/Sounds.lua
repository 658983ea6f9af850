-- Songs that fade into each other, and a cat whose purring is heard from where it walks.
local group, songs = 'Music', {'morning', 'evening'}

local function open(area, addButton)
    local audio = DAvevorizi.AudioMgr.Instance
    local number, song = 0, -1

    local cat = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'PurringCat')
    local picture = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'Walker', area.transform)
    local walk = Engine.Tween.Number(-1, 1, function(place)
        cat.transform.localPosition = Vector3.New(place * 5, 0, 0)
        picture.transform.localPosition = Vector3.New(place * 300, 0, 0)
    end, 6)
    walk.ease, walk.loops, walk.loopKind = Engine.Ease.InOutSine, -1, Engine.LoopKind.BackAndForth
    walk:Play(cat)

    addButton('act_music', function()
        audio:StopSound(song, 2)
        number = number % #songs + 1
        song = audio:PlaySound('Stage_Sounds', songs[number], group, 1, true, 2)
    end)
    addButton('act_meow', function() audio:PlaySound('Stage_Sounds', 'meow', 'SoundEffect') end)
    addButton('act_pause', function() audio:PauseSound(song, 0.5) end)
    addButton('act_resume', function() audio:ResumeSound(song, 0.5) end)
    addButton('act_silence', function() audio:StopAllSound(1) end)

    return function()
        audio:StopSound(song, 1)
        cat:Destroy()
    end
end

return {title = 'act_sounds', Open = open}
