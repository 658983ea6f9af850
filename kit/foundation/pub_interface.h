#pragma once

#include <string>

#include "engine/draw/texture.h"
#include "kit/foundation/singleton.h"

namespace BKPublic {

// What kit modules ask the game. The game's answers are installed at start-up, before any module runs.
class IPubInterface : public Engine::Object {
public:
    virtual std::string GetGameGate() = 0;
    virtual std::string GetRoleName() = 0;
    virtual int GetRoleID() = 0;
    virtual int GetAccountID() = 0;
    virtual std::string GetGameID() = 0;
    virtual std::string GetKServerID() = 0;

    // Which servers to talk to.
    virtual bool IsInnerNet() = 0;
    virtual bool IsMiddleNet() = 0;
    virtual bool IsOutTest() = 0;
    virtual bool IsOverseas() = 0;
    virtual bool IsVarrowGame() = 0;

    virtual std::string GetLanguage() = 0;
    virtual void ShowPrompt(const std::string& msg) = 0;
    virtual std::string GetServerName() = 0;
    virtual std::string GetUploadName() = 0;
    virtual int GetPlatForm() = 0;
    virtual std::string GetAppVersion() = 0;
    virtual std::string GetScriptVersion() = 0;
    virtual std::string GetPatchVersion() = 0;
    virtual std::string GetClientName() = 0;
    virtual std::string GetCCID() = 0;
    virtual int GetGSID() = 0;
    virtual std::string GetKTXToken() = 0;
    virtual std::string GetUID() = 0;
    virtual std::string GetLan(const std::string& key) = 0;  // The player's text for a kit key.
    virtual void ChangeGSID(int gsid) = 0;
    virtual std::string GetDeviceAccount() = 0;
    virtual bool IsLoginSuccess() = 0;
    virtual std::string GetDeviceUniqueID() = 0;
    virtual int GetServerTime() = 0;  // In seconds since 1970.
    virtual bool IsOffline() = 0;

    // Only for a module that was pointed to a package of the game.
    virtual Engine::Ref<Engine::Sprite> LoadSprite(const std::string& path) = 0;
    virtual Engine::Ref<Engine::Asset> ResourceLoad(const std::string& packageName,
                                                    const std::string& assetName) = 0;
};

class PubInterfaceMgr : public Singleton<PubInterfaceMgr> {
public:
    void SetPubInterface(Engine::Ref<IPubInterface> pubInstance) { pubInstance_ = std::move(pubInstance); }
    Engine::Ref<IPubInterface> GetPubInterface() const { return pubInstance_; }  // Empty before start-up.

private:
    Engine::Ref<IPubInterface> pubInstance_;
};

}  // namespace BKPublic
