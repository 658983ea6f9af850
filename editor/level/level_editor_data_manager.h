#pragma once

#include <map>
#include <set>

#include "editor/level/catalogue_config.h"
#include "editor/level/level_config.h"
#include "engine/base/files.h"

namespace LevelEditor {

using TypeDic = Properties;  // From the key of a choice to what designers read.

// The levels of one type: where their files lie, and what is known of them. A level that wasn't loaded yet is
// empty.
struct LevelTypeConfig {
    std::string jsonPath, jsonFullPath, luaFullPath;
    std::map<int, std::shared_ptr<LevelConfig>> mainLevelConfigs;         // Of every id that has a file.
    std::map<std::string, std::shared_ptr<LevelConfig>> allLevelConfigs;  // By file name, without ".json".

    // Ids should run from 1 without a gap, but a project may lack some. Without any level all of these are 1.
    int FirstId() const { return mainLevelConfigs.empty() ? 1 : mainLevelConfigs.begin()->first; }
    int LastId() const { return mainLevelConfigs.empty() ? 1 : mainLevelConfigs.rbegin()->first; }
    int IdAfter(int id) const {  // The last id comes after itself.
        auto next = mainLevelConfigs.upper_bound(id);
        return next == mainLevelConfigs.end() ? LastId() : next->first;
    }
    int IdBefore(int id) const {
        auto place = mainLevelConfigs.lower_bound(id);
        return place == mainLevelConfigs.begin() ? FirstId() : std::prev(place)->first;
    }
};

// The level that new ones are copied from.
struct MatchLevelTemplateConfig {
    LevelType levelType = LevelType::TemplateLevel;
    int levelId = 1;

    void Fields(auto& io) {
        io("levelType", levelType);
        io("levelId", levelId);
    }
};

// All that the editor knows of the open project: the level in hand, the levels in its folders, and the
// catalogues of what designers can place. It lasts from scene to scene.
class LevelEditorDataManager {
public:
    static inline std::shared_ptr<LevelConfig> currentLevel;

    // What is wrong with files, for the designer, each thing once: they are read anew after each test run.
    // Whoever shows it takes it out.
    static inline std::vector<std::string> problems;

    // --- Levels (level_files.cpp) ---

    static LevelTypeConfig& TypeConfig(LevelType type);  // One of levelTypeDic.
    static inline std::map<LevelType, LevelTypeConfig> levelTypeDic;

    static void LoadAllLevelId(LevelType type);  // Loaded levels stay, with all their edits.
    // The same object each time, with all its edits; one without any is read anew when its file was changed
    // by others. Nothing when there is no such file; one that is no level throws an Error that names it.
    static std::shared_ptr<LevelConfig> GetLevelConfig(LevelType type, int levelId,
                                                       const std::string& branchType);
    static std::shared_ptr<LevelConfig> LoadAndAddLevelConfig(LevelType type, int levelId,
                                                              const std::string& branchType);
    static std::shared_ptr<LevelConfig> LoadLevelConfig(LevelType type, int levelId,
                                                        const std::string& branchType);
    // A copy of the template behind the last level of that type. It gets a file when it is saved.
    static std::shared_ptr<LevelConfig> AddNewLevel(LevelType type);

    // The JSON and the Lua file, or neither: then it throws an Error. Without an edit the JSON file stays.
    // What others wrote since the level was opened is overwritten only when the designer knows and saves
    // again.
    static void SaveLevelConfig(LevelConfig& config);
    // What others wrote into a file, once the designer was told. Emptied when he goes on to another level:
    // much later, when he saves all, he may not think of it any more.
    static inline std::map<Engine::Path, std::optional<std::string>> toldOf;
    // Makes the Lua file from the JSON file, for the game would run whatever else somebody wrote into it.
    // False when the level has no file yet.
    static bool WriteLua(const LevelConfig& config);
    static Records<LevelConfig> EditedLevels();  // Of all types.

    // The neighbouring branch of the same level, if it has a file.
    static std::optional<std::string> GetNextBranch(LevelType type, int levelId,
                                                    const std::string& branchType);
    static std::optional<std::string> GetPreBranch(LevelType type, int levelId,
                                                   const std::string& branchType);
    static std::optional<std::string> GetLastBranch(LevelType type, int levelId);

    static MatchLevelTemplateConfig GetTemplateLevelInfo();
    static void SetTemplateLevelConfig(LevelType type, int levelId);

    // --- Catalogues (catalogues.cpp) ---

    static constexpr const char* CHIP_INFO_CONFIG = "chip_info_config";
    static constexpr const char* CHIP_CHILD_INFO_CONFIG = "chip_child_info_config";
    static constexpr const char* CHIP_CONTAINER_INFO_CONFIG = "chip_container_info_config";
    static constexpr const char* BLOCK_INFO_CONFIG = "block_info_config";
    static constexpr const char* SURFACE_INFO_CONFIG = "surface_info_config";
    static constexpr const char* TERRAIN_INFO_CONFIG = "terrain_info_config";
    static constexpr const char* COLOR_INFO_CONFIG = "color_info_config";
    static constexpr const char* LEVEL_BG_CONFIG = "level_bg_config";
    static constexpr const char* GENERATE_TYPE_CONFIG = "generate_type_config";
    static constexpr const char* GENURATE_LIB_TYPE_CONFIG = "generate_lib_type_config";
    static constexpr const char* TARGET_TYPE_CONFIG = "target_type_config";
    static constexpr const char* LIMITATION_TYPE_CONFIG = "limitation_type_config";
    static constexpr const char* DIFFICULTY_TYPE_CONFIG = "difficulty_type_config";
    static constexpr const char* BOSS_SKILL_EVENT_TYPE = "boss_skill_event_type";
    static constexpr const char* BOSS_SKILL_ENTITY_TYPE = "boss_skill_entity_type";
    static constexpr const char* BOSS_SKILL_LOCATION_TYPE = "boss_skill_location_type";
    static constexpr const char* LEVEL_TYPE_CONFIG = "level_type_config";
    static constexpr const char* TARGET_OBJECT_CONFIG = "target_object_config";
    static constexpr const char* BOSS_TYPE_OBJECT_CONFIG = "boss_type_info_config";
    static constexpr const char* COVER_OBJECT_CONFIG = "cover_object_config";
    static constexpr const char* SEPARATOR_OBJECT_CONFIG = "separator_object_config";
    static constexpr const char* BLOCK_DISPLAY_PRIORITY_CONFIG = "block_display_priority_config";
    static constexpr const char* CHIP_CHILD_DISPLAY_PRIORITY_CONFIG = "chip_child_display_priority_config";
    static constexpr const char* SURFACE_DISPLAY_PRIORITY_CONFIG = "surface_display_priority_config";
    static constexpr const char* CHIP_CONTAINER_DISPLAY_PRIORITY_CONFIG =
        "chip_container_display_priority_config";

    // Reads all catalogues but the colours of chips. The kinds of things stay as they were first read.
    static void InitConfig();
    static std::vector<UIInfoConfig> LoadUIDataConfigs(const std::string& name);

    static const std::vector<UIInfoConfig>& GetUIInfoConfigs(const std::string& key);
    static std::vector<std::string> GetUIInfoConfigNameList(const std::string& key);
    static std::vector<std::string> GetUIInfoConfigDisplayNameList(const std::string& key);
    static const UIInfoConfig* GetUIInfoConfigByName(const std::string& key, const std::string& name);

    using TypeList = std::vector<UITypeConfig>;
    static inline TypeList generateTypeConfigs, generateLibTypeConfigs, targetTypeConfigs,
        limitationTypeConfigs, difficultyTypeConfigs, bossSkillTriggerEventType, bossSkillEntityType,
        bossSkillLocationType, levelTypeConfig;
    static const UITypeConfig* GetTargetTypeConfigById(int id);
    static const UITypeConfig* GetDifficultyTypeConfigById(int id);

    static inline std::vector<LevelTargetObjectConfig> targetObjectConfigs;
    static inline std::vector<BossTypeObjectConfig> bossTypeObjectConfigs;
    static inline std::vector<CoverObjectConfig> coverObjectConfigs;
    static inline std::vector<SeparatorObjectConfig> separatorObjectConfigs;
    static const LevelTargetObjectConfig* GetLevelTargetObjectConfigById(int id);
    static const BossTypeObjectConfig* GetBossTypeObjectConfigById(int id);
    static const CoverObjectConfig* GetCoverObjectConfigById(int id);
    static const SeparatorObjectConfig* GetSeparatorObjectConfigById(int id);

    static inline TypeDic chipTypeDic, chipChildTypeDic, containerTypeDic, surfaceTypeDic, difficultyTypeDic;
    static inline std::vector<UIInfoConfig> blockInfos, levelBgConfig;

    // Which of stacked pictures lies below: the one with the smaller number.
    using Priorities = std::map<std::string, int>;
    static inline Priorities blockDisplayPriority, chipChildDisplayPriority, surfaceDisplayPriority,
        chipContainerDisplayPriority;

    // Of the level in hand. An unknown id gives the chip "Empty".
    static std::shared_ptr<ChipObjectConfig> GetChipObjectConfigById(int id);
    static TypeDic GetChipObjectDic();

    static void LoadChipColorConfigs();
    static inline std::vector<ChipColorConfig> ChipColorConfigs;
    static Engine::Color GetColorByName(const std::string& name);  // White for one without a colour.

private:
    static void Forget();  // At the world's end.
    static void AddLevelConfigToDic(LevelType type, int levelId, const std::string& branchType,
                                    const std::shared_ptr<LevelConfig>& config);
    static bool ChangedOutside(const LevelConfig& config);
    static void Report(const std::string& problem);
    static std::optional<std::string> ReadText(const std::string& folder, const std::string& name);

    static inline std::map<std::string, std::vector<UIInfoConfig>> m_DicConfigs;
    static inline std::set<std::string> reported_;
};

}  // namespace LevelEditor
