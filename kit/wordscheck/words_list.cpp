/*
 * Keeps a dictionary's own lines apart from the temporary additions and removals. StringList
 * merges the three anew at each call. UpdateFileInfo therefore swaps the own lines while the
 * temporary changes stay in force until ClearTmp.
 */
#include "kit/wordscheck/words_list.h"

#include <algorithm>

#include "kit/wordscheck/package_lines.h"

namespace BKPublic::WordsCheck {
namespace {

bool Has(const std::vector<std::string>& lines, const std::string& line) {
    return std::ranges::find(lines, line) != lines.end();
}

}  // namespace

WordsList::WordsList(const std::string& fileName, const std::string& secFileName) {
    for (const std::string& name : {fileName, secFileName})
        if (!name.empty())
            std::ranges::move(PackageLines(dictionaryPackage, name), std::back_inserter(listFromFile));
    std::erase(listFromFile, "");
}

std::vector<std::string> WordsList::StringList() const {
    std::vector<std::string> total = listFromFile;
    total.insert(total.end(), listAddTmp.begin(), listAddTmp.end());
    // Comes after the additions, so that a line added for a while can be taken out too.
    for (const std::string& line : listDelTmp)
        if (auto first = std::ranges::find(total, line); first != total.end()) total.erase(first);
    return total;
}

void WordsList::AddTmp(const std::string& line) {
    if (!line.empty() && !Has(listFromFile, line) && !Has(listAddTmp, line)) listAddTmp.push_back(line);
}

void WordsList::RemoveTmp(const std::string& line) {
    if (!line.empty() && !Has(listDelTmp, line)) listDelTmp.push_back(line);
}

void WordsList::ClearTmp() {
    listAddTmp.clear();
    listDelTmp.clear();
}

void WordsList::UpdateFileInfo(const std::vector<std::string>& lines, const std::string& version) {
    // An empty list leaves the old version in place as well. CurVersion starts out empty, so lines
    // under an empty version are refused until another has been taken.
    if (lines.empty() || version == CurVersion) return;
    CurVersion = version;
    listFromFile = lines;
}

}  // namespace BKPublic::WordsCheck
