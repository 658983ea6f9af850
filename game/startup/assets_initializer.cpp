/*
 * Runs the start as a chain of routines. The first scene loaded sets off Initialize, which
 * compares versions, opens the launch panel, installs or mends content and hands over to
 * UpdateGame. From there the updater's events lead on; a finished update, a skipped one and
 * playing without one all meet in OnUpdateComplete, which mends what is left and starts the
 * scripts. Routines are started through OrTell, so that an exception ends in a dialog. _isDamaged
 * and _playsWithoutRoom carry what happened on the way to later steps, and _loading may be empty
 * throughout.
 */
#include "game/startup/assets_initializer.h"

#include <map>

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "frame/packs/resource_loader.h"
#include "frame/update/app_version.h"
#include "frame/update/background_work.h"
#include "frame/update/coming_update.h"
#include "frame/update/content_check.h"
#include "frame/update/content_mender.h"
#include "frame/update/disk_room.h"
#include "frame/update/network_checker.h"
#include "frame/update/update_settings.h"
#include "frame/update/version_manager.h"
#include "game/report/bugly_mgr.h"
#include "game/report/reports_begin.h"
#include "kit/ui/overlay_canvas.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_manager.h"
#include "script/lua_utility.h"

namespace DAvevorizi {

using Engine::Application;
using Engine::NextFrame;
using Engine::Routine;
using Engine::SceneObject;
using FromWeb = AssetPackageHandler::FromWeb;

namespace {

// A map is sorted by name, so two lists with the same files compare equal whatever their order.
std::map<std::string, std::string> FilesOf(const BKUpdateIni& ini) {
    std::map<std::string, std::string> digests;
    for (const auto& [name, digest] : ini.GetFiles()) digests[name] = digest.GetString();
    return digests;
}

// Another one than the scripts open, for the level editor say.
void OpenFirstScene() {
    if (const std::string scene = LuaUtility::GetSetting("first_scene"); !scene.empty())
        Engine::World::Current().LoadScene(scene);
}

}  // namespace

void AssetsInitializer::OnStart() {
    Engine::World::Current().sceneLoaded.Add({this, &AssetsInitializer::OnSceneLoaded});
}

void AssetsInitializer::OnSceneLoaded(const Engine::Scene& scene, Engine::LoadMode) {
    // Taken off before the name is looked at, so only the first scene loaded after OnStart counts.
    // If that isn't the login scene, nothing is started.
    Engine::World::Current().sceneLoaded.Remove({this, &AssetsInitializer::OnSceneLoaded});
    if (scene.name == "Login") StartRoutine(OrTell(Initialize()));
}

// Whatever goes wrong, the player hears of it.
Routine AssetsInitializer::OrTell(Routine work) {
    try {
        co_await work;
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
        // The cast gives null for any other kind of error, so only a lack of room gets its own
        // text.
        bool noRoom = dynamic_cast<const Engine::NoRoomError*>(&error);
        ShowStartFailed(noRoom ? "launch_no_room" : "launch_failed");
    }
}

Routine AssetsInitializer::Initialize() {
    co_await CompareLocalIniAndEngineIni();
    bool ready = false;
    if (!_isNewPackage) {
        // The panel opens before the mending so that its progress can be seen. If it can't open,
        // damaged files may be the cause, so it is tried once more after them. When that fails
        // too, ready stays false and the packages are installed as on a new app.
        ready = OpenLaunch();
        co_await MendContent(FromWeb::No);
        if (!ready) ready = OpenLaunch();
    }
    // InstallPackages sets ready through the reference, which stays valid because this routine
    // waits for it. It has told the player itself when ready is still false.
    if (!ready) co_await InstallPackages(ready);
    if (!ready) co_return;

    ShowVersionInfo();
    co_await NextFrame();
    ResourceLoader::Unload();
    co_await NextFrame();
    UpdateGame();
}

Routine AssetsInitializer::CompareLocalIniAndEngineIni() {
    co_await InBackground(&ComingUpdate::FinishInstall);
    co_await AssetPackageHandler::DropLeftovers();
    auto versions = VersionManager::Instance();
    try {
        versions->LoadLocalVersion();
    } catch (const std::exception& error) {  // Then nothing counts as installed.
        Engine::Log::Error(error.what());
        std::filesystem::remove_all(BKUpdateIni::updateIniPath());
        // When this fails as well, the exception leaves the routine and ends in OrTell's dialog.
        versions->LoadLocalVersion();
    }
    // Copied out now, because LoadEngineVersion makes the same getters answer for what the app
    // brings.
    std::string installedApp = versions->AppVersion();
    int installedPatch = versions->PatchVersion();
    auto installedFiles = FilesOf(*versions->Ini());
    co_await versions->LoadEngineVersion();

    versions->firstTimeRun = installedApp.empty();
    versions->overInstallRun = !installedApp.empty();
    auto order = CompareAppVersions(versions->AppVersion(), installedApp);
    int newer = versions->PatchVersion() - installedPatch;
    // The app's version decides first, then the patch. With 1.2 patch 3 installed, an app with 1.2
    // patch 5 is new and one with 1.2 patch 2 is not. When both are equal, differing digests count
    // only if installChanges is set.
    _isNewPackage = installedApp.empty() || order > 0 || (order == 0 && newer > 0) ||
                    (order == 0 && newer == 0 && updateServers->installChanges &&
                     installedFiles != FilesOf(*versions->Ini()));
}

// First what the launch panel needs, then everything that is new.
Routine AssetsInitializer::InstallPackages(bool& installed) {
    co_await _packages.HandleMiniPackage();
    if (!_packages.IsSucceed()) {
        if (_packages.NoRoom())
            ShowMiniPackageInitException();
        else
            ShowStartFailed("install_anew");
        co_return;
    }
    // The result can be ignored: whatever writes to the panel tests _loading first, so the install
    // goes on unseen without it.
    OpenLaunch();
    installed = !_isNewPackage;  // The rest of older content is mended file by file.
    if (installed) co_return co_await MendContent(FromWeb::No);
    co_await ShowVersionInfoInternal();

    co_await _packages.Handle({this, &AssetsInitializer::OnDownloadPackageRefresh},
                              {this, &AssetsInitializer::OnDecompressPackageRefresh});
    installed = _packages.IsSucceed();
    if (installed) co_return;
    ShowTip(&LoadingTip::DecompressFailTip);
    ShowStartFailed(_packages.NoRoom() ? "launch_no_room" : "launch_failed");
}

// Installs damaged files anew. What the app's package doesn't bring, or not in its newest form, the update
// does.
Routine AssetsInitializer::MendContent(FromWeb fromWeb) {
    std::vector<std::string> damaged;
    const auto check = _loading ? ContentCheck::Ends : ContentCheck::Bytes;  // Without a panel, something is.
    co_await InBackground([&] { damaged = InstalledFiles().Damaged(check); });
    // Stays true when the mending fails, and MendTheRest reads it after the update to try again
    // with the web allowed.
    _isDamaged = !damaged.empty();
    if (_isDamaged) {
        Engine::Log::Warning("damaged content is installed anew: " + Engine::Join(damaged, " "));
        co_await _packages.Mend(damaged, fromWeb, {this, &AssetsInitializer::OnDownloadPackageRefresh},
                                {this, &AssetsInitializer::OnDecompressPackageRefresh});
        _isDamaged = !_packages.IsSucceed();
    }
    co_await InBackground([] { InstalledFiles().NotePackaged(); });
}

// The scripts don't start. When that comes from damage, the next run installs those files anew; this one is
// full of what the scripts left. Scripts that arrived like this can only be mended by others: the next start
// goes back to the app's own and asks the server again, but by itself it would go round for ever.
Routine AssetsInitializer::StartAgain(Playable playable) {
    // Has three ends. If damaged files with a digest are found, they are forgotten and the app
    // restarts. If none are and the game isn't playable, the patches are forgotten and a dialog
    // ends the run. If none are and it is playable, nothing happens and the caller goes on.
    std::vector<std::string> damaged;
    co_await InBackground([&] {
        damaged = InstalledFiles().Damaged(ContentCheck::Bytes);
        // Those without a digest of their own were installed anew before, and it didn't help.
        std::erase_if(damaged, [local = BKUpdateIni::LocalUpdateIni()](const std::string& name) {
            return local.GetFileMD5(name).empty();
        });
        if (!damaged.empty())
            BKUpdateIni::ForgetFiles(damaged);
        else if (playable == Playable::No)
            BKUpdateIni::ForgetPatches();
    });
    if (damaged.empty() && playable == Playable::No)
        ShowStartFailed(_playsWithoutRoom ? "launch_no_room" : "launch_failed");
    if (damaged.empty()) co_return;
    Engine::Log::Warning("the game begins anew, because content is damaged: " + Engine::Join(damaged, " "));
    Application::Restart();
}

// The launch dialog, which works without any content.
void AssetsInitializer::ShowStartFailed(const char* key) {
    Engine::Log::Error(std::string("the start ended with ") + key);
    auto dialog = LaunchTip::Open();
    if (!dialog) return;
    dialog->SetText(LanguageMgr::GetValue(key));
    dialog->SetBtnCenter(LanguageMgr::GetValue("quit"), &Application::Quit);
    dialog->SetClose(&Application::Quit);
}

bool AssetsInitializer::OpenLaunch() {
    Engine::Log::Info("Open Loading ui");
    // Comes before the loads below, and StartGame does it again after the update.
    ResourceMgr::Instance()->InitManifest();
    try {
        auto canvas = SceneObject::Find("Root/LoginCanvas");
        auto made = ResourceLoader::Load<Engine::Template>("UI_Launch_Prefab", "Launch");
        _loadingTip =
            LoadingTip::Parse(ResourceLoader::Load<Engine::TextAsset>("UI_Launch_Tips", "Tips")->Text());
        auto launch = Engine::Ref(made->Root().Clone(&*canvas));
        launch->SetName("Launch");
        launch->SetActive(true);
        auto place = launch->Child("Loading");  // An update may have left it out.
        // Without the child, the component sits on the panel's root, so the start still has
        // something to report to.
        _loading = (place ? *place : *launch).Add<Loading>();
        _loading->tips = _loadingTip;
        return true;
    } catch (const Engine::Error& error) {
        Log::Error(std::string("Launch exception: ") + error.what());
        ResourceLoader::Unload();  // These bundles are about to be replaced.
        return false;
    }
}

void AssetsInitializer::ShowVersionInfo() const {
    if (!_loading) return;
    auto versions = VersionManager::Instance();
    // Read again each time, because an install or update may have changed it since.
    versions->LoadLocalVersion();
    _loading->RefreshVersion(versions->AppVersion(), versions->PatchVersion());
}

Routine AssetsInitializer::ShowVersionInfoInternal() const {
    if (!_loading) co_return;
    auto versions = VersionManager::Instance();
    // Shown while the packages are still being installed, so it takes the version that the app
    // brings and not the local one, which ShowVersionInfo shows.
    co_await versions->LoadEngineVersion();
    _loading->RefreshVersion(versions->AppVersion(), versions->PatchVersion());
}

void AssetsInitializer::ShowMiniPackageInitException() {
    // Taken from the engine's resources and not through ResourceLoader, for this is needed when
    // the mini package could not be installed.
    auto tip = Engine::Resources::Load<Engine::Template>("Tip/Prefab/Tip");
    tip->Root().Clone(&*SceneObject::Find("Root/TipCanvas"));
}

void AssetsInitializer::OnDownloadPackageRefresh(int current, int total) const {
    ShowMegabytes(current, total);
}

void AssetsInitializer::OnDecompressPackageRefresh(float progress) const {
    if (_loading) _loading->Refresh(progress);
    ShowTip(&LoadingTip::DecompressTip);
}

void AssetsInitializer::UpdateGame() {
    if (!Application::DataFolder().empty())
        return OnUpdateComplete();  // Whoever works on a project built it.
    auto owner = SceneObject::Find("GameManager/Updater");
    if (!owner) return Log::Error("Unable to find Updater");
    _updater = owner->Get<UpdaterHelper>();
    if (!_updater) return Log::Error("Unable to get UpdaterHelper from Updater");
    ShowTip(&LoadingTip::CheckUpdateTip);

    // All handlers are added before StartUpdater, so that none of its events is missed.
    _updater->OnChange.Add({this, &AssetsInitializer::OnUpdateProgressChange});
    _updater->OnNewBundle.Add({this, &AssetsInitializer::OnNewAppFound});
    _updater->OnError.Add({this, &AssetsInitializer::OnUpdateError});
    _updater->OnComplete.Add({this, &AssetsInitializer::OnUpdateComplete});
    _updater->OnFindPatch.Add({this, &AssetsInitializer::OnFindPatch});
    _updater->StartUpdater();
}

// The counts are treated as bytes, like those of the package download.
void AssetsInitializer::OnUpdateProgressChange(const UpdaterOnChange& progress) const {
    ShowMegabytes(progress.finishedCount, progress.totalCount);
}

// Patches are confirmed at once, without asking the player; only a new app brings up a dialog.
void AssetsInitializer::OnFindPatch(const UpdaterOnFindPatch&) { _updater->ConfirmUpdate(); }

void AssetsInitializer::OnUpdateError(const UpdaterOnError& failure) {
    UpdaterError error = failure.error;
    // Checked before all else: without a network, or past the limit, the player gets no dialog and
    // plays with what is installed.
    if (!NetworkChecker::CheckConnection() || error == UpdaterError::FailExceedTheLimit) return PlayOn();

    // Both the dialog for a lack of room and the one for other errors use this. It holds a
    // reference to this object, since the click comes long after the method has returned.
    auto retry = [self = Engine::Ref(this), error] {
        self->ShowTip(&LoadingTip::CheckUpdateTip);
        self->_updater->RestartUpdater(NameOf(error));
    };
    if (_updater->NoRoom()) return AskForRoom(retry);
    auto dialog = LaunchTip::Open();
    if (!dialog) return;
    dialog->SetClose(&Application::Quit);
    bool network = error == UpdaterError::GetRemoteIniError || error == UpdaterError::GetPatchIniFailed ||
                   error == UpdaterError::DownloadResourceFailed;
    // A bad address, a network failure and the rest each have their own text. GetLan gives an
    // empty one when the tips were never loaded; then the pattern is just {0}, so the player still
    // sees the error's number.
    std::string text = GetLan(error == UpdaterError::RemoteIniUrlError ? &LoadingTip::UpdateException1
                              : network                                ? &LoadingTip::UpdateException2
                                                                       : &LoadingTip::UpdateException3);
    dialog->SetText(Engine::Format(text.empty() ? "{0}" : text, static_cast<int>(error)));
    dialog->SetBtnCenter(GetLan(&LoadingTip::Retry), [retry, dialog] {
        dialog->Close();
        retry();
    });
}

void AssetsInitializer::AskForRoom(OnClick retry) {
    auto dialog = LaunchTip::Open();
    if (!dialog) return;
    dialog->SetText(LanguageMgr::GetValue("update_no_room"));
    dialog->SetClose(&Application::Quit);
    dialog->SetBtnLeft(GetLan(&LoadingTip::Retry), [retry, dialog] {
        dialog->Close();
        retry();
    });
    dialog->SetBtnRight(LanguageMgr::GetValue("play_on"), [self = Engine::Ref(this), dialog] {
        dialog->Close();
        // Must be set before PlayOn, whose routine reads it to give up the coming update. Later it
        // keeps MendTheRest from downloading and picks the text in StartAgain.
        self->_playsWithoutRoom = true;
        self->PlayOn();
    });
}

void AssetsInitializer::PlayOn() { StartRoutine(OrTell(PlayWithoutUpdate())); }

// The game's saves need the room more than half an update does.
Routine AssetsInitializer::PlayWithoutUpdate() {
    // The flag is copied for the background work. When it is set, the disk isn't asked at all.
    co_await InBackground([noRoom = _playsWithoutRoom] {
        if (noRoom || !HasRoomFor(0, Application::PersistentFolder())) ComingUpdate::GiveUp();
    });
    OnUpdateComplete();
}

// There is no way past this dialog into the game: closing and cancelling quit, and confirming
// opens the address while the start stays where it is.
void AssetsInitializer::OnNewAppFound(const UpdaterOnNewBundle& app) {
    auto dialog = LaunchTip::Open();
    if (!dialog) return;
    dialog->SetText(Engine::Format(GetLan(&LoadingTip::UpdateNewAppTip), app.newBundleVer));
    dialog->SetClose(&Application::Quit);
    dialog->SetBtnLeft(GetLan(&LoadingTip::Cancel), &Application::Quit);
    dialog->SetBtnRight(GetLan(&LoadingTip::Confirm),
                        [url = app.appDownloadUrl] { Application::OpenUrl(url); });
}

void AssetsInitializer::OnUpdateComplete() { StartRoutine(OrTell(MendTheRest())); }

// The update brings files one by one. Only for those that it lacks is the whole package downloaded.
Routine AssetsInitializer::MendTheRest() {
    if (_isDamaged && !_playsWithoutRoom) {
        // When room runs out here, the player may restart or play on. Playing on comes back
        // through PlayWithoutUpdate with _playsWithoutRoom set, skips this block and starts the
        // game. After any other failure to mend, the game starts at once.
        co_await MendContent(FromWeb::Yes);
        // The package may have older files than the update that is done, so all begins anew.
        if (_isDamaged && _packages.NoRoom()) co_return AskForRoom(&Application::Restart);
    }
    StartGame();
}

void AssetsInitializer::StartGame() {
    try {
        ShowVersionInfo();
        Engine::Asset::ReleaseUnreferenced();
        auto packs = ResourceMgr::Instance();
        packs->Recycle();
        packs->Recycle();  // Now nothing is open that may have been replaced.
        packs->InitManifest();
        LanguageMgr::LoadABLanguage();
        EnterLua();
    } catch (const std::exception& error) {
        // Gets what EnterLua doesn't catch itself and what fails before it, such as loading the
        // language. No script has shown anything to rely on, so the game counts as not playable.
        Engine::Log::Exception(error);
        StartRoutine(OrTell(StartAgain(Playable::No)));
    }
}

void AssetsInitializer::EnterLua() {
    if (_loading) _loading->StopSmoothCo();
    auto owner = SceneObject::Find("GameManager/LuaManager");
    if (!owner) return Log::Error("Unable to find LuaManager by path \"GameManager/LuaManager\"");
    // Noted before the scripts run: GoOnAfterFailure takes any graphic missing from this list as a
    // sign that they have shown something.
    const auto shown = Engine::World::Current().FindAll<Engine::Graphic>();
    try {
        owner->Need<LuaManager>("").Init();
    } catch (const Engine::Error& error) {
        constexpr int scriptError = 2;
        Engine::Log::Exception(error);
        // The message and the script's stack go out as one text, the message on the first line.
        BuglyMgr::SendToBugly(scriptError, std::string(error.what()) + '\n' + error.Stack());
        StartRoutine(OrTell(GoOnAfterFailure(shown)));
        return OpenFirstScene();
    }
    OpenFirstScene();
    ServeGame();
}

// Whatever fails after the game has shown itself, the player can go on with that.
Routine AssetsInitializer::GoOnAfterFailure(std::vector<Engine::Ref<Engine::Graphic>> shownBefore) {
    // The list is passed by value, because EnterLua and its own copy are gone when this goes on
    // after the next frame.
    const Engine::World& world = Engine::World::Current();
    const double lastScene = world.time.atSceneLoad;
    co_await NextFrame();  // It begins with the scene that the scripts asked for.
    // Either sign is enough. If the last scene load was at 3.2 seconds before and is at 7.5 now, a
    // new scene is there, even if no new graphic is.
    const bool playable = world.time.atSceneLoad != lastScene ||
                          std::ranges::any_of(world.FindAll<Engine::Graphic>(), [&](const auto& graphic) {
                              return std::ranges::count(shownBefore, graphic) == 0;
                          });
    co_await StartAgain(playable ? Playable::Yes : Playable::No);
    // StartAgain has either told the player of the failure or asked for a restart; reports and
    // mending must not begin in a run that is ending.
    if (!playable || Application::RestartWanted()) co_return;
    ServeGame();
    OfferNewStart();
}

// A screen that is half built looks like a whole one, so the player decides.
void AssetsInitializer::OfferNewStart() {
    constexpr int aboveAllPanels = 10000;
    auto dialog = LaunchTip::OpenOn(*BKPublic::UI::OverlayCanvas("StartFailed", aboveAllPanels));
    dialog->SetText(LanguageMgr::GetValue("start_half_failed"));
    dialog->SetBtnLeft(LanguageMgr::GetValue("retry"), &Application::Restart);
    // Playing on and closing only take the dialog away, since the caller has already put the game
    // into service.
    dialog->SetBtnRight(LanguageMgr::GetValue("play_on"), [dialog] { dialog->Close(); });
    dialog->SetClose([dialog] { dialog->Close(); });
}

// Reached only once the scripts have started, or have failed but left something playable. The
// mender may be missing, and then only the reports begin.
void AssetsInitializer::ServeGame() {
    BeginReports();
    if (auto mender = ContentMender::Instance()) {
        mender->Begin();
        mender->CompareAll();
    }
}

// The pointer to member lets callers name a tip before any are loaded; without tips the text is
// empty.
std::string AssetsInitializer::GetLan(std::string LoadingTip::* tip) const {
    return _loadingTip ? LanguageMgr::GetValue((*_loadingTip).*tip) : "";
}

void AssetsInitializer::ShowTip(std::string LoadingTip::* tip) const {
    if (_loading) _loading->RefreshTip(GetLan(tip));
}

void AssetsInitializer::ShowMegabytes(int finished, int total) const {
    // A total of 0 would divide by zero below. With 1572864 of 3145728 bytes the bar stands at 0.5
    // and the text gets 1.5 and 3.
    if (!_loading || total == 0) return;
    auto megabytes = [](double bytes) { return Engine::FormatArgument(bytes / 1024 / 1024).Write("0.##"); };
    _loading->Refresh(static_cast<float>(finished) / static_cast<float>(total));
    _loading->RefreshTip(
        Engine::Format(GetLan(&LoadingTip::UpdateTip), megabytes(finished), megabytes(total)));
}

}  // namespace DAvevorizi
