/*
 * Installs packaged content: it finds a package in the app, in the expansion folder or on a server
 * and unpacks it into the assets folder. The public installing routines hand an inner one to Run,
 * which turns whatever it throws into the two result flags and a log entry. FindPackage leaves the
 * package's place in _packagePath, where Install and InstallFiles pick it up. Flags and paths
 * belong to the handler, so its routines have to run one after the other. Long work is polled once
 * a frame or moved to a thread with InBackground.
 */
#include "frame/update/asset_package_handler.h"

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "frame/packs/resource_mgr.h"
#include "frame/platform/ip_locator.h"
#include "frame/platform/native_interface.h"
#include "frame/update/background_work.h"
#include "frame/update/coming_update.h"
#include "frame/update/decompressor.h"
#include "frame/update/fallback.h"
#include "frame/update/http_downloader.h"
#include "frame/update/network_checker.h"
#include "frame/update/update_settings.h"
#include "frame/update/version_manager.h"
#include "kit/foundation/web/ip_data.h"

namespace DAvevorizi {
namespace {

using Engine::Application;
using Engine::NextFrame;
using Engine::Path;

// The fallback lists are kept by region. No lookup of the region is made here, so this fixed one
// picks the entries.
constexpr int packageRegion = static_cast<int>(IPLocator::Result::NET_ERROR);

void NotePackage(const std::string& text) { Engine::Log::Info("[AssetPackageHandler] " + text); }

Path ExpansionFolder() { return Application::StorageFolder() / "Android/obb" / Application::Identifier(); }
Path DownloadsFolder() { return Application::PersistentFolder() / "downloads"; }
// One folder for each build, so that DropLeftovers can tell this build's download from those of
// others.
Path DownloadFolder() { return DownloadsFolder() / NativeInterface::Instance()->GetBuildVersion(); }

// Unpacked from where it lies, because a copy would take as much room as the game itself.
std::string PackagedFile(const char* package) {
    return Application::FileOf(Application::PackagedLocation() + '/' + package).value_or("");
}

// What is installed is all that the packages brought. Nobody asks any more for what an older one did.
void DropOlderFiles(const std::vector<std::string>& packages) try {
    const Path installed = ResourceMgr::Instance()->AssetsPath();
    std::set<std::optional<Path>> brought;
    // The small package has to be among them, or its files would be taken for older ones and go. A
    // name that leads out of the folder has no path here and matches no file.
    for (const std::string& package : packages)
        for (const std::string& name : Decompressor::NamesIn(package))
            brought.insert(Engine::PathInside(installed, name));
    // Collected first and removed afterwards, because it is unspecified what a directory iterator
    // shows of files that go while it runs.
    std::vector<Path> older;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(installed))
        if (!entry.is_directory() && !brought.contains(entry.path())) older.push_back(entry.path());
    for (const Path& file : older) std::filesystem::remove(file);
} catch (const std::exception& error) {  // They only take room.
    Engine::Log::Warning(std::string("older content stays: ") + error.what());
}

// The third host of the list, or an empty text when there are fewer than three.
std::string PackageHost() {
    const auto& hosts = updateServers->downloadHosts;
    return hosts.size() > 2 ? hosts[2] : "";
}

// Throws when it fails, with `failure` before the reason.
Engine::Routine Unpack(std::string package, std::string failure,
                       AssetPackageHandler::DecompressRefresh onRefresh, std::set<std::string> only = {}) {
    Decompressor decompressor(package, ResourceMgr::Instance()->AssetsPath(), std::move(only));
    decompressor.Start();
    // Nothing is reported once the work is complete, so the last progress a caller sees may be
    // below 1.
    while (!decompressor.Complete() && !decompressor.IsError()) {
        if (onRefresh) onRefresh(decompressor.Progress());
        co_await NextFrame();
    }
    if (!decompressor.IsError()) co_return;
    failure += decompressor.Error();
    // The routine waits here, so the reference to the decompressor holds, and a damaged package is
    // removed only after the decompressor is disposed of.
    co_await InBackground([&] { decompressor.Dispose(); });
    // Comes before the removal below: a full disk says nothing against the package, and a
    // downloaded one stays for the next attempt.
    if (decompressor.NoRoom()) throw Engine::NoRoomError(failure);
    // Only a download is removed. A package in the app or in the expansion folder stays where it
    // is.
    if (package.starts_with(DownloadFolder().string())) std::filesystem::remove(package);  // It is damaged.
    throw Engine::Error(failure);
}

}  // namespace

// Notes how the work went.
Engine::Routine AssetPackageHandler::Run(Engine::Routine work) {
    // The inner routine has to set _isSucceed itself. One that returns early without throwing thus
    // counts as failed, with nothing in the log.
    _isSucceed = _noRoom = false;
    try {
        co_await work;
    } catch (const std::exception& error) {
        // InstallFiles sets the flag before it unpacks, so an error has to take it back.
        _isSucceed = false;
        // The cast gives null, and so false, for an error of any other type.
        _noRoom = dynamic_cast<const Engine::NoRoomError*>(&error);
        Engine::Log::Error(error.what());
    }
}

Engine::Routine AssetPackageHandler::HandleMiniPackage() { return Run(InstallMiniPackage()); }
Engine::Routine AssetPackageHandler::Handle(DownloadRefresh onDownloadRefresh,
                                            DecompressRefresh onDecompressRefresh) {
    return Run(Install(std::move(onDownloadRefresh), std::move(onDecompressRefresh)));
}
Engine::Routine AssetPackageHandler::Mend(std::vector<std::string> names, FromWeb fromWeb,
                                          DownloadRefresh onDownloadRefresh,
                                          DecompressRefresh onDecompressRefresh) {
    return Run(InstallFiles(std::move(names), fromWeb, std::move(onDownloadRefresh),
                            std::move(onDecompressRefresh)));
}

Engine::Routine AssetPackageHandler::InstallMiniPackage() {
    co_await InBackground([] {
        ComingUpdate::GiveUp();  // Half an update would take the room that the new content needs.
        // Has to come before unpacking, which overwrites patched files. If the app is killed
        // halfway, the list no longer claims a patch level that the mixed files don't have.
        BKUpdateIni::ForgetPatches();
    });
    co_await Unpack(PackagedFile(ResourceMgr::miniAssetsPackageName), "Decompress mini package failed. ",
                    nullptr);
    _isSucceed = true;
    co_await NextFrame();
}

Engine::Routine AssetPackageHandler::Install(DownloadRefresh onDownloadRefresh,
                                             DecompressRefresh onDecompressRefresh) {
    co_await FindPackage(FromWeb::Yes, std::move(onDownloadRefresh));
    // A failed download throws, so what ends here is the case without a package and without a
    // network: no success, but no error in the log either.
    if (!std::filesystem::exists(_packagePath)) co_return;
    // One that an older package left isn't this one's.
    const Path updateFile = Path(ResourceMgr::Instance()->AssetsPath()) / BKUpdateIni::updateInfoFile;
    std::filesystem::remove_all(updateFile);
    // Throws on failure, so nothing below runs after a package that came out only in part, and no
    // older file is dropped for it.
    co_await Unpack(_packagePath, "Decompress failed. ", std::move(onDecompressRefresh));
    co_await NextFrame();
    co_await InBackground([&] {
        auto bytes = Engine::ReadFile(updateFile);
        // This leaves only the work, not the routine. Without an update file in the package the
        // installation still succeeds, but older files and the list in use stay as they are.
        if (!bytes || bytes->empty()) return;
        Engine::Flush(updateFile.parent_path());  // It vouches for all the others.
        // Catches its own errors, so a file that can't be removed doesn't keep the new list from
        // being written.
        DropOlderFiles({_packagePath, PackagedFile(ResourceMgr::miniAssetsPackageName)});
        // Comes last: until here the list in use is the earlier one, so a run that is killed
        // before doesn't pass for this package's version.
        Engine::ReplaceFile(BKUpdateIni::updateIniPath(), *bytes);
    });
    _isSucceed = true;
    co_await NextFrame();
}

Engine::Routine AssetPackageHandler::InstallFiles(std::vector<std::string> names, FromWeb fromWeb,
                                                  DownloadRefresh onDownloadRefresh,
                                                  DecompressRefresh onDecompressRefresh) {
    // Done before any file is replaced, because what is noted of a patched file needn't fit the
    // packaged one.
    co_await InBackground([&] { BKUpdateIni::ForgetFiles(names); });
    co_await FindPackage(fromWeb, std::move(onDownloadRefresh));
    const std::set<std::string> wanted(names.begin(), names.end());
    // Success means that the full package was there. With the small one the routine may end
    // without an error and still not count as succeeded, since some of the wanted files may not be
    // in it.
    _isSucceed = std::filesystem::exists(_packagePath);
    if (_isSucceed)
        co_await Unpack(_packagePath, "Decompress failed. ", std::move(onDecompressRefresh), wanted);
    else
        co_await Unpack(PackagedFile(ResourceMgr::miniAssetsPackageName), "Decompress mini package failed. ",
                        nullptr, wanted);
}

// None when it would have to be downloaded, and may not be or there is no network.
Engine::Routine AssetPackageHandler::FindPackage(FromWeb fromWeb, DownloadRefresh onDownloadRefresh) {
    if (ResourceMgr::Instance()->HasAssetPackageInternal()) {
        _packageName = ResourceMgr::assetsPackageName;
        _packagePath = PackagedFile(ResourceMgr::assetsPackageName);
    } else {
        // The name serves twice: for the file in the expansion folder and, in DownloadPackage, as
        // the last part of the address.
        _packageName = NativeInterface::Instance()->GetExPackName();
        _packagePath = ExpansionFolder() / _packageName;
    }
    co_await NextFrame();
    // The connection is checked last, and so not at all when the package is there or may not be
    // downloaded.
    if (!std::filesystem::exists(_packagePath) && fromWeb == FromWeb::Yes &&
        NetworkChecker::CheckConnection())
        co_await DownloadPackage(onDownloadRefresh);
}

// The callback may come by reference because FindPackage holds it until this routine has ended.
Engine::Routine AssetPackageHandler::DownloadPackage(const DownloadRefresh& onRefresh) {
    auto versions = VersionManager::Instance();
    co_await versions->LoadEngineVersion();
    const int packaged = versions->Ini()->GetResVersion();

    auto request = Engine::WebRequest::Get(versions->Ini()->GetRemoteIniUrl());
    request.SetTimeout(5);
    co_await request.Send();
    if (request.Failed()) {
        // Kept before the fallbacks are asked, because they work on the same request. If they fail
        // too, the first error is the one to be thrown.
        Engine::Error failure("Download remote ini error: " + request.Error());
        co_await AskFallbacks(request, FallbackIniAddresses(request.Url(), packageRegion), 5,
                              "[AssetPackageHandler] 新的ini请求URL为：",
                              "[AssetPackageHandler] IP地址轮询成功，对应URL ：");
        if (request.Failed()) throw failure;
    }
    BKUpdateIni remote;
    remote.LoadText(request.Bytes());

    // What an older server announces has other bytes than this app's package.
    const std::string md5 = remote.GetResVersion() >= packaged ? remote.GetObbMd5() : "";
    const std::string address = remote.GetObbUrl() + '/' + _packageName;
    Engine::Log::Info("obbUrl " + address);
    Engine::Log::Info("obbMd5 " + md5 + " local " + std::to_string(packaged) + " remote " +
                      std::to_string(remote.GetResVersion()));
    std::filesystem::create_directories(DownloadFolder());
    // From here on the path may name a file that is only partly there. Its callers just look
    // whether it exists, so a failed download has to end in a throw.
    _packagePath = DownloadFolder() / _packageName;

    std::string error;
    co_await Download(address, md5, "", onRefresh, error);
    if (error.empty()) co_return;
    for (const auto& [url, host] :
         AddressesByNumber(address, PackageHost(), BKPublic::IPData::BrandDownloadHostIPs(packageRegion))) {
        // A text of its own for each attempt, so that the error of the first address is still
        // there for the throw at the end.
        std::string again;
        NotePackage("新的OBB请求URL为：" + url);
        NotePackage("开始下载OBB包");
        co_await Download(url, md5, host, onRefresh, again);
        if (again.empty()) co_return;
        Engine::Log::Error("[AssetPackageHandler] newdownloader.Error !" + again);
    }
    throw Engine::Error("downloader.Error !" + error);
}

// Goes on where the line broke, in this run or an earlier one, while that brings more of the package.
Engine::Routine AssetPackageHandler::Download(const std::string& address, const std::string& md5,
                                              const std::string& replacedHost,
                                              const DownloadRefresh& onRefresh, std::string& error) {
    auto package = PackageInfo::Load(DownloadFolder() / PackageInfo::fileName);
    // An earlier record serves only for the same place and digest. The address isn't compared but
    // replaced, so another server can go on with what the first one began.
    if (!package || package->path != _packagePath || package->md5 != md5)
        package = std::make_shared<PackageInfo>(_packageName, address, _packagePath, md5);
    package->address = address;
    std::int64_t come = 0, before = 0;
    bool isWorthIt = false;
    do {
        HttpDownloader downloader(package, replacedHost);
        downloader.Start();
        while (!downloader.Complete()) {
            if (onRefresh)
                onRefresh(static_cast<int>(downloader.CurByteNum()),
                          static_cast<int>(downloader.TotalSize()));
            co_await NextFrame();
        }
        co_await NextFrame();
        // Each round overwrites the error, so one that succeeds clears what the round before it
        // left.
        error = downloader.Error();
        // Thrown rather than returned in `error`, which also ends the loop over the other
        // addresses: none of them would bring more room.
        if (downloader.NoRoom()) throw Engine::NoRoomError("downloader.Error !" + error);
        // Without a modification date there is no telling whether the rest still belongs to the
        // same file, so no further round is made.
        isWorthIt = !error.empty() && downloader.WorthAnother() && !package->lastModified.empty();
        // Rounds that reach 100, 250 and 250 bytes compare 100 with 0, 250 with 100 and 250 with
        // 250, so the third is the last.
        before = std::exchange(come, downloader.CurByteNum());
    } while (isWorthIt && come > before);
}

Engine::Routine AssetPackageHandler::DropLeftovers() {
    co_await InBackground([own = DownloadFolder()] {
        std::error_code ignored;
        std::filesystem::remove_all(ResourceMgr::Instance()->PackageTempPath(), ignored);
        using Folders = std::filesystem::directory_iterator;
        // A missing folder gives the end iterator at once, and so does a failed step, so neither
        // throws.
        for (Folders folder(DownloadsFolder(), ignored); folder != Folders(); folder.increment(ignored))
            if (folder->path() != own) std::filesystem::remove_all(*folder, ignored);
    });
}

// The record of the download lies in the same folder and goes too, so a later download starts from
// nothing.
void AssetPackageHandler::DropDownload() {
    std::error_code ignored;
    std::filesystem::remove_all(DownloadsFolder(), ignored);
}

void AssetPackageHandler::CopyAssets(const std::string& sourceDir, const std::string& targetDir) {
    using enum std::filesystem::copy_options;
    // Makes the parents as well, where the copy would make only the last folder. Errors of both
    // calls reach the caller.
    std::filesystem::create_directories(targetDir);
    std::filesystem::copy(sourceDir, targetDir, recursive | overwrite_existing);
}

}  // namespace DAvevorizi
