-- Callback types turn functions into what host members take, with or without a table of their own.
local calls = {}
local function note(...) calls[#calls + 1] = {n = select('#', ...), ...} end
local owner = {}

BKPublic.TaskManager.TaskCallBack(note)()
BKPublic.Permission.RequestCallBack(note, owner)(true)
BKPublic.Permission.RequestCallBack(note, nil)(true)
BKPublic.Permission.RequestCallBack(note, owner, 'ignored')(false)
BKPublic.Permission.RequestCallBack(nil)(true)
BKPublic.PushService.OnClickCommonMessage(note)('title', 'text', 9007199254740993LL, false)
assert(#calls == 5 and calls[1].n == 0)
assert(calls[2][1] == owner and calls[2][2] == true and calls[3].n == 2 and calls[3][1] == nil)
assert(calls[4].n == 2 and calls[5][3] == 9007199254740993LL)

-- Results are read as the type tells.
local function returns(value) return function() return value end end
assert(Engine.ValidateCharacter(returns(65.7))('', 0, 66) == 65)
assert(Engine.ValidateCharacter(returns(-1))('', 0, 66) == 0xFFFF)
assert(Engine.Getter_int(returns(2.9))() == 2 and Engine.Getter_int(returns(-2.9))() == -2)
assert(Engine.Getter_uint(returns(-1))() == 0 and Engine.Getter_long(returns(5LL))() == 5LL)
assert(Engine.Getter_string(returns(nil))() == nil and Engine.Getter_Border(returns(nil))() == nil)
assert(Engine.Getter_Vector3(nil)() == Vector3.New() and Engine.Predicate_int(nil)(1) == false)
for _, wrong in ipairs {Engine.Predicate_int(returns(nil)), Engine.Predicate_int(returns(1)),
                        Engine.Getter_Rect(returns(nil)), Engine.Getter_float(returns('x'))} do
    assert(not pcall(wrong, 1))
end

-- What would fail in each frame is refused at once.
assert(not pcall(Engine.Tween.Number, 0, 1, nil, 1))

-- Members take a bare function, a callback of their own type, or nil.
local manager = BKPublic.Login.ErrorTipMgr.Instance
manager.OnAntiIndulgence = note
manager.OnAntiIndulgence(5, 'late')
manager.OnAntiIndulgence = manager.OnAntiIndulgence + note
manager.OnAntiIndulgence(6, 'later')
assert(#calls == 8 and calls[8][1] == 6)
manager.OnAntiIndulgence = nil
assert(manager.OnAntiIndulgence == nil)
local fine, message = pcall(function() manager.OnAntiIndulgence = Engine.Action_int_string(note) end)
assert(not fine and message:find('BKPublic.Login.ErrorTipMgr.OnAntiIndulgenceDelegate expected, got Engine.Action_int_string', 1, true), message)
