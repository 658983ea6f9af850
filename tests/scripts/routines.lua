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

-- The host's own routines can be waited for, and stopped.
VersionManager.Instance:LoadLocalVersion()
WaitFor(StartRoutine(VersionManager.Instance:LoadEngineVersion()))
local endless = StartRoutine(function() while true do WaitFrame() end end)
StopRoutine(endless)
assert(endless:Done())
