-- Managers, saves and settings of the host, as the game's scripts use them.
local Utility = DAvevorizi.LuaUtility
Utility.SetSetting('level_id', '7')
assert(Utility.GetSetting('level_id') == '7' and Utility.GetSetting('no such') == '')
Utility.SaveData('save', 'nine lives', 'secret')
assert(Utility.LoadData('save', 'secret') == 'nine lives' and not pcall(Utility.LoadData, 'save', 'wrong'))

-- Bytes are a list of the host, which also serves wherever it takes a text.
local files, bytes, core = DAvevorizi.FileHelper, Utility.LuaTableToByteArray {99, '97', 116}, BKPublic.PubCore.Instance
files.Write2File('pet', bytes)
files.WriteFileKeepSize('kept', bytes)
for _, read in ipairs {
    bytes, files.ReadFileByte('pet'), files.ReadFileByte('.', 'pet'), files.ReadFileKeepSize('kept'),
    core:DeCompressString(core:CompressBytes(bytes), 9), core:DeCompressString(core:CompressBytes 'cat', 9),
} do
    assert(read.Length == 3 and read[0] == 99 and read[2] == 116 and tostring(read) == 'cat')
    assert(core:MD5(read) == core:MD5 'cat')
end
assert(files.ReadFileByte('no such') == nil)
files.Write2File('pet', 'dog')
assert(files.ReadFile('pet') == 'dog')
local picture = Utility.LuaTableToByteArray {Engine.Texture.New(3, 2):EncodePng():byte(1, -1)}
assert(Utility.ByteToSprite(picture, Vector2.New(1, 1)).texture.Width == 3)

-- One number that can't be written would keep all others from being saved.
assert(not pcall(Engine.Preferences.SetFloat, 'share', 0 / 0))

for _, log in ipairs {'LogDebug', 'LogInfo', 'LogWarning', 'LogError'} do
    for _, value in ipairs {'text', 5, 5LL, true, {}, Engine.Key.Space} do DAvevorizi.Utility[log](value) end
    DAvevorizi.Utility[log](nil)
end

-- Overloads go by the kinds of the arguments, results in `out` come behind the others.
local first, second = Engine.SceneObject.Create('first').transform, Engine.SceneObject.Create('second').transform
second.localPosition = Vector3.New(3, 4, 0)
assert(DAvevorizi.Utility.GetTransformLocation(second) == 'second')
assert(DAvevorizi.Utility.GetTransformLocation(second.Owner) == 'second')
assert(Utility.Distance(first, second) == 5 and Utility.Distance(first, Vector3.New(0, 0, 2)) == 2)
local x, y, z = Utility.GetPosition(second, out, out, out)
assert(x == 3 and y == 4 and z == 0)
local fine, message = pcall(Utility.Distance, first, 5)
assert(not fine and message:find('invalid arguments to method: DAvevorizi.LuaUtility.Distance\nstack traceback:', 1, true))

-- A manager finds members of its bases, and its classes their constants.
local resources = DAvevorizi.ResourceMgr.Instance
assert(resources == DAvevorizi.Singleton_DAvevorizi_ResourceMgr.Instance and not resources.ManifestLoaded(resources))
assert(DAvevorizi.ResourceMgr.File_Symbol == '__')
fine, message = pcall(resources.LoadSpriteAsync, resources, 'UI', 'cat', {}, function() end)
assert(not fine and message:find('manifest'), message)
assert(DAvevorizi.PermissionTypeCustom.Get(DAvevorizi.PermissionTypeEnum.Camera:ToInt()).Type ~= nil)
assert(DAvevorizi.EPayChannel.IntToEnum(3.7) == DAvevorizi.EPayChannel.IAPSZF)
assert(DAvevorizi.IPLocator.Result.IntToEnum(2) == DAvevorizi.IPLocator.Result.TAIWAN)
assert(BKPublic.PubCore.Instance:GetDiskID() ~= nil)
assert(BKPublic.Verification.VerificationMgr.Instance:CodeIDCard('110101') == '11' .. ('*'):rep(16))

-- What a function takes, and what it takes when that is left out.
local help = Engine.Help.Of(DAvevorizi.AudioMgr)
assert(help:find(':SetSoundAgentRate(number, number, string = \'\')\n', 1, true), help)
assert(help:find(':StopSound(number, number) -> boolean\n', 1, true), help)
