-- What other players say and are called, made fit for a line among others: with line breaks or many blanks in it,
-- somebody could speak as another one, and a long text would leave no room.
local function inOneLine(text, longest)
    text = text:gsub('\227\128\128', ' '):gsub('[%c ]+', ' ')  -- The first one is the wide blank of Chinese texts.
    if #text <= longest then return text end
    return text:sub(1, longest):gsub('[\192-\255][\128-\191]*$', '') .. '…'  -- No letter stays in part.
end

return {
    Name = function(name) return inOneLine(name, 48) end,
    Text = function(text) return inOneLine(text, 240) end,  -- As much as the chat's field takes.
}
