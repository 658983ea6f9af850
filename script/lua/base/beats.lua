-- The three moments of a frame at which scripts run: `UpdateBeat:Add(f)` or `UpdateBeat:Add(f, owner)`, which
-- calls f(owner, ...). A change made by a handler counts from the next beat on.
local host = ...
local trace = host.trace

local function beat()
    local self, handlers = {}, {}

    local function copy(without, owner)
        local rest = {}
        for _, handler in ipairs(handlers) do
            if handler.f ~= without or handler.owner ~= owner then rest[#rest + 1] = handler end
        end
        return rest
    end

    function self:Add(f, owner)
        assert(type(f) == 'function', 'a beat takes functions')
        handlers = copy()
        handlers[#handlers + 1] = {f = f, owner = owner}
    end
    function self:Remove(f, owner) handlers = copy(f, owner) end

    -- The host calls this. An error ends only its own handler.
    function self:Run(...)
        for _, handler in ipairs(handlers) do
            local fine, message
            if handler.owner ~= nil then
                fine, message = xpcall(handler.f, trace, handler.owner, ...)
            else
                fine, message = xpcall(handler.f, trace, ...)
            end
            if not fine then host.report(message) end
        end
    end
    return self
end

UpdateBeat, LateUpdateBeat, FixedUpdateBeat = beat(), beat(), beat()
