-- Widgets tell scripts what the player does.
local canvas = Engine.SceneObject.Find('Canvas')
local function widget(class)
    return Engine.SceneObject.Create(class, canvas):Add(class)
end
local log = {}
local function note(value) log[#log + 1] = tostring(value) end

local toggle, slider, field = widget 'Toggle', widget 'Slider', widget 'InputField'
toggle.onValueChanged = toggle.onValueChanged + note
slider.onValueChanged:Add(note)
field.onValueChanged:Add(note)
toggle.IsOn = not toggle.IsOn
slider.Value = 0.5
slider:SetValueSilently(0.25)
field.Text = 'meow'
toggle.onValueChanged = toggle.onValueChanged - note
slider.onValueChanged:Remove(note)
toggle.IsOn, slider.Value = not toggle.IsOn, 1
assert(table.concat(log, ' ') == tostring(not toggle.IsOn) .. ' 0.5 meow', table.concat(log, ' '))

-- An error in a handler ends only that call.
local button = widget 'Button'
local made = Engine.WidgetAction(function(self) self.clicks = self.clicks + 1 end, {clicks = 0})
button.onClick:Add(made)
assert(not pcall(button.onClick.Add, button.onClick, Engine.Action(note)), 'a callback of another type')

-- A tutorial clicks by itself.
local clicks, trigger = 0, widget 'GuideUIEventTrigger'
trigger.onClick = function() clicks = clicks + 1 end
trigger:OnPointerClick(nil)
assert(clicks == 1)

local label = widget 'Label'
label.Text = '喵'
label.Color = Color.New(1, 0, 0)
assert(label.Text == '喵' and label.Color == Color.New(1, 0, 0, 1) and label.PreferredWidth > 0)
assert(label.Alignment == Engine.Alignment.IntToEnum(label.Alignment:ToInt()))
