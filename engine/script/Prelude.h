#pragma once

namespace engine::script {

/// What is easier said in Lua. It gets a table with the host's functions.
inline constexpr const char* kPrelude = R"lua(
local host = ...

-- Vectors and colours: the same four numbers under either names.
local floats, other = host.floats, {r = 'x', g = 'y', b = 'z', a = 'w'}
local function floatsOf(x, y, z, w) return setmetatable({x = x, y = y, z = z, w = w}, floats) end
local function each(combine)
    return function(a, b)
        local result = floatsOf()
        for _, name in ipairs {'x', 'y', 'z', 'w'} do
            local left = type(a) == 'table' and rawget(a, name) or type(a) == 'number' and a
            local right = type(b) == 'table' and rawget(b, name) or type(b) == 'number' and b
            result[name] = left and right and combine(left, right) or nil
        end
        return result
    end
end
floats.__index = function(value, name) return other[name] and rawget(value, other[name]) end
floats.__newindex = function(value, name, number) rawset(value, other[name] or name, number) end
floats.__add = each(function(a, b) return a + b end)
floats.__sub = each(function(a, b) return a - b end)
floats.__mul = each(function(a, b) return a * b end)
floats.__div = each(function(a, b) return a / b end)
floats.__unm = function(value) return value * -1 end
floats.__eq = function(a, b) return a.x == b.x and a.y == b.y and a.z == b.z and a.w == b.w end
floats.__tostring = function(value)
    local numbers = {}
    for _, name in ipairs {'x', 'y', 'z', 'w'} do numbers[#numbers + 1] = rawget(value, name) end
    return '(' .. table.concat(numbers, ', ') .. ')'
end
function Vec2(x, y) return floatsOf(x or 0, y or 0) end
function Vec3(x, y, z) return floatsOf(x or 0, y or 0, z or 0) end
function Vec4(x, y, z, w) return floatsOf(x or 0, y or 0, z or 0, w or 0) end
function Color(r, g, b, a) return floatsOf(r or 1, g or 1, b or 1, a or 1) end

-- Enum.UIFlag.ui_bag, and Enum.UIFlag[3] for the name.
Enum = setmetatable({}, {__index = function(all, name)
    local values = host.enumeration(name)
    rawset(all, name, values)
    return values
end})

-- Modules.UI.UIManager.GetUIWnd(…): spaces and classes by name. A class that is called makes a value.
local function space(path)
    return setmetatable({}, {
        __index = function(self, name)
            local full = path .. '.' .. tostring(name)
            local found = host.operation(full) or host.isSpace(full) and space(full) or nil
            rawset(self, name, found)
            return found
        end,
        __call = function(_, ...)
            local make = host.operation(path .. '.' .. path:match('[^.]+$'))
            if not make then error(path .. ' cannot be made by scripts', 2) end
            return make(...)
        end,
    })
end
for _, name in ipairs(host.spaces()) do _G[name] = space(name) end

-- Only texts are loaded: a broken binary chunk can crash the machine that runs it. They come in pieces, between which the clock is
-- watched.
local loadAny, part = load, string.sub
local function pieces(text)
    local last = 0
    return function()
        last = last + 1000
        return part(text, last - 999, last)
    end
end
function load(chunk, name, _, ...)
    if type(chunk) == 'string' then chunk, name = pieces(chunk), name or chunk end
    return loadAny(chunk, name, 't', ...)
end
dofile, loadfile, string.dump = nil, nil, nil
os = {time = os.time, date = os.date, clock = os.clock, difftime = os.difftime}
package.loadlib, package.searchpath, package.path, package.cpath = nil, nil, nil, nil
package.searchers[2], package.searchers[3], package.searchers[4] = host.findModule, nil, nil
package.loaded.os = os

wait = coroutine.yield
function print(...)
    local parts = table.pack(...)
    for i = 1, parts.n do parts[i] = tostring(parts[i]) end
    Log.Info(table.concat(parts, '\t'))
end
)lua";

} // namespace engine::script
