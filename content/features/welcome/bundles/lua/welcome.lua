-- The kit's own dialogs, which take a player from the first welcome into the game.
local System = BKPublic.DaDed.QLAccountSystem

-- Who opens them here plays already, and may change their mind. Then `goOn` runs, if there is one.
local function openWithWayBack(goOn)
    System.OpenWelcomDialog()
    local dialogs = 'QuillonAccount/Dialogs/DialogLoginChoice'
    local welcome = Engine.SceneObject.Find(dialogs .. 'CN') or Engine.SceneObject.Find(dialogs .. 'Oversea')
    local back = DAvevorizi.ResourceMgr.Instance:LoadPrefab('UI_Welcome', 'Back', welcome.transform)
    back:Get('Button').onClick:Add(function()
        System.CloseAllDialog()
        if goOn then goOn() end
    end)
end

return {title = 'welcome_title', Open = function() openWithWayBack() end, OpenWithWayBack = openWithWayBack}
