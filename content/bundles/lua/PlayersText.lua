-- What other players say and are called, made fit for a line among others: with line breaks or many blanks in it,
-- somebody could speak as another one, and a long text would leave no room.

-- What looks like a blank in UTF-8, from the wide one of Chinese texts to the one that keeps words together.
local blanks = {
    '\227\128\128', '\194[\133\160]', '\225\154\128', '\226\128[\128-\138\168\169\175]', '\226\129\159', '\226\160\128',
    '\227\133\164', '\239\190\160'
}

local function inOneLine(text, longest)
    for _, blank in ipairs(blanks) do text = text:gsub(blank, ' ') end
    text = text:gsub('[%c ]+', ' ')
    if #text <= longest then return text end
    return text:sub(1, longest):gsub('[\192-\255][\128-\191]*$', '') .. '…'  -- No letter stays in part.
end

return {
    Name = function(name) return inOneLine(name, 48) end,
    Text = function(text) return inOneLine(text, 240) end,  -- As much as the chat's field takes.
    -- For a label that reads tags, which are nobody's but ours: an empty one behind each "<" takes theirs apart.
    WithoutTags = function(text) return (text:gsub('<', '<<b></b>')) end,
}
