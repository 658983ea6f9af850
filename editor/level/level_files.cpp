#include "editor/level/level_branch_utility.h"
#include "editor/level/level_editor_data_manager.h"
#include "editor/level/path_manager.h"
#include "engine/base/lasting.h"
#include "engine/base/log.h"
#include "frame/base/utility.h"
#include "frame/packs/resource_mgr.h"

namespace LevelEditor {

using Branches = LevelBranchUtility;

namespace {

bool HasFile(const LevelTypeConfig& type, int levelId) {
    return std::filesystem::exists(type.jsonFullPath + Branches::GetLevelFileName(levelId, "") + ".json");
}

}  // namespace

LevelTypeConfig& LevelEditorDataManager::TypeConfig(LevelType type) {
    if (levelTypeDic.empty()) {
        using Paths = PathManager;
        levelTypeDic = {
            {LevelType::NormalLevel,
             {Paths::RP_EDITOR_LEVEL_CONFIG, Paths::AP_EDITOR_LEVEL_CONFIG(), Paths::AP_LUA_LEVEL_CONFIG()}},
            {LevelType::ActivityLevel,
             {Paths::RP_EDITOR_LEVEL_ACTIVITY_CONFIG, Paths::AP_EDITOR_LEVEL_ACTIVITY_CONFIG(),
              Paths::AP_LUA_LEVEL_ACITVITY_CONFIG()}},
            {LevelType::DebugLevel,
             {Paths::RP_EDITOR_LEVEL_DEBUG_CONFIG, Paths::AP_EDITOR_LEVEL_DEBUG_CONFIG(),
              Paths::AP_LUA_LEVEL_DEBUG_CONFIG()}},
            {LevelType::TemplateLevel,
             {Paths::RP_EDITOR_LEVEL_TEMPLATE_CONFIG, Paths::AP_EDITOR_LEVEL_TEMPLATE_CONFIG(),
              Paths::AP_LUA_LEVEL_TEMPLATE_CONFIG()}}};
        Engine::Lasting::Add(&Forget);
    }
    auto known = levelTypeDic.find(type);
    if (known == levelTypeDic.end())
        throw Engine::ArgumentError(Engine::Format("there is no level type {0}", static_cast<int>(type)));
    return known->second;
}

void LevelEditorDataManager::Report(const std::string& problem) {
    Engine::Log::Warning(problem);
    if (reported_.insert(problem).second) problems.push_back(problem);
}

void LevelEditorDataManager::LoadAllLevelId(LevelType type) {
    LevelTypeConfig& known = TypeConfig(type);
    known.mainLevelConfigs.clear();
    known.allLevelConfigs.clear();
    std::error_code failure;
    std::filesystem::directory_iterator files(known.jsonFullPath, failure);
    if (failure) return Report("can't read the folder " + known.jsonFullPath + ": " + failure.message());
    for (; files != std::filesystem::directory_iterator(); files.increment(failure)) {
        const Engine::Path& file = files->path();
        if (file.extension() != ".json" || !files->is_regular_file(failure)) continue;
        std::string name = file.stem();
        try {
            auto [id, branch] = Branches::GetLevelIdAndBranchByFileName(name);
            if (id < 1 || Branches::GetLevelFileName(id, branch) != name)
                throw Engine::ArgumentError("a level's file is called level_12.json or level_12_B.json");
            known.allLevelConfigs.try_emplace(name);
            known.mainLevelConfigs.try_emplace(id);
        } catch (const Engine::ArgumentError& error) {
            Report(file.string() + ": " + error.what());
        }
    }
}

std::optional<std::string> LevelEditorDataManager::ReadText(const std::string& folder,
                                                            const std::string& name) {
    auto asset = DAvevorizi::ResourceMgr::Instance()->LoadTextAsset(folder, name);
    if (!asset) return std::nullopt;
    std::string text = asset->Text();
    asset->Unload();
    return text;
}

std::shared_ptr<LevelConfig> LevelEditorDataManager::LoadLevelConfig(LevelType type, int levelId,
                                                                     const std::string& branchType) {
    std::string name = Branches::GetLevelFileName(levelId, branchType);
    auto text = ReadText(TypeConfig(type).jsonPath, name);
    if (!text) return nullptr;
    std::string file = TypeConfig(type).jsonFullPath + name + ".json";
    std::shared_ptr<LevelConfig> level;
    try {
        level = LevelConfig::Read(*text);
    } catch (const Engine::ArgumentError& error) {
        throw Engine::Error(file + ": " + error.what());
    }
    level->unedited_ = "";
    if (level->t != type || level->id != levelId || level->bt != branchType) {
        // Somebody copied the file. A save must not go over the level that it was copied from.
        Report(Engine::Format(
            "{0}: it says that it is level {1} of type {2}; it becomes the one that its name tells", file,
            Branches::GetLevelShowNameInEditor(level->id, level->bt), static_cast<int>(level->t)));
        level->t = type;
        level->id = levelId;
        level->bt = branchType;
        level->unedited_.reset();
    }
    return level;
}

std::shared_ptr<LevelConfig> LevelEditorDataManager::LoadAndAddLevelConfig(LevelType type, int levelId,
                                                                           const std::string& branchType) {
    auto level = LoadLevelConfig(type, levelId, branchType);
    AddLevelConfigToDic(type, levelId, branchType, level);
    return level;
}

void LevelEditorDataManager::AddLevelConfigToDic(LevelType type, int levelId, const std::string& branchType,
                                                 const std::shared_ptr<LevelConfig>& config) {
    if (!config) return;
    LevelTypeConfig& known = TypeConfig(type);
    if (auto& level = known.allLevelConfigs[Branches::GetDicKey(levelId, branchType)]; !level) level = config;
    if (!branchType.empty()) return;
    if (auto& level = known.mainLevelConfigs[levelId]; !level) level = config;
}

std::shared_ptr<LevelConfig> LevelEditorDataManager::GetLevelConfig(LevelType type, int levelId,
                                                                    const std::string& branchType) {
    const auto& known = TypeConfig(type).allLevelConfigs;
    auto level = known.find(Branches::GetDicKey(levelId, branchType));
    if (level != known.end() && level->second) return level->second;
    return LoadAndAddLevelConfig(type, levelId, branchType);
}

std::shared_ptr<LevelConfig> LevelEditorDataManager::AddNewLevel(LevelType type) {
    LevelTypeConfig& known = TypeConfig(type);
    auto next = [&] { return static_cast<int>(known.mainLevelConfigs.size()) + 1; };
    // Others may have brought new levels since the editor's start.
    while (!known.mainLevelConfigs.contains(next()) && HasFile(known, next())) {
        known.allLevelConfigs.try_emplace(Branches::GetLevelFileName(next(), ""));
        known.mainLevelConfigs.try_emplace(next());
    }
    const int id = next();
    if (known.mainLevelConfigs.contains(id)) {
        int missing = 1;
        while (known.mainLevelConfigs.contains(missing)) ++missing;
        throw Engine::Error(Engine::Format("there is a level {0} already, but no level {1}", id, missing));
    }
    auto [templateType, templateId] = GetTemplateLevelInfo();
    auto level = LoadLevelConfig(templateType, templateId, Branches::BranchType::DEFAULT);
    if (!level) throw Engine::Error(Engine::Format("there is no template level {0} to copy", templateId));
    level->t = type;
    level->id = id;
    level->unedited_.reset();
    AddLevelConfigToDic(type, id, level->bt, level);
    return level;
}

void LevelEditorDataManager::SaveLevelConfig(LevelConfig& config) {
    const LevelTypeConfig& folders = TypeConfig(config.t);
    const std::string name = Branches::GetLevelFileName(config.id, config.bt);
    const Engine::Path jsonFile = folders.jsonFullPath + name + ".json";
    const Engine::Path luaFile = folders.luaFullPath + name + ".lua";

    auto former = Engine::ReadFile(jsonFile);
    const bool edited = !former || config.IsEdited();
    std::string json = edited ? config.Write() : *former;
    std::string lua;
    try {
        lua = DAvevorizi::Utility::Json2Lua(json, false, false);
    } catch (const Engine::ArgumentError& error) {
        throw Engine::Error(luaFile.string() + ": " + error.what());
    }
    if (edited) {
        if (former && former->contains("\r\n")) json = Engine::ReplaceAll(std::move(json), "\n", "\r\n");
        Engine::ReplaceFiles({{jsonFile, json}, {luaFile, lua}});
    } else {
        Engine::ReplaceFile(luaFile, lua);
    }
    config.MarkSaved();
}

Records<LevelConfig> LevelEditorDataManager::EditedLevels() {
    Records<LevelConfig> edited;
    for (const auto& [type, known] : levelTypeDic)
        for (const auto& [name, level] : known.allLevelConfigs)
            if (level && level->IsEdited()) edited.push_back(level);
    return edited;
}

std::optional<std::string> LevelEditorDataManager::GetNextBranch(LevelType type, int levelId,
                                                                 const std::string& branchType) {
    auto next = Branches::NextType(branchType);
    if (next && !TypeConfig(type).allLevelConfigs.contains(Branches::GetDicKey(levelId, *next))) next.reset();
    return next;
}

std::optional<std::string> LevelEditorDataManager::GetPreBranch(LevelType type, int levelId,
                                                                const std::string& branchType) {
    auto former = Branches::PreType(branchType);
    if (former && !TypeConfig(type).allLevelConfigs.contains(Branches::GetDicKey(levelId, *former)))
        former.reset();
    return former;
}

std::optional<std::string> LevelEditorDataManager::GetLastBranch(LevelType type, int levelId) {
    std::string last = Branches::LastType();
    if (!TypeConfig(type).allLevelConfigs.contains(Branches::GetDicKey(levelId, last))) return std::nullopt;
    return last;
}

MatchLevelTemplateConfig LevelEditorDataManager::GetTemplateLevelInfo() {
    auto text = ReadText(PathManager::RP_CONFIG, "template_config");
    try {
        if (text) return Engine::ReadJson<MatchLevelTemplateConfig>(*text);
    } catch (const Engine::ArgumentError& error) {
        Report(std::string("template_config.json: ") + error.what());
    }
    return {};
}

void LevelEditorDataManager::SetTemplateLevelConfig(LevelType type, int levelId) {
    Engine::ReplaceFile(Engine::Application::DataFolder() / PathManager::RP_CONFIG / "template_config.json",
                        Engine::WriteValue(MatchLevelTemplateConfig{type, levelId}).Write());
}

}  // namespace LevelEditor
