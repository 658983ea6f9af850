/*
 * Builds level names in layers and takes them apart the same way. The file name is "level_" before
 * the name shown in the editor, and reading a file name cuts that front off and leaves the checks
 * to the parser of shown names. One table of branches decides which names are valid, which branch
 * is next to which, and what an index means.
 */
#include "editor/level/level_branch_utility.h"

#include <algorithm>

#include "engine/base/text.h"

namespace LevelEditor {
namespace {

// The order counts: steps and branch indices both follow it. GetAllTypeCount and LastType repeat
// its length and last entry, so change them together.
constexpr const char* branchTypes[] = {LevelBranchUtility::BranchType::DEFAULT,
                                       LevelBranchUtility::BranchType::B, LevelBranchUtility::BranchType::C};

// "B" stands at 1, so a step of 1 gives "C"; from "C" it gives 3, past the end, and so nothing.
std::optional<std::string> Neighbour(const std::string& branch, int step) {
    auto place = std::ranges::find(branchTypes, branch) - branchTypes + step;
    if (place < 0 || place >= std::ssize(branchTypes)) return std::nullopt;
    return branchTypes[place];
}

}  // namespace

std::optional<std::string> LevelBranchUtility::NextType(const std::string& curType) {
    return Neighbour(curType, 1);
}
std::optional<std::string> LevelBranchUtility::PreType(const std::string& curType) {
    return Neighbour(curType, -1);
}

std::string LevelBranchUtility::GetLevelShowNameInEditor(int id, const std::string& branchType) {
    return std::to_string(id) + (branchType.empty() ? "" : '_' + branchType);
}
std::string LevelBranchUtility::GetLevelFileName(int id, const std::string& branchType) {
    return "level_" + GetLevelShowNameInEditor(id, branchType);
}
// Index 0 and those out of range give the main line: for level 12, 1 gives "level_12_B" and 7
// gives "level_12".
std::string LevelBranchUtility::GetLevelFileName(int levelId, int branchIndex) {
    bool known = branchIndex > 0 && branchIndex < GetAllTypeCount();
    return GetLevelFileName(levelId, known ? branchTypes[branchIndex] : BranchType::DEFAULT);
}

LevelBranchUtility::LevelName LevelBranchUtility::GetLevelIdAndBranchByShowName(const std::string& showName) {
    auto parts = Engine::Split(showName, "_");
    auto id = Engine::ParseNumber<int>(parts[0]);
    std::string branch = parts.size() > 1 ? parts[1] : "";
    if (!id || parts.size() > 2 || std::ranges::find(branchTypes, branch) == std::end(branchTypes))
        throw Engine::ArgumentError('"' + showName + "\" names no level");
    return {*id, branch};
}

LevelBranchUtility::LevelName LevelBranchUtility::GetLevelIdAndBranchByFileName(const std::string& fileName) {
    auto separator = fileName.find('_');
    return GetLevelIdAndBranchByShowName(separator == fileName.npos ? "" : fileName.substr(separator + 1));
}

}  // namespace LevelEditor
