#pragma once

#include <string>

#include "engine/net/web_request.h"
#include "engine/scene/component.h"
#include "frame/update/update_ini.h"

namespace DAvevorizi {

enum class UpdaterError {
    RemoteIniUrlError,
    GetRemoteIniError,
    LoadRemoteIniFailed,
    IllegalPatchUrl,
    GetPatchIniFailed,
    LoadPatchIniFailed,
    DownloadResourceFailed,
    SaveResourceFailed,
    CheckMD5Exception,
    FailExceedTheLimit
};
const char* NameOf(UpdaterError error);

// Counts are bytes.
struct UpdaterOnChange {
    int totalCount, finishedCount;
};
struct UpdaterOnNewBundle {
    std::string newBundleVer, appDownloadUrl, md5;
};
struct UpdaterOnError {
    UpdaterError error;
};
struct UpdaterOnFindPatch {
    int totalSize;
};

// Brings the installed content up to the server's newest patch. An attempt that fails is followed by the next
// one, up to a limit; every fifth failure is told instead, and its listener may restart. What was installed
// stays as it is until all of the patch has come.
class UpdaterHelper : public Engine::Component {
public:
    Engine::Event<const UpdaterOnChange&> OnChange;
    Engine::Event<const UpdaterOnNewBundle&> OnNewBundle;
    Engine::Event<const UpdaterOnError&> OnError;
    Engine::Event<> OnComplete;
    Engine::Event<const UpdaterOnFindPatch&> OnFindPatch;  // The download waits for ConfirmUpdate.

    void StartUpdater() { RestartUpdater("First Start Game"); }
    void RestartUpdater(const std::string& reason);
    void ConfirmUpdate() { confirmUpdate = true; }
    bool NoRoom() const { return noRoom; }  // The last file that couldn't be saved found the disk full.

    // Of the current attempt; repairs of single files use them.
    static inline std::string rootPatchUrl;
    static inline std::string rootPatchHost;  // Whose number stands in that address; empty for a name.
    static inline std::shared_ptr<BKUpdateIni> patchIni;
    static Engine::WebRequest RequestPatchFile(const std::string& fileName);

private:
    struct Failure;
    struct Asked;  // A file on its way.

    Engine::Routine BeginUpdate();  // One attempt.
    Engine::Routine Update();       // Throws a Failure.
    Engine::Routine FetchRemoteIni(BKUpdateIni& remote);
    Engine::Routine FetchPatchIni();
    Engine::Routine InstallPatch(int version);
    Engine::Routine Download(std::vector<std::string> fileNames, std::int64_t total);
    static Asked Ask(const std::string& fileName);
    static std::optional<Failure> Keep(const Asked& file);
    void FollowNewUrl(const std::string& url);
    Engine::Routine UseFile(std::string fileName, auto work);  // Off the main thread.
    void HandleError(UpdaterError error, const std::string& message);
    void UpdateProgress(std::int64_t total, std::int64_t finished) const;

    std::string remoteIniUrl;
    std::string localBundleVer = "0.0.0";
    int tryTimes = 0;
    bool confirmUpdate = false, noRoom = false;
};

}  // namespace DAvevorizi
