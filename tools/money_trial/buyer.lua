-- A player without any patience: buys something in some store all the time and never waits for an answer.
require 'Answers'
local Connection = require 'Connection'
local IAPMgr = DAvevorizi.IAPMgr
local stores = {1, 2, 4, 5, 7, 8, 10}
local buying = true

function OnLevelWasLoaded() end
function OnApplicationPause() end

local function ignore() end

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
                IAPMgr.Purchase(math.random(3), stores[math.random(#stores)], true, ignore)
            elseif LoginManager.online then
                IAPMgr.ResetPay()
            end
        end
    end)
end
