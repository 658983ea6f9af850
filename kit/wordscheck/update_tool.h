#pragma once

#include <string>
#include <vector>

#include "kit/wordscheck/dict_string_list.h"
#include "kit/wordscheck/pbz_data.h"

namespace BKPublic::WordsCheck {

// The versions and files of the dictionaries, and the filter of typed texts, as scripts know them. A type is
// a set of dictionaries with one version: "pub_common", "pub_cn".
class CUpdateTool {
public:
    static inline std::vector<std::string> lOAList{"pub_common", "pub_tw"}, lCNList{"pub_common", "pub_cn"};
    static inline bool IsInitFinish = false;  // The increments of earlier starts are in the dictionaries.

    static std::vector<std::string> GetPbzTypeList();  // Those that this player needs.
    static int GetsTypeBysKey(
        const std::string& key);  // The word list that a part of an increment changes, or 0.

    static int GetPbzVersion(const std::string& type);  // That the app brought.
    static int GetMaxVersion(const std::string& type);  // With later increments.
    static int GetLocalPbzVersion(const std::string& type);
    static void SetLocalPbzVersion(const std::string& type, int version);
    static void SetCodeVersionToLocalVersion();

    // Tells the server what is here. It answers with what is newer.
    static void PostPbzVer();
    static Engine::OrderedMap<std::string, int> GetPbzVersionToPost();

    // Of the increments that came from the server.
    static bool IsPbzVerContinuous();  // None is missing between them and the dictionaries.
    static void SaveServerPbzMaxVersionToLocal();
    static std::vector<Engine::Json> GetAddServerPbzDataList();
    static std::vector<Engine::Json> GetSaveServerPbzDataList();
    static std::vector<Engine::Json> GetAddLocalPbzDataList();  // Of those that were kept.
    static std::vector<Engine::Json> GetAddPbzDataList(const Engine::Json& data);
    // The entries of an increment by their first character: {"Wd": {"a": [...]}, "Sc": {}}.
    static Engine::Json NewBuildDict(const LevelWords& words, bool allCompounds);

    static std::string GetIniPath();   // Of the file with the versions.
    static std::string GetFilePath();  // Of the folder with the increments.
    static void InitPbzIniFile();
    // From the oldest on. The list ends at the first file that is missing, without which the others are
    // worthless.
    static std::vector<std::string> GetLocalPbzFileNameList();
    static void DelUselessPbzFile();  // When some are missing, or the app has brought them all since.
    static void DelLocalPbzFolder();
    static void DelLocalPbzIni();
    static void ClearPbzTmp();

    // Both throw for an empty text and a wrong key.
    static std::string DESEncrypt(const std::string& text, const std::string& key);
    static std::string DESDecrypt(const std::string& text, const std::string& key);

    // What a player types, without the characters that nobody may use.
    static std::string ReplaceSymbol(const std::string& text);
    static char16_t ReplaceSymbol(char16_t c);  // A blank in place of such a character.
};

}  // namespace BKPublic::WordsCheck
