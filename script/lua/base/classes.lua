-- How scripts see host classes. A class is the table that scripts name; its functions lie in it. Variables are
-- pairs of host functions in two tables of their own. What a class lacks is looked for in its base.
local host = ...
local classes = {}

local function refuse(name, key)
    error(name .. " has no variable '" .. tostring(key) .. "' to set", 3)
end

function classes.object(class, name, isEngineObject)
    local getters, setters, base = {}, {}, nil
    local meta = {class = class, getters = getters, setters = setters}
    meta.__gc, meta.__tostring, meta.__eq = host.collect, host.describe, isEngineObject and host.equal or nil

    function meta.__index(object, key)
        local get = getters[key]
        if get then return get(object) end
        return class[key]
    end
    function meta.__newindex(object, key, value)
        local set = setters[key]
        if not set then refuse(name, key) end
        return set(object, value)
    end
    function meta.derive(from)
        base = from.class
        setmetatable(getters, {__index = from.getters})
        setmetatable(setters, {__index = from.setters})
    end

    -- Class variables are reached through the class itself. Scripts may add functions of their own to it.
    setmetatable(class, {
        __index = function(_, key)
            local get = getters[key]
            if get then return get(class) end
            return base and base[key]
        end,
        __newindex = function(_, key, value)
            local set = setters[key]
            if set then return set(class, value) end
            if getters[key] then refuse(name, key) end
            rawset(class, key, value)
        end,
    })
    return meta
end

-- The same number of an enum is always the same userdata, so that scripts can compare and use it as a key.
function classes.enum(class, name)
    local names, methods, classMethods = {}, {ToInt = host.number}, {}
    return {
        class = setmetatable(class, {__index = classMethods, __newindex = function(_, key) refuse(name, key) end}),
        classMethods = classMethods, names = names, known = setmetatable({}, {__mode = 'v'}),
        __gc = host.collect,
        __index = function(_, key) return methods[key] end,
        __tostring = function(value) return names[host.number(value)] or tostring(host.number(value)) end,
    }
end

return classes
