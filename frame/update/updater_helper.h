#pragma once

#include <string>

#include "engine/net/web_request.h"
#include "engine/scene/component.h"
#include "frame/update/update_failure.h"
#include "frame/update/update_ini.h"

namespace DAvevorizi {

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
// one, up to a limit. Every fifth failure is told instead, and its listener may restart. So is one that ends
// a long silence or brought much in vain, and a full disk, which only the player can help. What was installed
// stays as it is until all of the patch has come.
class UpdaterHelper : public Engine::Component {
public:
    Engine::Event<const UpdaterOnChange&> OnChange;
    Engine::Event<const UpdaterOnNewBundle&> OnNewBundle;
    Engine::Event<const UpdaterOnError&> OnError;
    Engine::Event<> OnComplete;
    Engine::Event<const UpdaterOnFindPatch&> OnFindPatch;  // The download waits for ConfirmUpdate.

    void StartUpdater() { RestartUpdater("First Start Game"); }
    void RestartUpdater(const std::string& reason) { StartRoutine(Try(reason)); }
    void ConfirmUpdate() { confirmUpdate = true; }
    bool NoRoom() const { return noRoom; }  // The last failure was a full disk.

    // Of the current attempt; repairs of single files use them.
    static inline std::string rootPatchUrl;
    static inline std::string rootPatchHost;  // Whose number stands in that address; empty for a name.
    static inline std::shared_ptr<BKUpdateIni> patchIni;
    static Engine::WebRequest RequestPatchFile(const std::string& fileName);

private:
    Engine::Routine Try(std::string reason);  // Attempts, as long as one leaves a reason for the next.
    Engine::Routine Update(std::string& reason);
    bool Tell(const UpdateFailure& failure);  // False when the next attempt is to follow without a word.
    float PauseAfter(const UpdateFailure& failure) const;  // In seconds.
    Engine::Routine FetchRemoteIni(BKUpdateIni& remote);
    Engine::Routine FetchPatchIni();
    Engine::Routine InstallPatch(int installed, int announced);
    Engine::Routine Download(std::vector<std::string> fileNames, std::int64_t total);
    void FollowNewUrl(const std::string& url);
    Engine::Routine UseFile(std::string fileName, auto work);  // Off the main thread.
    void UpdateProgress(std::int64_t total, std::int64_t finished) const;

    std::string remoteIniUrl;
    std::string localBundleVer = "0.0.0";
    int tryTimes = 0;
    // Since the player last saw that something goes on. Behind another app he doesn't wait.
    Engine::Seconds silence{0};
    bool confirmUpdate = false, noRoom = false;
    bool hasAnswered = false;  // The update server, since this start.
    bool lineBroke = false;    // While the last files came.
};

}  // namespace DAvevorizi
