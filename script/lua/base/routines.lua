-- Long work of scripts that pauses: StartRoutine(function() WaitSeconds(1) ... end).
local host = ...
local yield, running, resume = coroutine.yield, coroutine.running, coroutine.resume
local frame, seconds, fixedStep, endOfFrame, realSeconds = 0, 1, 2, 3, 4  -- What the host is told about a pause.

-- The runtime itself lets coroutines resume each other until the machine's stack is full, which ends the host.
local depth, most = 0, 10000
local function leave(...)
    depth = depth - 1
    return ...
end
function coroutine.resume(work, ...)
    if type(work) ~= 'thread' then return resume(work) end
    if depth == most then return false, 'stack overflow: coroutines resume each other without end' end
    depth = depth + 1
    return leave(resume(work, ...))
end
local function results(fine, ...)
    if not fine then error((...), 0) end
    return ...
end
function coroutine.wrap(f)
    local work = coroutine.create(f)
    return function(...) return results(coroutine.resume(work, ...)) end
end

-- Runs the function, or a routine of the host, up to its first pause before it returns. What it returns can be
-- stopped and waited for.
function StartRoutine(work, ...)
    if type(work) == 'userdata' then return host.startHost(work) end
    return host.startScript(coroutine.create(work), ...)
end
function StopRoutine(routine) routine:Stop() end

-- A function that starts the work as a routine each time it is called.
function WrapRoutine(work)
    return function(...) return StartRoutine(work, ...) end
end

local function pause(kind, time)
    if not running() then error('only a routine can wait: StartRoutine(function() ... end)', 3) end
    yield(kind, time)
end
function WaitFrame() pause(frame) end
function WaitSeconds(time) pause(seconds, time) end
function WaitRealSeconds(time) pause(realSeconds, time) end  -- Also while the game is paused or slowed.
function WaitFixedStep() pause(fixedStep) end
function WaitEndOfFrame() pause(endOfFrame) end

-- For anything of the host that can be waited for: a request, a loading scene, another routine.
function WaitFor(waitable)
    while not waitable:Done() do pause(frame) end
end
