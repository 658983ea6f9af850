/*
 * Keeps the recorded versions and the folder of increments in agreement on the device.
 * GetLocalPbzFileNameList walks from the version that the app brought to the newest one known, and
 * DelUselessPbzFile judges by the place where it stopped whether the files are still of use.
 * Failures to create or delete something are logged and not passed on.
 */
#include "engine/base/files.h"
#include "engine/device/application.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/wordscheck/save_shield_tmp_data_mgr.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {

using Cryptography::Des;

namespace {

bool IsThere(const std::string& name) {
    return Files()->FileExists(CUpdateTool::GetFilePath() + "/" + name, ReadMode::OnlyPersistentDataPath);
}

}  // namespace

std::string CUpdateTool::GetIniPath() { return Engine::Application::PersistentFolder() / "ini/pbz.ini"; }
std::string CUpdateTool::GetFilePath() { return "pbz"; }

void CUpdateTool::InitPbzIniFile() {
    try {
        if (!std::filesystem::exists(GetIniPath())) Engine::ReplaceFile(GetIniPath(), "");
    } catch (const std::exception& error) {
        shieldLog.Info("创建ini文件夹失败={0}", error.what());
    }
}

std::vector<std::string> CUpdateTool::GetLocalPbzFileNameList() {
    std::vector<std::string> names;
    // With version 1 in the app and 3 recorded, 2 and 3 are looked for. A missing file's name is
    // in the list too, so callers have to test the last one.
    for (const std::string& type : GetPbzTypeList())
        for (int version = GetPbzVersion(type), newest = GetMaxVersion(type); version < newest;) {
            names.push_back(CSaveShieldTmpDataMgr::PbzFileName(type, ++version));
            if (!IsThere(names.back())) return names;
        }
    return names;
}

void CUpdateTool::DelUselessPbzFile() {
    auto names = GetLocalPbzFileNameList();
    // The list stops at the first gap, so the last file proves the others. Without it the versions
    // fall back to the app's, or the server would be told of increments that are gone.
    if (!names.empty() && IsThere(names.back())) return;
    SetCodeVersionToLocalVersion();
    DelLocalPbzFolder();
}

void CUpdateTool::DelLocalPbzFolder() {
    try {
        Files()->DeleteDirectory(GetFilePath(), true);
        shieldLog.Info("删除pbz文件夹成功");
    } catch (const std::exception& error) {
        shieldLog.Info("删除pbz文件夹失败={0}", error.what());
    }
}

void CUpdateTool::DelLocalPbzIni() {
    std::error_code failure;
    // A file that was not there is no failure and is logged as deleted.
    std::filesystem::remove(GetIniPath(), failure);
    shieldLog.Info(failure ? "删除pbz.ini失败" : "删除pbz.ini成功");
}

void CUpdateTool::ClearPbzTmp() {
    DelLocalPbzIni();
    DelLocalPbzFolder();
}

std::string CUpdateTool::DESEncrypt(const std::string& text, const std::string& key) {
    return Des::EncryptWithUtf8(text, key);
}
std::string CUpdateTool::DESDecrypt(const std::string& text, const std::string& key) {
    return Des::DecryptWithUtf8(text, key);
}

}  // namespace BKPublic::WordsCheck
