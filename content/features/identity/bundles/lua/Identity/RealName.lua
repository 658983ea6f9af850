-- The player's name, and the hours in which children may play.
local function start() end
local function open() end

return {name = 'RealName', Open = open, Start = start}
