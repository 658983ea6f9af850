#include "kit/account_dialogs/inputs/taiwan_area_code_facade.h"

#include <map>

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/misc.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

std::vector<ConfigItemEntity> ReadTable(const std::string& path) {
    std::vector<ConfigItemEntity> items;
    auto lines = PubABManager::LoadTxtAllLines("com.brasko.daded", path);
    if (!lines.empty() && lines.back().empty()) lines.pop_back();
    for (const std::string& line : lines) items.push_back(ConfigItemEntity::Read(line));
    return items;
}

}  // namespace

ConfigItemEntity ConfigItemEntity::Read(const std::string& line) {
    // Tables may come out of a spreadsheet, and from a Chinese keyboard.
    std::string row = Engine::ReplaceAll(Engine::ReplaceAll(line, "，", ","), "：", ":");
    row.erase(0, row.find_first_not_of("\","));
    row.erase(row.find_last_not_of("\",") + 1);
    auto parts = Engine::Split(row, ":");
    if (parts.size() < 3)
        throw Engine::Error("区号配置表格式有误，导致不能正常读取，请检查。当前无法读取的内容为： " + row);
    return {parts[0], parts[1], parts[2]};
}

std::string DropdownWithRegion::CaptionFor(const std::string& option) const {
    auto code = option.rfind('+');
    return code == option.npos ? option : option.substr(code);
}

const std::vector<ConfigItemEntity>& TaiwanAreaCodeFacade::Items() {
    static std::map<std::string, std::vector<ConfigItemEntity>> tables;
    const std::string path = QLConfig::IsOverseaVersion ? "Config/tw" : "Config/cn";
    auto known = tables.find(path);
    if (known == tables.end()) known = tables.emplace(path, ReadTable(path)).first;
    return known->second;
}

void TaiwanAreaCodeFacade::InitDropdownComponent(DropdownWithRegion& dropdown) {
    std::vector<std::string> options;
    for (const auto& item : Items())
        options.push_back(XB::International::Misc::GetPubLan(item.DisplayName) + " " + item.AreaCode);
    dropdown.SetOptions(std::move(options));
}

int TaiwanAreaCodeFacade::GetDropdownValueByAreaCode(const std::string& areaCode) {
    const std::string wanted = "+" + Utilities::FindAreaCode(areaCode);
    const auto& items = Items();
    auto found = std::ranges::find(items, wanted, &ConfigItemEntity::AreaCode);
    return found == items.end() ? 0 : static_cast<int>(found - items.begin());
}

std::string TaiwanAreaCodeFacade::GetCountryNameByIndex(int index) {
    return Items().at(static_cast<std::size_t>(index)).CountryName;
}

std::string TaiwanAreaCodeFacade::GetCountryNameByAreaCode(const std::string& areaCode) {
    return GetCountryNameByIndex(GetDropdownValueByAreaCode(areaCode));
}

}  // namespace BKPublic::DaDed::Vessel::UI
