-- The opening film, over everything. Two taps end it.
local function open(area, addButton)
    addButton('act_play', function()
        local canvas = Engine.SceneObject.Find('Root/LoginCanvas')
        local panel = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Stage', 'OpeningFilm', canvas.transform)
        panel:Get('PlayVideo').onFadeOutFinish = function() panel:Destroy() end
    end)
end

return {title = 'act_film', Open = open}
