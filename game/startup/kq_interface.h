/*
 * Declares the one object through which the kit's modules learn about the game without knowing its
 * managers. The startup code hands it to the kit as an IPubInterface, so its answers are reached
 * by virtual calls. Constant answers stand here, the others in the source file.
 */
#pragma once

#include <memory>

#include "frame/base/singleton.h"
#include "kit/foundation/pub_interface.h"
#include "kit/net/net_interface.h"

namespace DAvevorizi {

// The game's answers to its kit modules. Many come from functions of the scripts: before those run, and where
// they have no such function, the question throws an error.
class KQInterface : public Singleton<KQInterface>, public BKPublic::IPubInterface {
public:
    // Whoever keeps the returned pointer shares the client and keeps it alive.
    std::shared_ptr<BKPublic::XB::NetInterface> GetNetObj();

    std::string GetGameGate() override;
    std::string GetRoleName() override { return "DefaultRoleName"; }
    int GetRoleID() override;
    int GetAccountID() override;
    std::string GetGameID() override;
    std::string GetKServerID() override;
    bool IsInnerNet() override { return false; }
    bool IsMiddleNet() override { return false; }
    bool IsOutTest() override;
    bool IsOverseas() override;
    bool IsVarrowGame() override { return false; }
    std::string GetLanguage() override;
    void ShowPrompt(const std::string& msg) override;
    std::string GetServerName() override { return "4540914"; }
    std::string GetUploadName() override { return "k2r41"; }
    int GetPlatForm() override { return 2; }
    std::string GetAppVersion() override;
    std::string GetScriptVersion() override;
    std::string GetPatchVersion() override;
    std::string GetClientName() override;
    std::string GetCCID() override { return "1"; }
    int GetGSID() override;
    std::string GetKTXToken() override;
    std::string GetUID() override;
    std::string GetLan(const std::string& key) override;
    // The number is dropped on purpose of the empty body: GetGSID goes on asking the scripts,
    // whatever was passed here.
    void ChangeGSID(int) override {}
    std::string GetDeviceAccount() override;
    bool IsLoginSuccess() override;
    // Goes through GetUID, so both questions get the same identifier.
    std::string GetDeviceUniqueID() override { return GetUID(); }
    int GetServerTime() override;  // By the device's clock.
    bool IsOffline() override;
    Engine::Ref<Engine::Sprite> LoadSprite(const std::string& path) override;
    Engine::Ref<Engine::Asset> ResourceLoad(const std::string& packageName,
                                            const std::string& assetName) override;
};

}  // namespace DAvevorizi
