-- Points, directions, colours and rotations: tables of numbers, so `position.x = 1` changes only the script's own
-- copy.
local host = ...
local setmetatable, type, sqrt, format = setmetatable, type, math.sqrt, string.format

local function kind(name)
    local kind = {}
    kind.__index = kind
    _G[name] = kind
    return kind
end
-- What a vector is multiplied or divided by.
local function factor(by)
    if type(by) ~= 'number' then error('number expected, got ' .. type(by), 3) end
    return by
end
local function clamp(t) return t < 0 and 0 or t > 1 and 1 or t end

-- What every kind of vector does in the same way, told by its own few operations.
local function vector(name)
    local kind = kind(name)
    function kind.Length(a) return sqrt(a:Dot(a)) end
    function kind.Distance(a, b) return (a - b):Length() end
    function kind.Lerp(a, b, t) return a + (b - a) * clamp(t) end
    function kind.Normalized(a)
        local length = a:Length()
        return length > 1e-5 and a / length or kind.New()
    end
    function kind.__unm(a) return a * -1 end
    function kind.__div(a, by) return a * (1 / factor(by)) end
    return kind
end

local Vector2 = vector 'Vector2'
function Vector2.New(x, y) return setmetatable({x = x or 0, y = y or 0}, Vector2) end
function Vector2.Dot(a, b) return a.x * b.x + a.y * b.y end
function Vector2.__add(a, b) return Vector2.New(a.x + b.x, a.y + b.y) end
function Vector2.__sub(a, b) return Vector2.New(a.x - b.x, a.y - b.y) end
function Vector2.__mul(a, by)
    if type(a) == 'number' then a, by = by, a end
    by = factor(by)
    return Vector2.New(a.x * by, a.y * by)
end
function Vector2.__eq(a, b) return a.x == b.x and a.y == b.y end
function Vector2.__tostring(a) return format('(%g, %g)', a.x, a.y) end

local Vector3 = vector 'Vector3'
function Vector3.New(x, y, z) return setmetatable({x = x or 0, y = y or 0, z = z or 0}, Vector3) end
function Vector3.Dot(a, b) return a.x * b.x + a.y * b.y + a.z * b.z end
function Vector3.Cross(a, b)
    return Vector3.New(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x)
end
function Vector3.__add(a, b) return Vector3.New(a.x + b.x, a.y + b.y, a.z + b.z) end
function Vector3.__sub(a, b) return Vector3.New(a.x - b.x, a.y - b.y, a.z - b.z) end
function Vector3.__mul(a, by)
    if type(a) == 'number' then a, by = by, a end
    by = factor(by)
    return Vector3.New(a.x * by, a.y * by, a.z * by)
end
function Vector3.__eq(a, b) return a.x == b.x and a.y == b.y and a.z == b.z end
function Vector3.__tostring(a) return format('(%g, %g, %g)', a.x, a.y, a.z) end

local Vector4 = vector 'Vector4'
function Vector4.New(x, y, z, w) return setmetatable({x = x or 0, y = y or 0, z = z or 0, w = w or 0}, Vector4) end
function Vector4.Dot(a, b) return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w end
function Vector4.__add(a, b) return Vector4.New(a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w) end
function Vector4.__sub(a, b) return Vector4.New(a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w) end
function Vector4.__mul(a, by)
    if type(a) == 'number' then a, by = by, a end
    by = factor(by)
    return Vector4.New(a.x * by, a.y * by, a.z * by, a.w * by)
end
function Vector4.__eq(a, b) return a.x == b.x and a.y == b.y and a.z == b.z and a.w == b.w end
function Vector4.__tostring(a) return format('(%g, %g, %g, %g)', a.x, a.y, a.z, a.w) end

local Color = kind 'Color'
function Color.New(r, g, b, a) return setmetatable({r = r or 0, g = g or 0, b = b or 0, a = a or 1}, Color) end
function Color.Lerp(a, b, t)
    t = clamp(t)
    return Color.New(a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t)
end
function Color.__eq(a, b) return a.r == b.r and a.g == b.g and a.b == b.b and a.a == b.a end
function Color.__tostring(a) return format('(%g, %g, %g, %g)', a.r, a.g, a.b, a.a) end

-- The host turns rotations.
local Quaternion = kind 'Quaternion'
Quaternion.Euler, Quaternion.AngleAxis = host.Euler, host.AngleAxis
Quaternion.Inverse, Quaternion.ToEuler = host.Inverse, host.ToEuler
function Quaternion.New(x, y, z, w)
    return setmetatable({x = x or 0, y = y or 0, z = z or 0, w = w or 1}, Quaternion)
end
function Quaternion.__mul(a, b) return (getmetatable(b) == Vector3 and host.Turn or host.Join)(a, b) end
Quaternion.__eq, Quaternion.__tostring = Vector4.__eq, Vector4.__tostring

return {Vector2 = Vector2, Vector3 = Vector3, Vector4 = Vector4, Color = Color, Quaternion = Quaternion}
