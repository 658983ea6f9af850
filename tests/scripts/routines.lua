-- Tweens, time and the waits of long work.
local frame, time = Engine.Time.frame, Engine.Time.sinceStart
WaitFrame()
assert(Engine.Time.frame == frame + 1)
WaitSeconds(0.1)
assert(Engine.Time.sinceStart - time >= 0.1)

local values, done = {}, 0
local tween = Engine.Tween.Number(0, 10, function(value) values[#values + 1] = value end, 0.1)
tween.ease = Engine.Ease.Linear
tween.completed = tween.completed + function() done = done + 1 end
tween:Play()
WaitFor(tween)
assert(#values > 2 and values[#values] == 10 and done == 1)

local sequence = Engine.Sequence.New()
sequence:AppendInterval(0.05)
sequence:AppendCallback(function() done = done + 1 end)
sequence:Play()
WaitFor(sequence)
assert(done == 2)

-- The player's time goes on in a pause. A pause of an unknown kind is a frame.
Engine.Time.scale = 0
WaitRealSeconds(0.05)
coroutine.yield(99)
Engine.Time.scale = 1
for _, wrong in ipairs {-1, 0 / 0, 1 / 0} do
    assert(not pcall(function() Engine.Time.scale = wrong end) and Engine.Time.scale == 1)
end

-- What ended has let go of its callbacks, so a tween may lie in its own.
local kept = setmetatable({}, {__mode = 'k'})
do
    local held = {}
    kept[held] = true
    local fade = Engine.Tween.Number(0, 1, function() held.shown = true end, 0.01)
    fade.completed:Add(function() held.tween = fade end)
    fade:Play()
    WaitFor(fade)
end
for _ = 1, 3 do
    WaitFrame()
    collectgarbage()
end
assert(next(kept) == nil)

-- The host's own routines can be waited for, and stopped.
VersionManager.Instance:LoadLocalVersion()
WaitFor(StartRoutine(VersionManager.Instance:LoadEngineVersion()))
local endless = StartRoutine(function() while true do WaitFrame() end end)
StopRoutine(endless)
assert(endless:Done())
