#pragma once

#include <string>
#include <vector>

namespace BKPublic::WordsCheck {

// The lines of a dictionary: those of its files, and what was added and removed for a while.
class WordsList {
public:
    // Files of the dictionary package; the second may have no name.
    WordsList(const std::string& fileName, const std::string& secFileName);

    std::vector<std::string> StringList() const;

    void AddTmp(const std::string& line);
    void RemoveTmp(const std::string& line);
    void ClearTmp();
    // Replaces what came from the files, unless that has this version already.
    void UpdateFileInfo(const std::vector<std::string>& lines, const std::string& version);

private:
    std::vector<std::string> listFromFile, listAddTmp, listDelTmp;
    std::string CurVersion;
};

}  // namespace BKPublic::WordsCheck
