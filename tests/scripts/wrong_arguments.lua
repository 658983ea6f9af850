-- Calls every function and sets every variable that scripts can reach, with every kind of argument. All may fail, but
-- only as errors of this script.
local skipped = {Quit = true, QuitGame = true}  -- They end the scripts, as they should.

-- More tries and other seeds are for a longer search.
math.randomseed(tonumber(os.getenv 'SEED' or 1))
local tries = tonumber(os.getenv 'TRIES' or 8)

local gone = Engine.SceneObject.Create('gone')
local goneButton = gone:Add('Button')
gone:DestroyNow()
local function made(class, ...)
    local fine, object = pcall(class.New, ...)
    return fine and object or nil
end
local function list(...) return {...}, select('#', ...) end
local function arguments()
    local object = Engine.SceneObject.Create('object')
    return list(
        false, true, 0, -1, 2.5, 1e300, 0 / 0, -2147483649, 5LL, '', 'text', '\0\255', '{"a": 1}', {}, {1, 'a', {}},
        {a = 1}, print, function() error 'no' end, coroutine.create(print), io.stdout, newproxy(true), out,
        Vector2.New(1, 2), Vector3.New(0 / 0, 1, 1e30), Color.New(), Quaternion.New(0, 0, 0, 0), Vector3,
        gone, goneButton, object, object.transform, object:Add('Label'), object:Add('Slider'), object:Add('Canvas'),
        Engine.Key.IntToEnum(-5), Engine.Rect.New(), Engine.Action(print), Engine.Action(nil), Engine.SceneObject,
        BKPublic.PubCore.Instance, made(BKPublic.KTX.KtxParam), Engine.Sequence.New(),
        Engine.Tween.Number(0, 1, print, 1), Engine.Texture.New(2, 2), Engine.Sprite.Of(Engine.Texture.New(2, 2)),
        Engine.WebRequest.Get('http://localhost:1/'), object:Add('Button').onClick, nil)
end

local classes, seen = {}, {}
local function collect(module, path)
    if seen[module] then return end
    seen[module] = true
    for name, value in pairs(module) do
        if type(value) == 'table' and type(name) == 'string' and value ~= _G then
            if pcall(Test.Members, value, true) then classes[#classes + 1] = {path = path .. name, class = value} end
            collect(value, path .. name .. '.')
        end
    end
end
for _, module in ipairs {'Engine', 'BKPublic', 'DAvevorizi'} do collect(_G[module], module .. '.') end
for name, value in pairs(_G) do
    if type(value) == 'table' and pcall(Test.Members, value, true) then
        classes[#classes + 1] = {path = name, class = value}
    end
end
assert(#classes > 150, #classes)
local enums = {}  -- Numbers that name no choice.
for _, known in ipairs(classes) do
    local fine, make = pcall(function() return known.class.IntToEnum end)
    for _, number in ipairs(fine and make and {math.random(-5, 1000), 2e9} or {}) do enums[#enums + 1] = make(number) end
end
table.sort(classes, function(a, b) return a.path < b.path end)

local calls, errors = 0, 0
local instances = {}  -- By class, as they come along.
local function note(fine, ...)
    calls = calls + 1
    if not fine then
        errors = errors + 1
        assert(type((...)) == 'string', 'an error without a text')
        return ...
    end
    for i = 1, select('#', ...) do
        local result = select(i, ...)
        if type(result) == 'userdata' then instances[tostring(result) or 'gone'] = result end
    end
    return ''
end
-- Gives what went wrong.
local function try(f, ...) return note(pcall(f, ...)) end
local function members(class, variables)
    local list, names = Test.Members(class, variables), {}
    for i = 1, list.Length do names[i] = list[i - 1] end
    return names
end
local function set(object, name, value) object[name] = value end
local function get(object, name) return object[name] end

for _, known in ipairs(classes) do
    local values, count = arguments()
    for i, value in ipairs(enums) do values[count + i] = value end
    count = count + #enums
    local class, object = known.class, Engine.SceneObject.Create('self')
    -- Most functions want texts, numbers and callbacks, or they refuse the call at once.
    local common = {'text', '3', '', 1, 0, -7, 2.5, true, print, {}, {'a', 'b'}, {a = 'b'}}
    local function any()
        if math.random(2) == 1 then return common[math.random(#common)] end
        return values[math.random(count)]
    end
    for i = 1, count do
        if type(values[i]) == 'userdata' then instances[tostring(values[i]) or 'gone'] = values[i] end
    end
    try(object.Add, object, known.path:match '[^.]+$')
    try(get, class, 'Instance')
    try(get, class, 'New')
    try(made, class)

    local selves = {class, goneButton, object, instances[known.path]}
    for _, variable in ipairs(members(class, true)) do
        for _, self in ipairs(selves) do
            try(get, self, variable)
            for i = 1, count do try(set, self, variable, values[i]) end
        end
    end
    for _, name in ipairs(members(class, false)) do
        local f = not skipped[name] and class[name]
        for _, value in ipairs(f and enums or {}) do try(f, value) end
        for _, self in ipairs(f and {any, unpack(selves)} or {}) do  -- The class's own functions take no self.
            for more = -1, 10 do
                for _ = 1, tries do
                    local given = {self ~= any and self or any()}
                    for i = 2, 1 + more do given[i] = any() end
                    local message = try(f, unpack(given, 1, 1 + more))
                    if message:find 'no overload for method takes' then break end
                end
            end
        end
    end
    collectgarbage()
    WaitFrame()
end

-- What the runtime calls by itself, called by hand.
local values, count = arguments()
for i = 1, count do
    local meta = values[i] ~= io.stdout and type(values[i]) == 'userdata' and debug.getmetatable(values[i]) or {}
    for name, f in pairs(meta) do
        local callable = type(f) == 'function' and (name:find '^__' or name == 'Add' or name == 'Remove')
        for k = 1, callable and count or 0 do
            try(f, values[k], 'Name', values[i])
            try(f, values[i], values[k])
        end
    end
end
collectgarbage()
assert(errors > 1000 and calls - errors > 1000, calls .. ' calls, ' .. errors .. ' errors')
