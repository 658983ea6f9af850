#include "frame/update/updater_helper.h"

#include <algorithm>
#include <deque>
#include <limits>
#include <set>

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/device/application.h"
#include "frame/update/app_version.h"
#include "frame/update/background_work.h"
#include "frame/update/coming_update.h"
#include "frame/update/fallback.h"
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
constexpr std::int64_t leastFileLimit = 128 << 20;  // The list may be wrong about a file's size.
// As many as browsers ask one server for. Some servers let more connections wait.
constexpr std::size_t mostFilesAtOnce = 6;
constexpr std::int64_t mostBytesAtOnce = 16 << 20;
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

}  // namespace

const char* NameOf(UpdaterError error) {
    constexpr const char* names[] = {"RemoteIniUrlError",      "GetRemoteIniError",  "LoadRemoteIniFailed",
                                     "IllegalPatchUrl",        "GetPatchIniFailed",  "LoadPatchIniFailed",
                                     "DownloadResourceFailed", "SaveResourceFailed", "CheckMD5Exception",
                                     "FailExceedTheLimit"};
    return names[static_cast<int>(error)];
}

struct UpdaterHelper::Failure : Engine::Error {
    Failure(UpdaterError error, std::string_view text, const auto&... facts)
        : Error("[Update][" + std::string(NameOf(error)) + "]" +
                Format(text, std::vector<Engine::FormatArgument>{facts...})),
          error(error) {}
    Failure(const std::string& fileName, const std::exception& reason)
        : Failure(UpdaterError::SaveResourceFailed, "Write file failed, {0}, reason: {1}", fileName,
                  reason.what()) {
        noRoom = dynamic_cast<const Engine::NoRoomError*>(&reason);
    }

    UpdaterError error;
    bool noRoom = false;
};

struct UpdaterHelper::Asked {
    std::string name;
    WebRequest request;
    std::int64_t size;
    std::optional<Failure> failure = {};
};

Engine::Routine UpdaterHelper::UseFile(std::string fileName, auto work) {
    try {
        co_await InBackground(std::move(work));
    } catch (const std::exception& error) {
        throw Failure(fileName, error);
    }
}

void UpdaterHelper::RestartUpdater(const std::string& reason) {
    noRoom = false;
    NoteUpdate("RestartUpdater for reason: \"" + reason + "\", trytimes: " + std::to_string(tryTimes));
    ++tryTimes;
    StartRoutine(BeginUpdate());
}

void UpdaterHelper::HandleError(UpdaterError error, const std::string& message) {
    Engine::Log::Error(message);
    if (error == UpdaterError::GetRemoteIniError || error == UpdaterError::LoadRemoteIniFailed)
        remoteIniUrl = BKUpdateIni::KnownUrlAfter(remoteIniUrl);
    if (tryTimes >= tryTimeLimit) {
        Engine::Log::Error("[Update][FailExceedTheLimit] ReStartUpdater exceed the limit!");
        OnError({UpdaterError::FailExceedTheLimit});
    } else if (tryTimes >= 1 && tryTimes % reportEvery == 0) {
        OnError({error});
    } else {
        RestartUpdater(message);
    }
}

void UpdaterHelper::UpdateProgress(std::int64_t total, std::int64_t finished) const {
    OnChange({Clamp(total), Clamp(finished)});
}

Engine::Routine UpdaterHelper::BeginUpdate() {
    NoteUpdate("BeginUpdate");
    std::optional<Failure> failure;
    try {
        co_await InBackground([] {  // The preferences lie beside the game's files.
            Engine::RemoveUnfinished(Engine::Application::PersistentFolder().parent_path());
        });
        co_await Update();
    } catch (const Failure& thrown) {
        failure = thrown;
    } catch (const std::exception& error) {
        failure.emplace(UpdaterError::SaveResourceFailed, "{0}", error.what());
    }
    if (!failure) co_return;
    noRoom = failure->noRoom;
    HandleError(failure->error, failure->what());
}

Engine::Routine UpdaterHelper::Update() {
    using enum UpdaterError;
    BKUpdateIni remote;
    co_await FetchRemoteIni(remote);
    if (remote.GetRemoteIniUrl() != remoteIniUrl) {
        FollowNewUrl(remote.GetRemoteIniUrl());
        co_return;
    }
    co_await UseFile(BKUpdateIni::updateInfoFile, [&] { BKUpdateIni::UpdateRemoteIniUrl(remoteIniUrl); });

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
    if (remoteBundleVer.empty()) throw Failure(LoadRemoteIniFailed, "RemoteBundleVersion is Empty");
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
        rootPatchHost = "";
        if (!BKUpdateIni::IsWebAddress(rootPatchUrl))
            throw Failure(IllegalPatchUrl, "Illegal rootPatchUrl: {0}", rootPatchUrl);
        co_await FetchPatchIni();
        co_await InstallPatch(remote.GetResVersion());
        NoteUpdate("Ready to start game");
        co_await Engine::Seconds(0.1f);
    } else {
        co_await UseFile(BKUpdateIni::updateInfoFile, [] { ComingUpdate::KeepOnly({}); });
    }
    OnComplete();
}

Engine::Routine UpdaterHelper::FetchRemoteIni(BKUpdateIni& remote) {
    using enum UpdaterError;
    remoteIniUrl = BKUpdateIni::FindRemoteIniUrl(remoteIniUrl);
    Engine::Log::Info("RemoteIniUrl:" + remoteIniUrl);
    if (remoteIniUrl.empty())
        throw Failure(RemoteIniUrlError, "LoadRemoteIniUrl failed, Url refrence null or empty");

    auto request = WebRequest::Get(remoteIniUrl);
    request.SetTimeout(5);
    co_await request.Send();
    if (request.Failed()) {
        Failure failure(GetRemoteIniError, "GetUrl {0} failed for {1}", request.Url(), request.Error());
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
        throw Failure(LoadRemoteIniFailed, "LoadRemoteIni:{0} Exception.{1}", remoteIniUrl,
                      "no UpdateInfoUrl in it");
}

// It is kept once it has answered.
void UpdaterHelper::FollowNewUrl(const std::string& url) {
    using enum UpdaterError;
    if (!BKUpdateIni::IsWebAddress(url))
        throw Failure(LoadRemoteIniFailed, "LoadRemoteIni:{0} Exception.{1}", remoteIniUrl,
                      "it names no address on the web");
    remoteIniUrl = url;
    if (tryTimes >= tryTimeLimit) throw Failure(LoadRemoteIniFailed, "New RemoteIniUrl Updated");
    RestartUpdater("New RemoteIniUrl Updated");
}

Engine::WebRequest UpdaterHelper::RequestPatchFile(const std::string& fileName) {
    return WebRequest::GetFrom({rootPatchUrl + '/' + fileName, rootPatchHost});
}

Engine::Routine UpdaterHelper::FetchPatchIni() {
    using enum UpdaterError;
    const std::string file = std::string("/") + BKUpdateIni::patchInfoFile;
    patchIni = std::make_shared<BKUpdateIni>();
    auto request = RequestPatchFile(BKUpdateIni::patchInfoFile);
    request.SetTimeout(10);
    co_await request.Send();
    if (request.Failed()) {
        Failure failure(GetPatchIniFailed, "GetUrl {0} failed for {1}", request.Url(), request.Error());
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
        throw Failure(LoadPatchIniFailed, "LoadPatchIni:{0} Exception. {1}", request.Url(),
                      "it is no whole patch list");
    patchIni = list;
}

Engine::Routine UpdaterHelper::InstallPatch(int version) {
    BKUpdateIni ini;
    std::set<std::string> changed;
    std::vector<std::string> missing;
    std::int64_t total = 0;
    co_await UseFile(BKUpdateIni::patchInfoFile, [&] {
        ini = BKUpdateIni::LocalUpdateIni();
        for (const auto& [name, digest] : patchIni->GetFiles()) {
            std::string localMd5 = ini.GetFileMD5(name), remoteMd5 = patchIni->GetFileMD5(name);
            if (localMd5 == remoteMd5) continue;
            changed.insert(name);
            ini["MD5"].Set(name, remoteMd5);
            if (ComingUpdate::Has(name, remoteMd5)) continue;
            missing.push_back(name);
            total += patchIni->GetFileSize(name);
            NoteUpdate("Add to download: " + name);
            NoteUpdate("localmd5: " + localMd5 + ", remotemd5: " + remoteMd5);
        }
        ComingUpdate::KeepOnly(changed);
        if (std::cmp_less(std::filesystem::space(Engine::Application::PersistentFolder()).available, total))
            throw Engine::NoRoomError("there is no room for the update");
    });
    co_await Download(std::move(missing), total);
    co_await UseFile(BKUpdateIni::updateInfoFile, [&] {
        ini.SetResVersion(version);
        ComingUpdate::KeepOnly(changed);
        ComingUpdate::Install(ini);
    });
}

// While some files are checked and written, the next ones are on their way. What comes after a failure is
// kept, too, and the next attempt needn't ask for it; only a server that fails all the time is left alone.
Engine::Routine UpdaterHelper::Download(std::vector<std::string> fileNames, std::int64_t total) {
    if (!fileNames.empty() && !confirmUpdate) {
        OnFindPatch({Clamp(total)});
        while (!confirmUpdate) co_await Engine::NextFrame();
    }
    NoteUpdate("Begin download");
    UpdateProgress(total, 0);

    std::int64_t finished = 0, onTheirWay = 0;
    std::size_t failuresInARow = 0;
    std::optional<Failure> firstFailure;
    std::deque<Asked> asked;
    auto askForMore = [&, next = fileNames.begin()] mutable {
        while (next != fileNames.end() && failuresInARow < mostFilesAtOnce &&
               asked.size() < mostFilesAtOnce && onTheirWay < mostBytesAtOnce) {
            asked.push_back(Ask(*next++));
            onTheirWay += asked.back().size;
        }
    };
    for (askForMore(); !asked.empty(); askForMore()) {
        co_await Engine::Until([&] { return asked.front().request.Done(); });
        std::vector<Asked> come;
        for (; !asked.empty() && asked.front().request.Done(); asked.pop_front()) {
            onTheirWay -= asked.front().size;
            come.push_back(std::move(asked.front()));
        }
        askForMore();
        co_await InBackground([&] {
            for (Asked& file : come) file.failure = Keep(file);
        });
        for (const Asked& file : come) {
            failuresInARow = file.failure ? failuresInARow + 1 : 0;
            if (!firstFailure) firstFailure = file.failure;
            if (!file.failure) UpdateProgress(total, finished += file.size);
        }
    }
    if (firstFailure) throw Failure(*firstFailure);
}

UpdaterHelper::Asked UpdaterHelper::Ask(const std::string& fileName) {
    Asked asked{fileName, RequestPatchFile(fileName), patchIni->GetFileSize(fileName)};
    asked.request.SetPatience(10);
    asked.request.SetLimit(std::max(asked.size, leastFileLimit));
    NoteUpdate("Downloading: " + asked.request.Url());
    asked.request.Send();
    return asked;
}

std::optional<UpdaterHelper::Failure> UpdaterHelper::Keep(const Asked& file) try {
    using enum UpdaterError;
    const auto& [name, request, size, failure] = file;
    if (request.Failed())
        return Failure(DownloadResourceFailed, "Download failed, url: {0} error: {1}", request.Url(),
                       request.Error());
    const std::string digest = Engine::Md5::HexOf(request.Bytes(), Engine::HexCase::Upper),
                      wanted = patchIni->GetFileMD5(name);
    if (digest != wanted)
        return Failure(CheckMD5Exception, "MD5 Do not match {0}, {1} : {2}", name, digest, wanted);
    ComingUpdate::Keep(name, request.Bytes());
    return std::nullopt;
} catch (const Engine::NoRoomError& error) {
    ComingUpdate::KeepOnly({});  // They would leave no room for anything else.
    return Failure(file.name, error);
} catch (const std::exception& error) {
    return Failure(file.name, error);
}

}  // namespace DAvevorizi
