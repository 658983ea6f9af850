-- Stands in for the game's match: shows the board, the goals and the steps of the level that the editor saved.
local Match = {}
local folders = {'Level', 'LevelActivity', 'LevelDebug', 'LevelTemplate'}  -- By the level's type.
local limits = {'步数', '时间'}
local sides = {'Top', 'Bottom', 'Right', 'Left'}
local cellSize = 96
local screen, pictures

-- Files of older levels lack some lists.
local function each(list) return ipairs(list or {}) end

-- Levels come from many hands. Their files are scripts, which here find nothing that they could call.
local function loadLevel()
    local setting = DAvevorizi.LuaUtility.GetSetting
    local name, branch = 'level_' .. setting('level_id'), setting('level_branch_type')
    if branch ~= '' then name = name .. '_' .. branch end
    local module = 'Config.Match.' .. folders[tonumber(setting('level_type'))] .. '.' .. name
    local file = package.loaders[2](module)  -- Anew each time, for it may have been saved again.
    if type(file) ~= 'function' then error(file) end
    return setfenv(file, {})()
end

-- Some names go on with properties: "tex_block_stone_lv_2".
local function findPicture(name, properties, more)
    if pictures[name] == nil then
        pictures[name] = DAvevorizi.ResourceMgr.Instance:LoadSprite('Editor/LevelEditor/Sprite', name) or false
    end
    if pictures[name] or more == 0 then return pictures[name] end
    for key, value in pairs(properties) do
        local picture = findPicture(name .. '_' .. key .. '_' .. value, properties, more - 1)
            or findPicture(name .. '_' .. value, properties, 0)
        if picture then return picture end
    end
end

local function add(template, parent)
    local object = screen:Child(template):Clone(screen:Child(parent))
    object:SetActive(true)
    return object
end

-- Over the cells from the first to the last one.
local function place(object, first, last)
    local frame = object:Get('LayoutRect')
    frame.Size = Vector2.New(last.x - first.x + 1, last.y - first.y + 1) * cellSize
    frame.Position = Vector2.New(first.x + last.x + 1, first.y + last.y + 1) * (cellSize / 2)
end

-- What has no picture shows its name.
local function draw(name, properties, first, last)
    if not first then return end
    local part = add('Part', 'Board/Cells')
    place(part, first, last)
    local picture, image = findPicture(name, properties, 2), part:Child('Picture')
    image:SetActive(picture and true or false)
    if picture then image:Get('Image').Sprite = picture end
    part:Child('Name'):Get('Label').Text = picture and '' or name:gsub('^tex_', '')
    return image
end

local function drawCell(cell, chips)
    place(add('Cell', 'Board/Cells'), cell.c, cell.c)
    local function drawAll(kind, parts)
        for _, part in each(parts) do draw(kind .. part.type:match('^[^#]+'), part.ps or {}, cell.c, cell.c) end
    end
    if cell.tex and cell.tex ~= '' then
        local arrow = 'tex_terrain_' .. cell.type .. '_' .. (sides[cell.dir] or '')
        draw(findPicture(cell.tex, {}, 0) and cell.tex or arrow, {}, cell.c, cell.c)
    end
    if not cell.p then return end
    drawAll('tex_surface_', cell.p.lowers)
    local chip = chips[cell.p.chip]
    if chip and chip.type ~= 'Empty' then
        drawAll('tex_chip_', {chip})
        drawAll('tex_buff_', chip.attachs)
        drawAll('tex_container_', chip.containers)
    end
    drawAll('tex_block_', cell.p.uppers)
end

local function drawBoard(level)
    local board = screen:Child('Board/Cells')
    local size = Vector2.New(level.w, level.h) * cellSize
    local scale = math.min(1, 780 / size.x, 840 / size.y)
    board:Get('LayoutRect').Size = size
    board.transform.localScale = Vector3.New(scale, scale, 1)

    local chips = {}
    for _, chip in each(level.chips) do chips[chip.id] = chip.config end
    for _, kind in ipairs {'gts', 'rts', 'wts'} do
        for _, cell in each(level[kind]) do drawCell(cell, chips) end
    end
    for _, block in each(level.bigBlocks) do
        draw('tex_big_block_' .. block.type:match('^[^#]+'), block.ps or {}, block.coords[1], block.coords[#block.coords])
    end
    for _, cover in each(level.covers) do
        for _, cell in each(cover.coords) do draw('tex_cover_' .. cover.type, {}, cell, cell) end
    end
    for _, separator in each(level.separators) do
        local image = draw('tex_separator_' .. separator.type, {}, separator.adjoinCoord[1], separator.adjoinCoord[2])
        image:Get('Image'):SetNativeSize()
        image.transform.LocalAngles = Vector3.New(0, 0, separator.rotation)
    end
    local kinds, bosses = {}, level.bossInfoConfig or {}
    for _, boss in each(bosses.bossLib) do kinds[boss.id] = boss.type end
    for _, boss in each(bosses.bossList) do
        draw('tex_boss_' .. (kinds[boss.libId] or ''), {}, boss.coords[1], boss.coords[#boss.coords])
    end
end

function Match.Open()
    screen, pictures = Engine.SceneObject.Find('UI/Match'), {}
    screen:Child('Back'):Get('Button').onClick:Add(function() SceneMgr.ChangeScene('LevelEditor') end)
    local saved, level = pcall(loadLevel)
    if not saved then
        print(level)
        screen:Child('Title'):Get('Label').Text = '读不到关卡的文件，请先保存'
        return
    end
    screen:Child('Title'):Get('Label').Text = '关卡 ' .. level.id .. (level.bt == '' and '' or '_' .. level.bt)
    screen:Child('Steps'):Get('Label').Text = (limits[level.limit] or '') .. ' ' .. level.limitCount
    for _, target in each(level.targets) do
        local goal = add('Goal', 'Goals')
        local picture = findPicture(target.resource or '', {}, 0)
        if picture then goal:Child('Picture'):Get('Image').Sprite = picture end
        goal:Child('Count'):Get('Label').Text = (target.display_name or '') .. ' × ' .. target.count
    end
    drawBoard(level)
end

return Match
