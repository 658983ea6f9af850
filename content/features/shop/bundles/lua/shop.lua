-- Sells fish for the cat. The game server keeps what the player has, and tells it after each login and each delivery.
local IAPMgr, LanguageMgr = DAvevorizi.IAPMgr, DAvevorizi.LanguageMgr
local Resources, Keychain = DAvevorizi.ResourceMgr.Instance, BKPublic.Keychain.Keychain

local goods = {'shop_sardines', 'shop_mackerel', 'shop_boat'}  -- By buy id.
local stores = {
    {name = 'Google Play', channel = 5},
    {name = 'App Store', channel = 1, opened = 'shop_approval'},  -- Its screen opens without a word otherwise.
    {name = 'Huawei', channel = 10},
    {name = 'MyCard', channel = 7},
    -- These services have no list of prices.
    {name = 'Alipay', channel = 2, isService = true, prices = {'¥6', '¥30', '¥78'}},
    {name = 'UnionPay', channel = 4, isService = true, prices = {'¥6', '¥30', '¥78'}},
    {name = 'WeChat Pay', channel = 8, isService = true, prices = {'¥6', '¥30', '¥78'}},
}
local Code = {Paid = 0, Canceled = 1, ScreenOpened = 11}
-- So many seconds later the prices can be tapped again. A store takes nothing else for 2 seconds once its screen opens.
local afterTap, afterScreen, afterReturn, afterResult = 15, 10, 2, 1

local fish, player, store = 0, nil, stores[1]
local news = {}  -- A text's key and what belongs into it, so that it can be told again in another language.
local connection, screen, cards
local rest  -- The routine that turns the prices on again.

local function text(key, fact)
    return (LanguageMgr.GetValue(key):gsub('{0}', function() return tostring(fact) end))
end

local function show()
    if not screen then return end
    screen:Child('Fish'):Get('Label').Text = text('shop_fish', fish)
    screen:Child('Message'):Get('Label').Text = news.key and text(news.key, news.fact) or ''
    for id, card in ipairs(cards) do
        card:Child('Name'):Get('Label').Text = text(goods[id])
        local price = store.prices and store.prices[id]
        card:Child('Buy/Text'):Get('Label').Text = price or '…'
        card:Child('Buy'):Get('Button').Interactable = price ~= nil and not rest
    end
    for _, other in ipairs(stores) do
        other.button:Get('Image').Color = other == store and Color.New(1, 1, 1, 1) or Color.New(1, 1, 1, 0.5)
    end
end

local function say(key, fact)
    news = {key = key, fact = fact}
    show()
end

-- A store that was ever used may still hold something that was paid before the game ended, or was installed anew.
-- The game goes on when the phone can't tell or remember that.
local storesKey = Engine.Application.Identifier .. 'shop_stores'
local function usedStores()
    local known, names = pcall(Keychain.LoadUserData, storesKey)
    return known and names or ''
end

local function open(chosen)
    store = chosen
    local used = usedStores()
    if not used:find(chosen.name, 1, true) then pcall(Keychain.SaveUserData, storesKey, used .. chosen.name .. ';') end
    if not chosen.isService then
        IAPMgr.SDKInitProducts(chosen.channel, function(products)
            local first = not chosen.prices
            chosen.prices = {}
            for i = 0, products.Length - 1 do chosen.prices[products[i].BuyID] = products[i].PriceString end
            -- Some stores then tell their prices again.
            if first and LoginManager.online and not rest then IAPMgr.ResetPay() end
            show()
        end)
    end
    show()
end

-- Whoever taps twice wants to pay once, so a tap turns all prices off. They come back soon after a result and after the
-- player's return from the store's screen, and at last by themselves: a store may never answer.
local function restPrices(seconds)
    if rest then StopRoutine(rest) end
    rest = StartRoutine(function()
        WaitRealSeconds(seconds)
        rest = nil
        if LoginManager.online then IAPMgr.ResetPay() end  -- An earlier purchase may be in the way.
        if news.key == 'shop_wait' then news = {} end
        show()
    end)
end

local function buy(id)
    local opened, buyer = store.opened or 'shop_screen', ArchiveManager.playerId
    restPrices(afterTap)
    say('shop_wait')
    IAPMgr.Purchase(id, store.channel, IAPMgr.IsSandBoxMode(), function(code)
        restPrices(code == Code.ScreenOpened and afterScreen or afterResult)
        if buyer ~= ArchiveManager.playerId then return end  -- Somebody else plays by now.
        if code == Code.Paid then
            say('shop_paid')
        elseif code == Code.ScreenOpened then  -- Some stores tell nothing more until they are paid.
            say(opened)
        elseif code == Code.Canceled then
            say('shop_canceled')
        elseif not LoginManager.online then
            say('shop_offline')
        else
            say('shop_failed', code)
        end
    end)
end

table.insert(GameManager.pauseListeners, function(paused)
    if rest and not paused then restPrices(afterReturn) end
end)

-- The first message after a login is also the time to finish what a lost connection interrupted.
local fishMessage = 210
XBPublicProtocol.Instance:RegisterMsgHandler(fishMessage, function(net)
    net:UnpackInt(1)
    local before = player == ArchiveManager.playerId and fish or math.huge
    fish, player = net:UnpackInt(4), ArchiveManager.playerId
    if (news.key == 'shop_screen' or news.key == 'shop_approval') and fish > before then
        news = {key = 'shop_paid'}
        restPrices(afterResult)
    end
    if connection ~= net then
        connection = net
        IAPMgr.ResetPay()
    end
    show()
end)
table.insert(LanguageMonitor.listeners, show)
IAPMgr.Init()
-- Earlier versions remembered them in the other place.
local remembered = usedStores() .. BKPublic.PubCore.Instance:GetString('shop_stores', '')
for _, used in ipairs(stores) do
    if remembered:find(used.name, 1, true) then open(used) end
end
store = stores[1]

local Shop = {title = 'shop_title'}

function Shop.Open(canvas)
    local window = Resources:LoadPrefab('UI_Shop', 'Shop', canvas.transform)
    screen, cards = window:Child('Panel'), {}
    for id in ipairs(goods) do
        cards[id] = Resources:LoadPrefab('UI_Shop', 'Card', screen:Child('Cards').transform)
        cards[id]:Child('Buy'):Get('Button').onClick:Add(function() buy(id) end)
    end
    for _, other in ipairs(stores) do
        other.button = Resources:LoadPrefab('UI_Shop', 'Store', screen:Child('Stores').transform)
        other.button:Child('Text'):Get('Label').Text = other.name
        other.button:Get('Button').onClick:Add(function()
            news = {}
            open(other)
        end)
    end
    screen:Child('ButtonClose'):Get('Button').onClick:Add(function()
        window:Destroy()
        screen = nil
    end)
    news = {}
    open(store)
end

return Shop
