#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/files.h"
#include "tools/update_server/update_server.h"

namespace Tools {

// Kills the real host while it installs its content and brings it up to date, damages what is left on the
// device, lets the update server lie and the disk be full, and looks at how the next start goes on. Run it in
// the project's folder.
class KillTrial {
public:
    explicit KillTrial(const Engine::Path& folder);  // An empty one.

    void TakeNewPhone();     // With the game, but without content.
    void LoseLaunchPanel();  // Which the next start needs to show anything.
    void LosePackage();      // As where it came from the web and made room for an update.

    // What is installed of a bundle ends halfway, or has its length and its index but wrong bytes behind
    // them.
    void CutShort(const std::string& bundle);
    void Spoil(const std::string& bundle);
    // The next answers of the update server tell other devices' addresses; then it is honest again.
    void LetServerLie(const std::vector<std::string>& addresses);
    // The next update brings scripts that can't run, every byte as it was meant. Then the server has better
    // ones under the same number.
    void LetServerSendBadScripts();

    // Whether a new phone with so little room tells the player about it. Nothing where the system gives us no
    // small disk.
    std::optional<bool> TellsOfFullDisk(int megabytes);

    // Starts the game. When the moment comes, it is gone at once; false when the scripts run before. The
    // moment is asked for all the time.
    bool StartAndKill(const std::function<bool()>& moment);
    bool ReachesScripts();
    // With which content a start without a network plays: 1 is what the app brought, 2 the update, 0 a
    // mixture.
    int PlaysOffline();

    std::size_t InstalledCount() const;
    bool Logged(const std::string& text) const;  // By the last start.

    // Installed files that are neither as in the app package nor as on the server, and those that are as in
    // the package but not as on the server.
    std::vector<std::string> BrokenFiles() const { return FilesBeside({&old_, &fresh_}); }
    std::vector<std::string> OldFiles() const { return FilesBeside({&fresh_}); }
    bool HasAllFiles() const;

private:
    using Files = std::map<std::string, std::string>;

    void Build(const Engine::Path& content, const std::string& version, Files& files);
    bool Run(std::vector<std::string> before, const std::function<bool()>& moment,
             const std::vector<std::string>& options = {});
    Engine::Path Installed(const std::string& bundle) const;
    std::vector<std::string> FilesBeside(const std::vector<const Files*>& versions) const;

    Engine::Path folder_, phone_ = folder_ / "phone", log_ = folder_ / "log.txt";
    Files old_, fresh_;
    std::unique_ptr<UpdateServer> server_;
};

}  // namespace Tools
