/*
 * Works out which version of each dictionary the player has and tells the server. A version can
 * come from the first line of a packaged file or from the ini file, and the higher one counts, so
 * an update of the app can overtake the increments. GetPbzTypeList decides by edition and region
 * which types are asked about.
 */
#include <algorithm>

#include "engine/base/text.h"
#include "kit/foundation/files/config_helper.h"
#include "kit/foundation/pub_interface.h"
#include "kit/net/common_interaction.h"
#include "kit/wordscheck/net_shield.h"
#include "kit/wordscheck/package_lines.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {
namespace {

using Engine::Json;
using Keychain::Utils::ConfigHelper;

constexpr auto versions = "versions";

std::optional<std::string> ReadLocalVersion(const std::string& type) {
    std::string file = CUpdateTool::GetIniPath();
    return std::filesystem::exists(file) ? ConfigHelper::LoadData(file, versions, type) : std::nullopt;
}

}  // namespace

std::vector<std::string> CUpdateTool::GetPbzTypeList() {
    // The edition under review comes first, whatever the region.
    if (XB::CommonInteraction::CommonInteraction::Instance()->IsAuditVersion()) return {"pub_shenhe"};
    return PubInterfaceMgr::Instance()->GetPubInterface()->IsOverseas() ? lOAList : lCNList;
}

int CUpdateTool::GetPbzVersion(const std::string& type) {
    // "pub_cn" gives "cn" and so "pub_cn_textcheckdata/cn_init.txt". A file without lines, or
    // without a number in the first, means version 0.
    std::string region = type.substr(type.find('_') + 1);
    auto lines = PackageLines(dictionaryPackage, type + "_textcheckdata/" + region + "_init.txt");
    return lines.empty() ? 0 : Engine::ParseNumber<int>(lines[0]).value_or(0);
}

int CUpdateTool::GetMaxVersion(const std::string& type) {
    return std::max(GetPbzVersion(type), GetLocalPbzVersion(type));
}

int CUpdateTool::GetLocalPbzVersion(const std::string& type) {
    return Engine::ParseNumber<int>(ReadLocalVersion(type).value_or("")).value_or(0);
}

void CUpdateTool::SetLocalPbzVersion(const std::string& type, int version) {
    InitPbzIniFile();
    // Types without an entry get 0, which can't beat the app's version in GetMaxVersion.
    for (const std::string& each : GetPbzTypeList())
        if (!ReadLocalVersion(each)) ConfigHelper::SaveData(GetIniPath(), versions, each, "0");
    ConfigHelper::SaveData(GetIniPath(), versions, type, std::to_string(version));
}

void CUpdateTool::SetCodeVersionToLocalVersion() {
    // Lowers a recorded version as well as raising it, which DelUselessPbzFile needs when files
    // are missing.
    for (const std::string& type : GetPbzTypeList()) SetLocalPbzVersion(type, GetPbzVersion(type));
}

void CUpdateTool::PostPbzVer() {
    Json message = Json::Object{};
    for (const auto& [type, version] : GetPbzVersionToPost()) message.Set(type, version);
    // ShieldTest counts this line in the log, so its text has to stay.
    shieldLog.Info("Send Version: {0}", message.Write());
    NetShield::Instance()->C2GSShieldVer(message.Write());
}

Engine::OrderedMap<std::string, int> CUpdateTool::GetPbzVersionToPost() {
    Engine::OrderedMap<std::string, int> newest;
    for (const std::string& type : GetPbzTypeList()) newest.Add(type, GetMaxVersion(type));
    return newest;
}

}  // namespace BKPublic::WordsCheck
