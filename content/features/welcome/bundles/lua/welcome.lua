-- The kit's own dialogs, which take a player from the first welcome into the game.
return {title = 'welcome_title', Open = function() BKPublic.DaDed.QLAccountSystem.OpenWelcomDialog() end}
