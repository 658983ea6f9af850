#pragma once

#include "frame/base/mono_singleton.h"
#include "frame/update/asset_package_handler.h"
#include "frame/update/updater_helper.h"
#include "game/startup/launch_tip.h"
#include "game/startup/loading.h"

namespace DAvevorizi {

// Leads from the login scene to the scripts: installs the content that came with the app, brings it up to
// date, and starts the scripts, while the player sees how far it is. It does so once.
//
// Without a network, or when the servers can't be reached for long, the game starts with what is installed.
class AssetsInitializer : public MonoSingleton<AssetsInitializer> {
public:
    void OnStart() override;

private:
    void OnSceneLoaded(const Engine::Scene& scene, Engine::LoadMode mode);
    Engine::Routine OrTell(Engine::Routine work);
    Engine::Routine Initialize();  // Throws when the start can't go on.
    Engine::Routine CompareLocalIniAndEngineIni();
    Engine::Routine InstallPackages(bool& installed);
    Engine::Routine MendContent(AssetPackageHandler::FromWeb fromWeb);
    enum class Playable { No, Yes };
    Engine::Routine StartAgain(Playable playable);
    static void ShowStartFailed(const char* key);

    bool OpenLaunch();
    void ShowVersionInfo() const;
    Engine::Routine ShowVersionInfoInternal() const;
    static void ShowMiniPackageInitException();
    void OnDownloadPackageRefresh(int current, int total) const;
    void OnDecompressPackageRefresh(float progress) const;

    void UpdateGame();
    void OnUpdateProgressChange(const UpdaterOnChange& progress) const;
    void OnUpdateError(const UpdaterOnError& failure);
    void OnUpdateComplete();
    Engine::Routine MendTheRest();
    void AskForRoom(OnClick retry);
    void PlayOn();
    Engine::Routine PlayWithoutUpdate();
    void StartGame();
    void OnFindPatch(const UpdaterOnFindPatch& patch);
    void OnNewAppFound(const UpdaterOnNewBundle& app);
    void EnterLua();
    Engine::Routine GoOnAfterFailure(std::vector<Engine::Ref<Engine::Graphic>> shownBefore);
    static void ServeGame();
    static void OfferNewStart();

    std::string GetLan(std::string LoadingTip::* tip) const;
    void ShowTip(std::string LoadingTip::* tip) const;
    void ShowMegabytes(int finished, int total) const;

    Engine::Ref<Loading> _loading;  // Empty until the launch panel is open.
    std::shared_ptr<LoadingTip> _loadingTip;
    Engine::Ref<UpdaterHelper> _updater;
    AssetPackageHandler _packages;
    bool _isNewPackage = false;      // The app brought newer content than is installed.
    bool _isDamaged = false;         // Some files were, and nobody could mend them yet.
    bool _playsWithoutRoom = false;  // The player wants to, though his phone is full.
};

}  // namespace DAvevorizi
