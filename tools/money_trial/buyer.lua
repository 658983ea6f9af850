-- A player without any patience: buys something in some store all the time, never waits for an answer, and may tap
-- again while the store's screen opens.
require 'Answers'
local Connection = require 'Connection'
local IAPMgr = DAvevorizi.IAPMgr
local stores = {1, 2, 4, 5, 7, 8, 10}
local screenOpened = 11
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

function Main()
    math.randomseed(os.time())
    IAPMgr.Init()
    for _, store in ipairs {1, 5, 7, 10} do IAPMgr.SDKInitProducts(store, ignore) end
    Connection.Start('cat', 'meow', function(state)
        LoginManager.online = state == 'playing'
        if LoginManager.online then IAPMgr.ResetPay() end
    end)
    StartRoutine(function()
        while true do
            WaitSeconds(buying and 0.05 or 1)
            if LoginManager.online and buying then
                buy(math.random(3), stores[math.random(#stores)])
            elseif LoginManager.online then
                IAPMgr.ResetPay()
            end
        end
    end)
end
