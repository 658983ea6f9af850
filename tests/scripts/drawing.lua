-- Materials of sprites are their own, those of widgets are shared.
local plain = Engine.Material.New(Engine.Material.New(Engine.Shader.Global))
plain:SetFloat('_Light', 0.5)
plain:SetColor('_Color', Color.New(1, 0.5, 0.25, 1))
plain:SetVectorArray('_Points', {Vector4.New(1, 2, 3, 4), Vector4.New(5, 6, 7, 8)})
plain:SetKeyword('_ON', true)
assert(plain:Float('_Light') == 0.5 and plain:Color('_Color').g == 0.5 and plain:Keyword('_ON'))
assert(plain:Vector('_Points').w == 4 and not plain:Has('_Other') and plain:Texture('_Other') == nil)
assert(Engine.Shader.Find('No/Such') == nil)

local cat = Engine.SceneObject.Create('cat'):Add('SpriteRenderer')
cat.SharedMaterial = plain
cat.Material:SetFloat('_Light', 1)
assert(plain:Float('_Light') == 0.5 and cat.Material:Float('_Light') == 1)

local image = Engine.SceneObject.Create('image'):Add('Image')
image.Material = plain
image.Material:SetFloat('_Light', 2)
assert(plain:Float('_Light') == 2)

-- A camera draws into a texture.
local camera = Engine.SceneObject.Create('camera'):Add('Camera')
camera.target = Engine.RenderTexture.New(8, 4)
camera.background = Color.New(1, 0, 0, 1)
camera:Render()
assert(#camera.target:EncodePng() > 60)

-- A command list draws it once more, into a texture of its own.
local commands = Engine.CommandList.New()
local copy = Engine.RenderTexture.New(8, 4)
commands:SetTarget(copy)
commands:ClearTarget(Color.New(0, 1, 0, 1))
commands:DrawRenderer(cat, plain)
camera:AddCommandList(commands)
camera:Render()
assert(copy:EncodePng() ~= camera.target:EncodePng())
camera:RemoveCommandLists()
