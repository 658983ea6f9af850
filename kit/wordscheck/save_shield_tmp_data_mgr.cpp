/*
 * Keeps each server message as an enciphered file with a digest in the ini file, and hands
 * increments on to ShieldInfo. SaveServerPbzFile and GetLocalPbzFileContent are counterparts: the
 * same key, the same file name as the digest's entry, and a digest taken over the enciphered text.
 * DoUpdatePbzData does not touch files; it splits an increment into added and removed words.
 */
#include "kit/wordscheck/save_shield_tmp_data_mgr.h"

#include "engine/base/crypto.h"
#include "kit/foundation/files/config_helper.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/wordscheck/shield_info.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/update_tool.h"
#include "kit/wordscheck/words_check_settings.h"

namespace BKPublic::WordsCheck {
namespace {

using Engine::Json;
using Keychain::Utils::ConfigHelper;

constexpr auto digests = "versionmd5";

std::string PathOf(const std::string& name) { return CUpdateTool::GetFilePath() + "/" + name; }
const std::string& Key() { return wordsCheckSettings->cacheKey; }

// The level stays a text key: {"2": ["a&b"]} gives the list "a&b" under "2".
LevelWords ReadWords(const Json& levels) {
    LevelWords words;
    for (const auto& [level, list] : levels.Members())
        for (const Json& word : list.Items()) words[level].push_back(word.ToText());
    return words;
}

}  // namespace

std::string CSaveShieldTmpDataMgr::PbzFileName(const std::string& type, int version) {
    return Engine::Format("{0}_{1}.txt", type, version);
}

void CSaveShieldTmpDataMgr::SaveServerPbzFile(const std::string& text, const std::string& type, int version) {
    // An exception ends here, so one file that cannot be written does not stop the tasks that save
    // the others.
    try {
        std::string name = PbzFileName(type, version);
        std::string hidden = Engine::ToLower(CUpdateTool::DESEncrypt(text, Key()));
        Files()->WriteAllText(PathOf(name), hidden);
        CUpdateTool::InitPbzIniFile();
        // The digest follows the file. If the program stops between the two, they do not match,
        // and the file counts as damaged at the next start.
        ConfigHelper::SaveData(CUpdateTool::GetIniPath(), digests, name, Engine::Md5::HexOf(hidden));
        shieldLog.Info("保存字库: {0} 成功!!!", name);
    } catch (const std::exception& error) {
        shieldLog.Error("保存字库失败!!!: {0} ", error.what());
    }
}

std::string CSaveShieldTmpDataMgr::GetLocalPbzFileContent(const std::string& name) {
    try {
        auto files = Files();
        // A missing file is read as empty text and goes through the same digest check as a changed
        // one.
        std::string hidden = files->ReadAllText(PathOf(name), ReadMode::OnlyPersistentDataPath).value_or("");
        // Compared before deciphering, so only text that is still as it was saved reaches
        // DESDecrypt.
        if (ConfigHelper::LoadData(CUpdateTool::GetIniPath(), digests, name) == Engine::Md5::HexOf(hidden))
            return CUpdateTool::DESDecrypt(hidden, Key());
        shieldLog.Warning("字库md5检测异常!!!: {0} ", name);
    } catch (const std::exception& error) {
        shieldLog.Info("获取文件内容失败!!!: {0}", error.what());
    }
    return "";
}

void CSaveShieldTmpDataMgr::DoUpdatePbzData(const Json& increment) {
    for (const auto& [key, change] : increment.Members()) {
        int type = CUpdateTool::GetsTypeBysKey(key);
        if (type == 0) return;
        auto added = ReadWords(change["add"]), removed = ReadWords(change["del"]);
        // Additions are reported before removals, and ShieldInfo records them in that order for
        // checks that are made later. An empty side sends nothing.
        if (added.Count() > 0) ShieldInfo::Instance()->OnNewAddTmpShieldChanged(type, added);
        if (removed.Count() > 0) ShieldInfo::Instance()->OnNewDelTmpShieldChanged(type, removed);
    }
}

}  // namespace BKPublic::WordsCheck
