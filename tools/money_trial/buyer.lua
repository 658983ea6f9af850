-- Two players without any patience, who share a phone: each buys something in some store all the time, never waits for an
-- answer, may tap again while the store's screen opens, and hands the phone over in the middle of a payment.
require 'Answers'
local Connection = require 'Connection'
local IAPMgr = DAvevorizi.IAPMgr
local stores = {1, 2, 4, 5, 7, 8, 10}
local screenOpened = 11
-- No two want the same, so the goods tell whose payment it was.
local players = {{account = 'cat', password = 'meow', wants = {1, 2}}, {account = 'dog', password = 'woof', wants = {3}}}
local player
local buying = true

function OnLevelWasLoaded() end
function OnApplicationPause() end

local function ignore() end

local function hopeForNoScreen(code)
    if code ~= screenOpened then return end
    print 'a second screen opened for the same purchase'
    os.exit(1)
end

local function buy(product, store)
    IAPMgr.Purchase(product, store, true, function(code)
        if code ~= screenOpened or math.random(3) > 1 then return end
        IAPMgr.ResetPay()
        IAPMgr.Purchase(product, store, true, hopeForNoScreen)
    end)
end

local function play(somebody)
    player = somebody
    LoginManager.online = false
    Connection.Start(player.account, player.password, function(state)
        LoginManager.online = state == 'playing'
        if LoginManager.online then IAPMgr.ResetPay() end
    end)
end

function Main()
    math.randomseed(os.time())
    IAPMgr.Init()
    for _, store in ipairs {1, 5, 7, 10} do IAPMgr.SDKInitProducts(store, ignore) end
    play(players[math.random(2)])
    StartRoutine(function()
        while true do
            WaitSeconds(buying and 0.05 or 1)
            if LoginManager.online and buying then
                buy(player.wants[math.random(#player.wants)], stores[math.random(#stores)])
                if math.random(40) == 1 then play(players[math.random(2)]) end
            elseif LoginManager.online then
                IAPMgr.ResetPay()
            end
        end
    end)
end
