-- The player's name, and the hours in which children may play.
local Welcome = require 'welcome'
local value = DAvevorizi.LanguageMgr.GetValue

local function tell(key) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(value(key)) end

-- The server's word on the name that was told last.
function LuaFunctions.UnlockVerificationForm(accepted)
    if accepted then tell('identity_accepted') end
end
function LuaFunctions.ShowVerificationTipForm() tell('identity_wanted') end

-- Whoever can't or won't tell a name may play with another account, or go back to the form. When it was about a new
-- account, the way back leads on with the one that plays.
function LuaFunctions.DeleteAccountAndRelogin()
    local form = BKPublic.Verification.VerificationMgr.Instance
    local isNew = form.isFirstLogin or form.isMailRegister
    Welcome.OpenWithWayBack(not isNew and VerificationManager.OpenVerificationUI or nil)
end

-- For games that tell children of their hours in a way of their own.
AntiAddictionManager = {
    OnCurfewTime = function(text) BKPublic.UI.TipsManager.Instance:EasyShowPrompt(text) end,
    OnTimeLimite = function(minutes, text)
        BKPublic.UI.TipsManager.Instance:EasyShowPrompt(text, {['{0}'] = tostring(minutes)})
    end,
}

return {name = 'RealName', Start = VerificationManager.Init, Open = VerificationManager.OpenVerificationUI}
