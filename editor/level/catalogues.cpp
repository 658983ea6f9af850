/*
 * Fills the editor's shared tables from the catalogue files of a project and answers look-ups in
 * them. InitConfig reads XML catalogues through CatalogueFile and lists in JSON through ReadJson,
 * then derives the name tables from what was loaded, so that step has to come last. Trouble with a
 * catalogue is passed to Report, and loading goes on with the next one. Look-ups hand out pointers
 * and references into the tables, so these must not be kept across another InitConfig or a Forget,
 * which empties the tables.
 */
#include <limits>
#include <pugixml.hpp>

#include "editor/level/level_editor_data_manager.h"
#include "editor/level/path_manager.h"
#include "engine/base/color_text.h"
#include "engine/base/log.h"

namespace LevelEditor {
namespace {

using Manager = LevelEditorDataManager;

// One catalogue on its way in. What is wrong in it is kept, and the rest of it is read.
class CatalogueFile {
public:
    // load_buffer makes its own copy, so text need not outlive the constructor. After an error
    // pugixml keeps the tree it had built so far, and the readers still go through that.
    CatalogueFile(const std::string& name, const std::string& text) : name_(name) {
        auto result = document_.load_buffer(text.data(), text.size());
        if (!result) {
            auto line = 1 + std::ranges::count(std::string_view(text).substr(0, result.offset), '\n');
            Complain(Engine::Format("第 {0} 行：{1}", line, result.description()));
        }
    }

    // Without a root element this is an empty range, so both readers then return an empty list.
    auto Rows() const { return document_.document_element().children(); }

    std::vector<UIInfoConfig> ReadEntries() {
        std::vector<UIInfoConfig> entries;
        // The children may include nodes that are no elements, such as loose text, and those make
        // no entry.
        for (const auto& row : Rows())
            if (row.type() == pugi::node_element) entries.push_back(ReadEntry(row));
        return entries;
    }

    std::vector<UITypeConfig> ReadTypes() {
        std::vector<UITypeConfig> types;
        for (const auto& row : Rows())
            if (row.type() == pugi::node_element)
                types.push_back({Number<int>(row, "id"), row.attribute("display_name").value()});
        return types;
    }

    std::vector<std::string> complaints;

private:
    void Complain(const std::string& what) { complaints.push_back(name_ + "：" + what); }

    template <class T>
    T Number(const pugi::xml_node& node, const char* attribute, T otherwise = {}) {
        // A missing attribute reads as empty text and goes through the same check as a badly
        // written one.
        std::string text = node.attribute(attribute).value();
        auto number = Engine::ParseNumber<T>(text);
        if (!number)
            Complain(Engine::Format("{1} \"{2}\" 的 {0} 不是数字：\"{3}\"", attribute, node.name(),
                                    node.attribute("name").value(), text));
        // The complaint doesn't stop the reading: the caller gets otherwise, which is zero unless
        // it names another value.
        return number.value_or(otherwise);
    }

    UIInfoConfig ReadEntry(const pugi::xml_node& row) {
        auto text = [&](const char* attribute) -> std::string { return row.attribute(attribute).value(); };
        // The texts follow the order of the members in UIInfoConfig. All are strings, so a member
        // moved there would mix them up without an error from the compiler.
        UIInfoConfig entry{text("name"),           text("display_name"), text("main_property"),
                           text("child_property"), text("color_id"),     text("number_properties"),
                           text("dir_property")};
        for (const auto& part : row.children()) {
            if (std::string_view(part.name()) == "size") {
                entry.sizeConfig = {Number<int>(part, "x"), Number<int>(part, "y")};
            } else if (auto property = ReadProperty(part)) {
                // ReadProperty sets only what is special to one kind of property. What all kinds
                // share is filled in here, and the name has to be there before Add uses it as the
                // key.
                property->name = part.attribute("name").value();
                property->displayName = part.attribute("display_name").value();
                property->defaultValue = part.attribute("default_value").value();
                // A false from Add is taken to mean that the name is already in use. The entry
                // itself is kept, and its other properties are still read.
                if (!entry.properties.Add(property->name, property))
                    Complain(Engine::Format("\"{0}\" 有两个属性 \"{1}\"", entry.name, property->name));
            }
        }
        return entry;
    }

    // An element of unknown name gives null, which ReadEntry passes over without a complaint.
    std::shared_ptr<PropertyConfig> ReadProperty(const pugi::xml_node& node) {
        const std::string_view kind = node.name();
        if (kind == "enum") return ReadChoice<PropertyConfig_Enum>(node);
        if (kind == "array_bool") return ReadChoice<PropertyConfig_Array_Bool>(node);
        if (kind == "int") return ReadNumber<PropertyConfig_Int, int>(node);
        if (kind == "float") return ReadNumber<PropertyConfig_Float, float>(node);
        if (kind == "lib") return std::make_shared<PropertyConfig_Lib>();
        return nullptr;
    }

    template <class Property>
    std::shared_ptr<PropertyConfig> ReadChoice(const pugi::xml_node& node) {
        auto property = std::make_shared<Property>();
        property->valueRange = Engine::Split(node.attribute("value_range").value(), ",");
        property->displayValueRange = Engine::Split(node.attribute("display_value_range").value(), ",");
        if (property->displayValueRange.size() != property->valueRange.size()) {
            Complain(Engine::Format("\"{0}\" 的显示名和值不是一一对应", node.attribute("name").value()));
            // Evens out the lists, because the two are used by the same index. Values a,b,c with
            // names A,B get the names A,B,c; a single value a with names A,B keeps only A.
            for (auto i = property->displayValueRange.size(); i < property->valueRange.size(); ++i)
                property->displayValueRange.push_back(property->valueRange[i]);
            property->displayValueRange.resize(property->valueRange.size());
        }
        return property;
    }

    template <class Property, class Value>
    std::shared_ptr<PropertyConfig> ReadNumber(const pugi::xml_node& node) {
        auto property = std::make_shared<Property>();
        // A limit that can't be read leaves its side open. It is lowest and not min, because min
        // of a float is the smallest positive normal number and would shut out zero and everything
        // below.
        property->minValue = Number(node, "min_value", std::numeric_limits<Value>::lowest());
        property->maxValue = Number(node, "max_value", std::numeric_limits<Value>::max());
        return property;
    }

    std::string name_;
    pugi::xml_document document_;
};

// Gives the first element with that id, or null. The pointer goes into the vector itself, so it
// holds only until the list changes.
template <class T>
const T* FindById(const std::vector<T>& list, int id) {
    auto found = std::ranges::find(list, id, &T::id);
    return found == list.end() ? nullptr : &*found;
}

// Works on what is already in m_DicConfigs and loads nothing, so the catalogue has to be loaded
// before. One that isn't there gives an empty table.
TypeDic NamesOf(const std::string& catalogue) {
    TypeDic names;
    for (const UIInfoConfig& entry : Manager::GetUIInfoConfigs(catalogue))
        names.Add(entry.name, entry.displayName);
    return names;
}

}  // namespace

// A file that can't be read gives an empty list. InitConfig stores that like any other, so the
// file isn't tried again until Forget has run.
std::vector<UIInfoConfig> LevelEditorDataManager::LoadUIDataConfigs(const std::string& name) {
    Engine::Path file = Engine::Application::DataFolder() / PathManager::RP_EDITOR_CONFIG / (name + ".xml");
    auto text = Engine::ReadFile(file);
    if (!text) {
        Report("读不了配置 " + file.string());
        return {};
    }
    CatalogueFile catalogue(file.string(), *text);
    auto entries = catalogue.ReadEntries();
    // Passed on only now, because ReadEntries adds its complaints to the one that the constructor
    // may have left.
    std::ranges::for_each(catalogue.complaints, &Report);
    return entries;
}

void LevelEditorDataManager::InitConfig() {
    TypeConfig(LevelType::NormalLevel);
    // These are loaded once: a second InitConfig keeps the ones it finds, while the type lists and
    // the JSON lists below are read anew.
    for (const char* name :
         {CHIP_CONTAINER_INFO_CONFIG, CHIP_CHILD_INFO_CONFIG, CHIP_INFO_CONFIG, BLOCK_INFO_CONFIG,
          SURFACE_INFO_CONFIG, TERRAIN_INFO_CONFIG, COLOR_INFO_CONFIG, LEVEL_BG_CONFIG})
        if (!m_DicConfigs.contains(name)) m_DicConfigs.emplace(name, LoadUIDataConfigs(name));

    for (auto [name, types] : {std::pair{GENERATE_TYPE_CONFIG, &generateTypeConfigs},
                               {GENURATE_LIB_TYPE_CONFIG, &generateLibTypeConfigs},
                               {TARGET_TYPE_CONFIG, &targetTypeConfigs},
                               {LIMITATION_TYPE_CONFIG, &limitationTypeConfigs},
                               {DIFFICULTY_TYPE_CONFIG, &difficultyTypeConfigs},
                               {BOSS_SKILL_EVENT_TYPE, &bossSkillTriggerEventType},
                               {BOSS_SKILL_ENTITY_TYPE, &bossSkillEntityType},
                               {BOSS_SKILL_LOCATION_TYPE, &bossSkillLocationType},
                               {LEVEL_TYPE_CONFIG, &levelTypeConfig}}) {
        // Emptied before the file is looked for, so that a missing one leaves no types of an
        // earlier load behind.
        types->clear();
        auto text = ReadText(PathManager::RP_EDITOR_CONFIG, name);
        if (!text) {
            Engine::Log::Warning("no found");
            Report(std::string("没有配置 ") + name);
            continue;
        }
        CatalogueFile catalogue(name, *text);
        *types = catalogue.ReadTypes();
        std::ranges::for_each(catalogue.complaints, &Report);
    }

    // The test takes the values of LevelType to run from 1 to TemplateLevel. A level type added
    // after TemplateLevel would be reported and dropped here until the bound is changed.
    std::erase_if(levelTypeConfig, [](const UITypeConfig& type) {
        const bool known = type.id >= 1 && type.id <= static_cast<int>(LevelType::TemplateLevel);
        if (!known) Report(Engine::Format("{0}：没有关卡类型 {1}", LEVEL_TYPE_CONFIG, type.id));
        return !known;
    });

    // What can't be read stays as it was.
    auto read = [](const char* name, auto& list) {
        // ReadJson builds a new list and throws before the assignment, so a failure leaves the old
        // one whole. Only ArgumentError is caught; another exception would end InitConfig and skip
        // the steps that follow.
        try {
            if (auto text = ReadText(PathManager::RP_EDITOR_CONFIG, name))
                list = Engine::ReadJson<std::remove_reference_t<decltype(list)>>(*text);
            else
                Report(std::string("没有配置 ") + name);
        } catch (const Engine::ArgumentError& error) {
            Report(std::string(name) + "：" + error.what());
        }
    };
    read(TARGET_OBJECT_CONFIG, targetObjectConfigs);
    read(BOSS_TYPE_OBJECT_CONFIG, bossTypeObjectConfigs);
    read(COVER_OBJECT_CONFIG, coverObjectConfigs);
    read(SEPARATOR_OBJECT_CONFIG, separatorObjectConfigs);
    read(BLOCK_DISPLAY_PRIORITY_CONFIG, blockDisplayPriority);
    read(CHIP_CHILD_DISPLAY_PRIORITY_CONFIG, chipChildDisplayPriority);
    read(SURFACE_DISPLAY_PRIORITY_CONFIG, surfaceDisplayPriority);
    read(CHIP_CONTAINER_DISPLAY_PRIORITY_CONFIG, chipContainerDisplayPriority);

    // From here on everything is derived from the lists above. It doesn't follow later changes to
    // them by itself.
    chipTypeDic = NamesOf(CHIP_INFO_CONFIG);
    chipChildTypeDic = NamesOf(CHIP_CHILD_INFO_CONFIG);
    containerTypeDic = NamesOf(CHIP_CONTAINER_INFO_CONFIG);
    blockInfos = GetUIInfoConfigs(BLOCK_INFO_CONFIG);
    surfaceTypeDic = NamesOf(SURFACE_INFO_CONFIG);
    // Cleared because entries are added to it in place, whereas the tables above are replaced as a
    // whole.
    difficultyTypeDic.Clear();
    for (const auto& [id, displayName] : difficultyTypeConfigs)
        difficultyTypeDic.Add(std::to_string(id), displayName);
    levelBgConfig = GetUIInfoConfigs(LEVEL_BG_CONFIG);
}

// An unknown key gives a shared empty list, so callers can loop over the result without a test.
// The list is static because a reference to it leaves the function.
const std::vector<UIInfoConfig>& LevelEditorDataManager::GetUIInfoConfigs(const std::string& key) {
    static const std::vector<UIInfoConfig> none;
    auto known = m_DicConfigs.find(key);
    return known == m_DicConfigs.end() ? none : known->second;
}

std::vector<std::string> LevelEditorDataManager::GetUIInfoConfigNameList(const std::string& key) {
    std::vector<std::string> names;
    for (const UIInfoConfig& entry : GetUIInfoConfigs(key)) names.push_back(entry.name);
    return names;
}

std::vector<std::string> LevelEditorDataManager::GetUIInfoConfigDisplayNameList(const std::string& key) {
    std::vector<std::string> names;
    for (const UIInfoConfig& entry : GetUIInfoConfigs(key)) names.push_back(entry.displayName);
    return names;
}

// Null when the catalogue or the name is unknown. Where two entries have the same name, the first
// one is found.
const UIInfoConfig* LevelEditorDataManager::GetUIInfoConfigByName(const std::string& key,
                                                                  const std::string& name) {
    const auto& entries = GetUIInfoConfigs(key);
    auto found = std::ranges::find(entries, name, &UIInfoConfig::name);
    return found == entries.end() ? nullptr : &*found;
}

const UITypeConfig* LevelEditorDataManager::GetTargetTypeConfigById(int id) {
    return FindById(targetTypeConfigs, id);
}
const UITypeConfig* LevelEditorDataManager::GetDifficultyTypeConfigById(int id) {
    return FindById(difficultyTypeConfigs, id);
}
const LevelTargetObjectConfig* LevelEditorDataManager::GetLevelTargetObjectConfigById(int id) {
    return FindById(targetObjectConfigs, id);
}
const BossTypeObjectConfig* LevelEditorDataManager::GetBossTypeObjectConfigById(int id) {
    return FindById(bossTypeObjectConfigs, id);
}
const CoverObjectConfig* LevelEditorDataManager::GetCoverObjectConfigById(int id) {
    return FindById(coverObjectConfigs, id);
}
const SeparatorObjectConfig* LevelEditorDataManager::GetSeparatorObjectConfigById(int id) {
    return FindById(separatorObjectConfigs, id);
}

// Searches all chips for id and only then for 0, so chip 0 stands in for a missing one wherever it
// is in the list: with chips 0 and 7, asking for 9 gives chip 0. With no level, or no chip 0
// either, the result is ChipObjectConfig::Empty().
std::shared_ptr<ChipObjectConfig> LevelEditorDataManager::GetChipObjectConfigById(int id) {
    if (currentLevel)
        for (int wanted : {id, 0})
            for (const auto& chip : currentLevel->chips)
                if (chip->id == wanted) return chip;
    return ChipObjectConfig::Empty();
}

// Needs a current level. A chip without a name is listed with an empty text, and the key is its id
// in digits.
TypeDic LevelEditorDataManager::GetChipObjectDic() {
    TypeDic names;
    for (const auto& chip : currentLevel->chips) names.Add(std::to_string(chip->id), chip->name.value_or(""));
    return names;
}

// Not a part of InitConfig, and read from RP_CONFIG instead of the editor's own folder. Where
// ReadText gives nothing, the list stays as it was without a report; text that ReadJson rejects is
// reported, and the list stays as well.
void LevelEditorDataManager::LoadChipColorConfigs() {
    try {
        if (auto text = ReadText(PathManager::RP_CONFIG, "chip_color_config"))
            ChipColorConfigs = Engine::ReadJson<std::vector<ChipColorConfig>>(*text);
    } catch (const Engine::ArgumentError& error) {
        Report(std::string("chip_color_config：") + error.what());
    }
}

// An unknown name and a colorId that can't be read as a colour both end in the default Color.
Engine::Color LevelEditorDataManager::GetColorByName(const std::string& name) {
    const UIInfoConfig* entry = GetUIInfoConfigByName(COLOR_INFO_CONFIG, name);
    return (entry ? Engine::ColorFromText(entry->colorId) : std::nullopt).value_or(Engine::Color());
}

// Sets each member named here to its empty value, so that the next InitConfig loads every
// catalogue again. A new table has to be added to this list, or it would keep its old content. The
// fold assigns {} to one argument after another, so pointers, lists and maps can share one call.
void LevelEditorDataManager::Forget() {
    auto empty = [](auto&... all) { ((all = {}), ...); };
    empty(currentLevel, toldOf, problems, reported_, levelTypeDic, m_DicConfigs, generateTypeConfigs,
          generateLibTypeConfigs, targetTypeConfigs, limitationTypeConfigs, difficultyTypeConfigs,
          bossSkillTriggerEventType, bossSkillEntityType, bossSkillLocationType, levelTypeConfig,
          targetObjectConfigs, bossTypeObjectConfigs, coverObjectConfigs, separatorObjectConfigs, chipTypeDic,
          chipChildTypeDic, containerTypeDic, surfaceTypeDic, difficultyTypeDic, blockInfos, levelBgConfig,
          blockDisplayPriority, chipChildDisplayPriority, surfaceDisplayPriority,
          chipContainerDisplayPriority, ChipColorConfigs);
}

}  // namespace LevelEditor
