/*
 * Turns a level's id and branch into names and back, and finds the branches beside a given one. It
 * keeps no state. The empty branch is the main line and adds no suffix, so a name without a second
 * part reads back as that branch.
 */
#pragma once

#include <optional>
#include <string>

namespace LevelEditor {

// A level may have alternatives beside its main line: "level_12", "level_12_B", "level_12_C".
class LevelBranchUtility {
public:
    struct BranchType {
        static constexpr const char *DEFAULT = "", *B = "B", *C = "C";
    };
    struct LevelName {
        int id = 0;
        std::string branch;
        bool operator==(const LevelName&) const = default;
    };

    // Bounds the index in GetLevelFileName, so it must not exceed the length of the table there.
    static int GetAllTypeCount() { return 3; }
    static std::optional<std::string> NextType(const std::string& curType);
    static std::optional<std::string> PreType(const std::string& curType);
    static std::string LastType() { return BranchType::C; }

    static std::string GetLevelShowNameInEditor(int id, const std::string& branchType);  // "12_B"
    static std::string GetLevelFileName(int id, const std::string& branchType);
    static std::string GetLevelFileName(int levelId, int branchIndex);
    static std::string GetDicKey(int id, const std::string& branchType) {
        return GetLevelFileName(id, branchType);
    }

    // What names no level throws an ArgumentError.
    static LevelName GetLevelIdAndBranchByShowName(const std::string& showName);
    static LevelName GetLevelIdAndBranchByFileName(const std::string& fileName);
};

}  // namespace LevelEditor
