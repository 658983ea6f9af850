-- Whole numbers of 64 bits go between host and scripts through this slot, which both see.
local ffi = require 'ffi'
local signed, unsigned = ffi.typeof('int64_t'), ffi.typeof('uint64_t')
local slot = ffi.new('uint64_t[1]')

return {
    slot = slot,
    signed = function() return signed(slot[0]) end,
    unsigned = function() return slot[0] end,
    -- Tells whether the value is a signed (1) or an unsigned one (2).
    read = function(value)
        if ffi.istype(signed, value) then
            slot[0] = value
            return 1
        elseif ffi.istype(unsigned, value) then
            slot[0] = value
            return 2
        end
        return 0
    end,
}
