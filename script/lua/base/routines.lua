-- Long work of scripts that pauses: StartRoutine(function() WaitSeconds(1) ... end).
local host = ...
local yield = coroutine.yield
local frame, seconds, fixedStep, endOfFrame, realSeconds = 0, 1, 2, 3, 4  -- What the host is told about a pause.

-- Runs the function, or a routine of the host, up to its first pause before it returns. What it returns can be
-- stopped and waited for.
function StartRoutine(work, ...)
    if type(work) == 'function' then return host.startScript(coroutine.create(work), ...) end
    return host.startHost(work)
end
function StopRoutine(routine) routine:Stop() end

-- A function that starts the work as a routine each time it is called.
function WrapRoutine(work)
    return function(...) return StartRoutine(work, ...) end
end

function WaitFrame() yield(frame) end
function WaitSeconds(time) yield(seconds, time) end
function WaitRealSeconds(time) yield(realSeconds, time) end  -- Also while the game is paused or slowed.
function WaitFixedStep() yield(fixedStep) end
function WaitEndOfFrame() yield(endOfFrame) end

-- For anything of the host that can be waited for: a request, a loading scene, another routine.
function WaitFor(waitable)
    while not waitable:Done() do yield(frame) end
end
