-- The phones on which the account opens. Connection.lua brings a phone without a certificate through its login.
local function open()
    if BKPublic.DaDed.QLAccountSystem.IsBindingQuillonAccount() then return CertManager.OpenCertForm() end
    BKPublic.UI.TipsManager.Instance:EasyShowPrompt(DAvevorizi.LanguageMgr.GetValue('identity_no_account'))
end

return {name = 'Certificates', Open = open}
