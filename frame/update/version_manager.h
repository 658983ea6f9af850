#pragma once

#include <memory>

#include "engine/scene/routine.h"
#include "frame/update/update_ini.h"

// The versions of app and content, as last read from the device's or the app package's update file, and what
// the update server told.
class VersionManager {
public:
    static std::shared_ptr<VersionManager> Instance();

    bool firstTimeRun = false;    // Nothing was installed when the app started,
    bool overInstallRun = false;  // or something was.

    std::shared_ptr<DAvevorizi::BKUpdateIni> Ini() const { return _ini; }
    const std::string& AppVersion() const { return _appVersion; }
    int CommonVersion() const { return _commonVersion; }
    const std::optional<std::string>& ReviewVersion() const { return _reviewVersion; }
    int PatchVersion() const { return _patchVersion; }

    void LoadLocalVersion();
    // Lays the app package's file over what LoadLocalVersion read.
    Engine::Routine LoadEngineVersion();
    Engine::Routine MoveEngineIniToLocal();  // Over the device's file.

    void SetRemoteCommonVersion(int version) { _remoteCommonVersion = version; }
    void SetReviewVersion(std::optional<std::string> version) { _reviewVersion = std::move(version); }
    bool IsTheLastestCommonVersion() const { return _commonVersion == _remoteCommonVersion; }
    bool IsReviewVersionValid() const { return _reviewVersion && !_reviewVersion->empty(); }
    bool IsReviewVersion() const { return _appVersion == _reviewVersion; }

private:
    std::shared_ptr<DAvevorizi::BKUpdateIni> _ini;
    std::string _appVersion = "0.0.1";
    std::optional<std::string> _reviewVersion;
    int _commonVersion = 0, _remoteCommonVersion = 0, _patchVersion = 0;
};
