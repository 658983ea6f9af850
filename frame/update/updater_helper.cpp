#include "frame/update/updater_helper.h"

#include <algorithm>
#include <limits>
#include <set>

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "frame/update/app_version.h"
#include "frame/update/asset_package_handler.h"
#include "frame/update/background_work.h"
#include "frame/update/coming_update.h"
#include "frame/update/disk_room.h"
#include "frame/update/fallback.h"
#include "frame/update/network_checker.h"
#include "frame/update/patch_download.h"
#include "frame/update/update_settings.h"
#include "frame/update/version_manager.h"
#include "kit/foundation/web/ip_data.h"

namespace DAvevorizi {

const Engine::SettingsGroup<UpdateSettings> updateServers("update");

namespace {

using Engine::Format;
using Engine::WebRequest;

constexpr int tryTimeLimit = 15;
constexpr int tryTimesIPTurn = 5;  // Servers are asked by number only after so many attempts.
constexpr int reportEvery = 5;
constexpr std::size_t mostInVain = 1 << 20;  // Bytes that may be fetched again without asking the player.
constexpr int unknownRegion = 0;  // The row of fall-back addresses for a device that can't tell where it is.

void NoteUpdate(const std::string& text) { Engine::Log::Info("[UpdaterHelper] " + text); }

int Clamp(std::int64_t bytes) {
    return static_cast<int>(std::min<std::int64_t>(bytes, std::numeric_limits<int>::max()));
}

// The patch list's addresses by the numbers of the download server that it names.
std::vector<Engine::ServerAddress> FallbackPatchAddresses(const std::string& url) {
    using BKPublic::IPData;
    const auto tables = {IPData::OpsDownloadHostIPs, IPData::DownloadHostIPs, IPData::BrandDownloadHostIPs};
    const auto& hosts = updateServers->downloadHosts;
    for (std::size_t i = 0; i < std::min(hosts.size(), tables.size()); ++i) {
        const std::string& host = hosts[i];
        if (!url.contains(host)) continue;
        NoteUpdate(host);
        return AddressesByNumber(url, host, tables.begin()[i](unknownRegion));
    }
    Engine::Log::Error("出现未知域名URL：" + url);
    return {};
}

// What a patch brings to this phone.
struct Changes {
    BKUpdateIni ini;                   // Of the content with the patch.
    std::vector<std::string> missing;  // Files that haven't come yet.
    std::int64_t total = 0;            // Their bytes.
};

// Throws when there is no room for them.
Changes FindChanges(const BKUpdateIni& patch) {
    Changes changes{BKUpdateIni::LocalUpdateIni()};
    std::set<std::string> come;
    std::int64_t room = 0;
    for (const auto& [name, digest] : patch.GetFiles()) {
        std::string localMd5 = changes.ini.GetFileMD5(name), remoteMd5 = patch.GetFileMD5(name);
        if (localMd5 == remoteMd5) continue;
        changes.ini["MD5"].Set(name, remoteMd5);
        if (ComingUpdate::Has(name, remoteMd5)) {
            come.insert(name);
            continue;
        }
        changes.missing.push_back(name);
        changes.total += patch.GetFileSize(name);
        room += BlocksOf(patch.GetFileSize(name));
        NoteUpdate("Add to download: " + name);
        NoteUpdate("localmd5: " + localMd5 + ", remotemd5: " + remoteMd5);
    }
    ComingUpdate::KeepOnly(come);
    auto fits = [&] { return HasRoomFor(room, Engine::Application::PersistentFolder()); };
    if (changes.missing.empty() || fits()) return changes;
    AssetPackageHandler::DropDownload();
    if (!fits()) throw Engine::NoRoomError("there is no room for the update");
    return changes;
}

}  // namespace

const char* NameOf(UpdaterError error) {
    constexpr const char* names[] = {"RemoteIniUrlError",      "GetRemoteIniError",  "LoadRemoteIniFailed",
                                     "IllegalPatchUrl",        "GetPatchIniFailed",  "LoadPatchIniFailed",
                                     "DownloadResourceFailed", "SaveResourceFailed", "CheckMD5Exception",
                                     "FailExceedTheLimit"};
    return names[static_cast<int>(error)];
}

Engine::Routine UpdaterHelper::UseFile(std::string fileName, auto work) {
    try {
        co_await InBackground(std::move(work));
    } catch (const std::exception& error) {
        throw UpdateFailure(fileName, error);
    }
}

Engine::Routine UpdaterHelper::Try(std::string reason) {
    silence = Engine::Seconds(PatchDownload::longestSilence);
    while (!reason.empty()) {
        NoteUpdate("RestartUpdater for reason: \"" + reason + "\", trytimes: " + std::to_string(tryTimes));
        ++tryTimes;
        reason = "";
        std::optional<UpdateFailure> failure;
        try {
            co_await Update(reason);
        } catch (const UpdateFailure& thrown) {
            failure = thrown;
        } catch (const std::exception& error) {
            failure.emplace(UpdaterError::SaveResourceFailed, "{0}", error.what());
        }
        if (!failure) continue;
        const bool wasLong = silence.Done() || failure->inVain > mostInVain;
        while (wasLong && tryTimes % reportEvery != 0) ++tryTimes;  // It counts as five.
        if (Tell(*failure)) continue;
        reason = failure->what();
        co_await Engine::Seconds(PauseAfter(*failure));
    }
}

// A server that was there a moment ago may only begin anew.
float UpdaterHelper::PauseAfter(const UpdateFailure& failure) const {
    const bool isAway = failure.serverIsBusy || (failure.noAnswer && NetworkChecker::CheckConnection());
    if (hasAnswered && isAway) return static_cast<float>(tryTimes % reportEvery);
    return failure.serverIsBusy ? 1 : 0;
}

bool UpdaterHelper::Tell(const UpdateFailure& failure) {
    using enum UpdaterError;
    Engine::Log::Error(failure.what());
    noRoom = failure.noRoom;
    if (failure.error == GetRemoteIniError || failure.error == LoadRemoteIniFailed)
        remoteIniUrl = BKUpdateIni::KnownUrlAfter(remoteIniUrl);
    if (tryTimes >= tryTimeLimit) {
        Engine::Log::Error("[Update][FailExceedTheLimit] ReStartUpdater exceed the limit!");
        OnError({FailExceedTheLimit});
        return true;
    }
    const bool isTold = noRoom || tryTimes % reportEvery == 0;
    if (isTold) OnError({failure.error});
    return isTold;
}

void UpdaterHelper::UpdateProgress(std::int64_t total, std::int64_t finished) const {
    OnChange({Clamp(total), Clamp(finished)});
}

Engine::Routine UpdaterHelper::Update(std::string& reason) {
    using enum UpdaterError;
    NoteUpdate("BeginUpdate");
    co_await InBackground([] {  // The preferences lie beside the game's files.
        Engine::RemoveUnfinished(Engine::Application::PersistentFolder().parent_path());
    });
    BKUpdateIni remote;
    co_await FetchRemoteIni(remote);
    hasAnswered = true;
    if (remote.GetRemoteIniUrl() != remoteIniUrl) {
        FollowNewUrl(remote.GetRemoteIniUrl());
        reason = "New RemoteIniUrl Updated";
        co_return;
    }
    co_await InBackground([&] { BKUpdateIni::UpdateRemoteIniUrl(remoteIniUrl); });

    NoteUpdate("Compare bundleversion");
    try {
        BKUpdateIni packaged;
        co_await InBackground([&] { packaged.LoadText(BKUpdateIni::ReadEngineIni()); });
        localBundleVer = packaged.GetBundleVersion();
    } catch (const Engine::Error& error) {
        Engine::Log::Error(error.what());
    }
    auto versions = VersionManager::Instance();
    versions->SetRemoteCommonVersion(remote.GetCommonVersion());
    versions->SetReviewVersion(remote.GetReviewVersion());
    if (versions->IsReviewVersion()) {
        OnComplete();
        co_return;
    }
    std::string remoteBundleVer = remote.GetBundleVersion();
    if (remoteBundleVer.empty()) throw UpdateFailure(LoadRemoteIniFailed, "RemoteBundleVersion is Empty");
    if (CompareAppVersions(remoteBundleVer, localBundleVer) > 0) {
        OnNewBundle({remoteBundleVer, remote.GetAppUrl(), remote.GetAppPackageMd5()});
        NoteUpdate("localBundleVer:" + localBundleVer + " remoteBundleVer:" + remoteBundleVer);
        co_return;
    }

    NoteUpdate("Anylise remote ini");
    int installed = 0;
    co_await UseFile(BKUpdateIni::updateInfoFile, [&] { installed = BKUpdateIni::GetLocalResVersion(); });
    NoteUpdate(Format("resver local: {0}, remote {1}", installed, remote.GetResVersion()));
    if (installed < remote.GetResVersion()) {
        rootPatchUrl = remote.GetPatchUrl();
        while (rootPatchUrl.ends_with('/')) rootPatchUrl.pop_back();  // Some stores find nothing behind two.
        rootPatchHost = "";
        if (!BKUpdateIni::IsWebAddress(rootPatchUrl))
            throw UpdateFailure(IllegalPatchUrl, "Illegal rootPatchUrl: {0}", rootPatchUrl);
        co_await FetchPatchIni();
        co_await InstallPatch(installed, remote.GetResVersion());
        NoteUpdate("Ready to start game");
        co_await Engine::Seconds(0.1f);
    } else {
        co_await InBackground(&ComingUpdate::GiveUp);
    }
    OnComplete();
}

Engine::Routine UpdaterHelper::FetchRemoteIni(BKUpdateIni& remote) {
    using enum UpdaterError;
    remoteIniUrl = BKUpdateIni::FindRemoteIniUrl(remoteIniUrl);
    Engine::Log::Info("RemoteIniUrl:" + remoteIniUrl);
    if (remoteIniUrl.empty())
        throw UpdateFailure(RemoteIniUrlError, "LoadRemoteIniUrl failed, Url refrence null or empty");

    auto request = WebRequest::Get(remoteIniUrl);
    request.SetTimeout(5 * std::min(tryTimes, 4));  // Some lines take seconds for each way.
    co_await request.Send();
    if (request.Failed()) {
        UpdateFailure failure(GetRemoteIniError, "GetUrl {0} failed for {1}", request);
        if (tryTimes > tryTimesIPTurn) {
            NoteUpdate("IP地址：" + std::to_string(unknownRegion));
            co_await AskFallbacks(request, FallbackIniAddresses(remoteIniUrl, unknownRegion), 5,
                                  "[UpdaterHelper] 新的ini请求URL为：",
                                  "[UpdaterHelper] IP地址轮询成功，对应URL ：");
        }
        if (request.Failed()) throw failure;
    }

    NoteUpdate("LoadRemoteIni");
    remote.LoadText(request.Bytes());
    // Any page of a hotel's network is an answer, too.
    if (remote.GetRemoteIniUrl().empty())
        throw UpdateFailure(LoadRemoteIniFailed, "LoadRemoteIni:{0} Exception.{1}", remoteIniUrl,
                            "no UpdateInfoUrl in it");
}

// It is kept once it has answered.
void UpdaterHelper::FollowNewUrl(const std::string& url) {
    using enum UpdaterError;
    if (!BKUpdateIni::IsWebAddress(url))
        throw UpdateFailure(LoadRemoteIniFailed, "LoadRemoteIni:{0} Exception.{1}", remoteIniUrl,
                            "it names no address on the web");
    remoteIniUrl = url;
    if (tryTimes >= tryTimeLimit) throw UpdateFailure(LoadRemoteIniFailed, "New RemoteIniUrl Updated");
}

Engine::WebRequest UpdaterHelper::RequestPatchFile(const std::string& fileName) {
    return WebRequest::GetFrom({rootPatchUrl + '/' + fileName, rootPatchHost});
}

Engine::Routine UpdaterHelper::FetchPatchIni() {
    using enum UpdaterError;
    const std::string file = std::string("/") + BKUpdateIni::patchInfoFile;
    patchIni = std::make_shared<BKUpdateIni>();
    auto request = RequestPatchFile(BKUpdateIni::patchInfoFile);
    request.SetPatience(5 + 5 * std::min(tryTimes, 4));  // The list may be long, and the line narrow.
    co_await request.Send();
    if (request.Failed()) {
        UpdateFailure failure(GetPatchIniFailed, "GetUrl {0} failed for {1}", request);
        if (tryTimes > tryTimesIPTurn) {
            auto addresses = FallbackPatchAddresses(request.Url());
            co_await AskFallbacks(request, addresses, 10, "[UpdaterHelper] 新的patch请求URL为：",
                                  "[UpdaterHelper] 新的Patch请求IP地址轮询成功，对应URL：");
            if (!request.Failed()) {
                rootPatchUrl = Engine::ReplaceAll(request.Url(), file, "");
                rootPatchHost =
                    std::ranges::find(addresses, request.Url(), &Engine::ServerAddress::url)->host;
            }
        }
        if (request.Failed()) throw failure;
    }

    NoteUpdate("LoadPatchIni");
    auto list = std::make_shared<BKUpdateIni>();
    list->LoadText(request.Bytes());
    if (!list->IsWholePatchList())  // Some page of a hotel, or half an upload.
        throw UpdateFailure(LoadPatchIniFailed, "LoadPatchIni:{0} Exception. {1}", request.Url(),
                            "it is no whole patch list");
    patchIni = list;
}

// A cache may still have the list of an older version, or the studio announces the new one with the older
// address. What that brings counts as the older version, so that the next start asks again.
Engine::Routine UpdaterHelper::InstallPatch(int installed, int announced) {
    const int listed = patchIni->GetResVersion();  // 0 where a studio wrote the list by hand.
    const int version = listed == 0 ? announced : std::min(listed, announced);
    if (version < announced)
        Engine::Log::Error(Format("[UpdaterHelper] {0} has the list of version {1}, but {2} is announced",
                                  rootPatchUrl, listed, announced));
    if (version < installed) co_return;
    Changes changes;
    co_await UseFile(BKUpdateIni::patchInfoFile, [&] { changes = FindChanges(*patchIni); });
    co_await Download(std::move(changes.missing), changes.total);
    co_await UseFile(BKUpdateIni::updateInfoFile, [&] {
        changes.ini.SetResVersion(version);
        ComingUpdate::Install(changes.ini);
    });
}

Engine::Routine UpdaterHelper::Download(std::vector<std::string> fileNames, std::int64_t total) {
    if (!fileNames.empty() && !confirmUpdate) {
        OnFindPatch({Clamp(total)});
        while (!confirmUpdate) co_await Engine::NextFrame();
    }
    NoteUpdate("Begin download");
    UpdateProgress(total, 0);
    PatchDownload download(std::move(fileNames), lineBroke, [this, total](std::int64_t finished) {
        silence = Engine::Seconds(PatchDownload::longestSilence);
        UpdateProgress(total, finished);
    });
    lineBroke = true;
    co_await download.Run();
    lineBroke = false;
}

}  // namespace DAvevorizi
