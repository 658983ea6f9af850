/*
 * Keeps one shared record of versions, copying them out of the ini after each read.
 * LoadLocalVersion puts a new ini in place, so whoever holds an earlier Ini() pointer keeps the
 * old one, while LoadEngineVersion changes the present one for all its holders.
 */
#include "frame/update/version_manager.h"

#include "frame/base/log.h"

using DAvevorizi::BKUpdateIni;

std::shared_ptr<VersionManager> VersionManager::Instance() {
    static const auto instance = std::make_shared<VersionManager>();
    return instance;
}

void VersionManager::LoadLocalVersion() {
    _ini = std::make_shared<BKUpdateIni>(BKUpdateIni::LocalUpdateIni());
    _appVersion = _ini->GetBundleVersion();
    _patchVersion = _ini->GetResVersion();
}

Engine::Routine VersionManager::LoadEngineVersion() {
    if (!_ini) _ini = std::make_shared<BKUpdateIni>();
    try {
        _ini->LoadText(BKUpdateIni::ReadEngineIni());
    } catch (const Engine::Error& error) {
        // The fields below are then filled from whatever the ini holds by now.
        DAvevorizi::Log::Error(error.what());
    }
    _appVersion = _ini->GetBundleVersion();
    _commonVersion = _ini->GetCommonVersion();
    _patchVersion = _ini->GetResVersion();
    co_return;
}

Engine::Routine VersionManager::MoveEngineIniToLocal() {
    Engine::ReplaceFile(BKUpdateIni::updateIniPath(), BKUpdateIni::ReadEngineIni());
    co_return;
}
