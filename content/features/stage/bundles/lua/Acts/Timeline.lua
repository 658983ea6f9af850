-- A short scene that plays by itself and tells what happens in it.
local function open(area, addButton)
    local load = function(name, parent) return DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', name, parent) end
    load('Window', area.transform)
    local world = load('CatWorld')
    local caption = load('Caption', area.transform):Get('Label')

    TimeLineControl.InitTimeLine()
    TimeLineControl.ChangeTimelineAsset('UI_Stage', 'Greeting')
    TimeLineControl.CreateObject('Cat', world:Child('Cat'))
    TimeLineControl.OnBehaviourPlayCallBack = function(clip) caption.Text = DAvevorizi.LanguageMgr.GetValue(clip.name) end
    TimeLineControl.OnBehaviourPauseCallBack = function() caption.Text = '' end
    addButton('act_play', TimeLineControl.OnPlay)
    addButton('act_pause', TimeLineControl.OnPause)

    return function()
        TimeLineControl.OnBehaviourPlayCallBack = nil
        TimeLineControl.OnBehaviourPauseCallBack = nil
        TimeLineControl.DestroyTimeLine()
        world:Destroy()
    end
end

return {title = 'act_timeline', Open = open}
