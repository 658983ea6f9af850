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

struct FilesOfLevel {
    FilesOfLevel(LevelType type, int id, const std::string& branch) {
        const LevelTypeConfig& folders = LevelEditorDataManager::TypeConfig(type);
        const std::string name = Branches::GetLevelFileName(id, branch);
        json = folders.jsonFullPath + name + ".json";
        lua = folders.luaFullPath + name + ".lua";
    }
    explicit FilesOfLevel(const LevelConfig& level) : FilesOfLevel(level.t, level.id, level.bt) {}

    Engine::Path json, lua;

    std::string AsLua(std::string_view text) const {
        try {
            return DAvevorizi::Utility::Json2Lua(text, false, false);
        } catch (const Engine::ArgumentError& error) {
            throw Engine::Error("读不懂 " + json.string() + "：" + error.what());
        }
    }
};

void Write(const std::vector<std::pair<Engine::Path, std::string>>& files) {
    try {
        Engine::ReplaceFiles(files);
    } catch (const Engine::Error& error) {
        throw Engine::Error(std::string("保存不了文件：") + error.what());
    }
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
        for (const auto& [type, folders] : levelTypeDic)
            for (const std::string& folder : {folders.jsonFullPath, folders.luaFullPath})
                Engine::RemoveUnfinished(folder);
    }
    auto known = levelTypeDic.find(type);
    if (known == levelTypeDic.end())
        throw Engine::ArgumentError(Engine::Format("没有关卡类型 {0}", static_cast<int>(type)));
    return known->second;
}

void LevelEditorDataManager::Report(const std::string& problem) {
    Engine::Log::Warning(problem);
    if (reported_.insert(problem).second) problems.push_back(problem);
}

void LevelEditorDataManager::LoadAllLevelId(LevelType type) {
    LevelTypeConfig& known = TypeConfig(type);
    auto forget = [&](auto& levels) {
        std::erase_if(levels, [&](const auto& one) {
            const auto& level = one.second;
            return !level || (!std::filesystem::exists(FilesOfLevel(*level).json) && !level->IsEdited());
        });
    };
    forget(known.mainLevelConfigs);
    forget(known.allLevelConfigs);
    std::error_code failure;
    std::filesystem::directory_iterator files(known.jsonFullPath, failure);
    if (failure) return Report("读不了文件夹 " + known.jsonFullPath + "：" + failure.message());
    for (; files != std::filesystem::directory_iterator(); files.increment(failure)) {
        const Engine::Path& file = files->path();
        if (file.extension() != ".json" || !files->is_regular_file(failure)) continue;
        std::string name = file.stem();
        try {
            auto [id, branch] = Branches::GetLevelIdAndBranchByFileName(name);
            if (id < 1 || Branches::GetLevelFileName(id, branch) != name)
                throw Engine::ArgumentError("关卡的文件名应像 level_12.json 或 level_12_B.json");
            known.allLevelConfigs.try_emplace(name);
            known.mainLevelConfigs.try_emplace(id);
        } catch (const Engine::ArgumentError& error) {
            Report(file.string() + "：" + error.what());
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
    const Engine::Path file = FilesOfLevel(type, levelId, branchType).json;
    auto bytes = Engine::ReadFile(file);  // First, so that no change from then on is overlooked.
    auto text = ReadText(TypeConfig(type).jsonPath, file.stem());
    if (!text) return nullptr;
    std::shared_ptr<LevelConfig> level;
    try {
        level = LevelConfig::Read(*text);
    } catch (const Engine::ArgumentError& error) {
        throw Engine::Error("读不懂 " + file.string() + "：" + error.what());
    }
    level->file_ = bytes;
    level->unedited_ = "";
    if (level->t != type || level->id != levelId || level->bt != branchType) {
        // Somebody copied the file. A save must not go over the level that it was copied from.
        Report(Engine::Format("{0}：里面写的是类型 {2} 的关卡 {1}，以文件名为准", file.string(),
                              Branches::GetLevelShowNameInEditor(level->id, level->bt),
                              static_cast<int>(level->t)));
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
    auto put = [&](std::shared_ptr<LevelConfig>& place) {
        if (!place || !place->IsEdited()) place = config;
    };
    put(known.allLevelConfigs[Branches::GetDicKey(levelId, branchType)]);
    if (branchType.empty()) put(known.mainLevelConfigs[levelId]);
}

std::shared_ptr<LevelConfig> LevelEditorDataManager::GetLevelConfig(LevelType type, int levelId,
                                                                    const std::string& branchType) {
    const auto& known = TypeConfig(type).allLevelConfigs;
    auto level = known.find(Branches::GetDicKey(levelId, branchType));
    if (level != known.end() && level->second &&
        (level->second->IsEdited() || !ChangedOutside(*level->second)))
        return level->second;
    return LoadAndAddLevelConfig(type, levelId, branchType);
}

bool LevelEditorDataManager::ChangedOutside(const LevelConfig& config) {
    auto text = Engine::ReadFile(FilesOfLevel(config).json);
    return text && text != config.file_;
}

std::shared_ptr<LevelConfig> LevelEditorDataManager::AddNewLevel(LevelType type) {
    LevelTypeConfig& known = TypeConfig(type);
    auto next = [&] { return static_cast<int>(known.mainLevelConfigs.size()) + 1; };
    // Others may have brought new levels since the editor's start.
    while (!known.mainLevelConfigs.contains(next()) &&
           std::filesystem::exists(FilesOfLevel(type, next(), "").json)) {
        known.allLevelConfigs.try_emplace(Branches::GetLevelFileName(next(), ""));
        known.mainLevelConfigs.try_emplace(next());
    }
    const int id = next();
    if (known.mainLevelConfigs.contains(id)) {
        int missing = 1;
        while (known.mainLevelConfigs.contains(missing)) ++missing;
        throw Engine::Error(Engine::Format("已有关卡 {0}，但缺少关卡 {1}", id, missing));
    }
    auto [templateType, templateId] = GetTemplateLevelInfo();
    auto level = LoadLevelConfig(templateType, templateId, Branches::BranchType::DEFAULT);
    if (!level) throw Engine::Error(Engine::Format("没有可以复制的模板关卡 {0}", templateId));
    level->t = type;
    level->id = id;
    level->file_.reset();
    level->unedited_.reset();
    AddLevelConfigToDic(type, id, level->bt, level);
    return level;
}

void LevelEditorDataManager::SaveLevelConfig(LevelConfig& config) {
    const FilesOfLevel files(config);
    if (!config.IsEdited() && WriteLua(config)) return;
    auto former = Engine::ReadFile(files.json);
    if (former && former != config.file_ && std::exchange(toldOf[files.json], former) != former)
        throw Engine::Error(
            files.json.filename().string() +
            " 打开以后被别人改过。文件没有动，你的修改也还在编辑器里；再保存一次，就用你的覆盖文件。");
    std::string json = config.Write();
    const std::string lua = files.AsLua(json);
    if (former && former->contains("\r\n")) json = Engine::ReplaceAll(std::move(json), "\n", "\r\n");
    Write({{files.json, json}, {files.lua, lua}});
    config.file_ = json;
    config.MarkSaved();
}

bool LevelEditorDataManager::WriteLua(const LevelConfig& config) {
    const FilesOfLevel files(config);
    auto json = Engine::ReadFile(files.json);
    if (!json) return false;
    const std::string lua = files.AsLua(*json);
    if (Engine::ReadFile(files.lua) != lua) Write({{files.lua, lua}});  // The project may be read-only.
    return true;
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
        Report(std::string("template_config.json：") + error.what());
    }
    return {};
}

void LevelEditorDataManager::SetTemplateLevelConfig(LevelType type, int levelId) {
    Engine::ReplaceFile(Engine::Application::DataFolder() / PathManager::RP_CONFIG / "template_config.json",
                        Engine::WriteValue(MatchLevelTemplateConfig{type, levelId}).Write());
}

}  // namespace LevelEditor
