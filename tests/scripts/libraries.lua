-- What scripts require from the host.
for _, name in ipairs {'pb', 'struct', 'lpeg', 'socket.core', 'mime.core', 'cjson', 'cjson.safe'} do
    assert(type(require(name)) == 'table', name)
end
assert(require('cjson').decode('{"a": [1, 2]}').a[2] == 2)
assert(require('struct').unpack('>I2', '\1\2') == 258)
assert(require('mime.core').b64('cat') == 'Y2F0')
assert(require('lpeg').match(require('lpeg').P 'cat', 'cats') == 4)

-- Levels as the editor writes them.
local lua = DAvevorizi.Utility.Json2Lua('{"id": 3, "list": [1, 2], "sub": {"x": true}}', false, false)
assert(lua == 'return {id=3,list={1,2},sub={x=true}}', lua)
local level = loadstring(lua)()
assert(level.list[2] == 2 and level.sub.x)

-- Objects as JSON, by class.
local param = DAvevorizi.Utility.ToObject(BKPublic.KTX.KtxParam, '{"proid": 41, "cid": "cat"}')
assert(param.proid == 41 and param.cid == 'cat')
assert(DAvevorizi.Utility.ToJson(param):find('"proid":41', 1, true))
assert(not pcall(DAvevorizi.Utility.ToObject, Engine.SceneObject, '{}'))
assert(not pcall(DAvevorizi.Utility.ToObject, BKPublic.KTX.KtxParam, '{'))
