#pragma once

#include <string>

#include "kit/wordscheck/pbz_data.h"

namespace BKPublic::WordsCheck {

// Increments on their way into the dictionaries, and those that are kept for the next start: each in an
// enciphered file of its own. A digest beside the versions tells of files that were changed.
class CSaveShieldTmpDataMgr {
public:
    static inline PbzData dServerPbzTmpData;  // From the server, until all of them are applied and kept.
    static inline PbzData dLocalPbzTmpData;   // From the files.

    static std::string PbzFileName(const std::string& type, int version);
    static void SaveServerPbzFile(const std::string& text, const std::string& type,
                                  int version);                          // Logs a failure.
    static std::string GetLocalPbzFileContent(const std::string& name);  // Empty when it is damaged.

    // Brings one increment into the dictionaries.
    static void DoUpdatePbzData(const Engine::Json& increment);
};

}  // namespace BKPublic::WordsCheck
