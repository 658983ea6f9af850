-- Scene objects and components: found, joined, gone.
local Object = Engine.SceneObject
local cat = Object.Create('cat')
local bell = Object.Create('bell', cat)
assert(not pcall(cat.Child, cat, -1))
assert(bell.Parent == cat and cat:Child('bell') == bell and cat:Child(0) == bell and cat.ChildCount == 1)
assert(Object.Find('cat') == cat and Object.Find('dog') == nil)

cat.transform.localPosition = Vector3.New(1, 2, 3)
cat.transform.localScale = Vector3.New(2, 2, 2)
assert(bell.transform.Position == Vector3.New(1, 2, 3))
assert(bell.transform:ToWorld(Vector3.New(1, 0, 0)) == Vector3.New(3, 2, 3))
assert(not pcall(function() return Vector3.New(1, 2, 3) * Vector3.New(1, 2, 3) end))

-- A component is asked for by its class or one above it, and arrives as what it is.
local button = bell:Add('Button')
assert(bell:Get('Button') == button and bell:Get('Selectable') == button and bell:Get('Slider') == nil)
assert(cat:GetInside('Button') == button and button.Owner == bell)
local fine, message = pcall(bell.Add, bell, 'Tail')
assert(not fine and message:find('there is no component class Tail'))

local other = Object.Create('other')
assert(other ~= cat and tostring(other) == 'Engine.SceneObject')
other:Destroy()
assert(other:IsAlive(), 'it lives to the end of the frame')
bell:DestroyNow()
WaitFrame()
WaitFrame()
assert(not other:IsAlive() and not bell:IsAlive() and not button:IsAlive() and bell == button and cat:IsAlive())
fine, message = pcall(function() return button.Interactable end)
assert(not fine and message == 'attempt to index Interactable on a nil value', message)
assert(not pcall(function() button.Interactable = true end) and not pcall(button.Select, button))
assert(cat.ChildCount == 0)
-- What belongs to something that is gone isn't made, or it would stay for ever.
local tween = Engine.Tween.Number(0, 1, function() end, 1)
assert(not pcall(Object.Create, 'kitten', bell) and not pcall(cat.Clone, cat, bell) and not pcall(tween.Play, tween, bell))
