/*
 * Judges what the server sent and turns it into lists that can be applied. The data lies in the
 * static stores of CSaveShieldTmpDataMgr, where IsPbzVerContinuous looks for gaps and
 * SaveServerPbzMaxVersionToLocal finds the versions to record. NewBuildDict works apart from them,
 * on the words it is given.
 */
#include <algorithm>

#include "engine/base/text.h"
#include "kit/wordscheck/save_shield_tmp_data_mgr.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/shield_type.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {

using Engine::Json;
using Data = CSaveShieldTmpDataMgr;

int CUpdateTool::GetsTypeBysKey(const std::string& key) {
    constexpr std::pair<std::string_view, ShieldType> types[] = {
        {"word", ShieldType::PUBLIC}, {"blackchat", ShieldType::SENTENCE}, {"name", ShieldType::NAME}};
    for (auto [name, type] : types)
        if (name == key) return static_cast<int>(type);
    return 0;
}

bool CUpdateTool::IsPbzVerContinuous() {
    return std::ranges::all_of(Data::dServerPbzTmpData, [](const auto& entry) {
        const auto& [type, increments] = entry;
        // With 1 here and 3 sent alone, one increment stands against 3 - 1 = 2, which is a gap;
        // with 2 and 3 the numbers agree. The keys differ, so counting is enough. A type needs at
        // least one increment for rbegin.
        int newest = increments.rbegin()->first, local = GetMaxVersion(type);
        shieldLog.Info("S2C_下发最大版本号: {0}, 本地最大版本号: {1}", newest, local);
        // Those that are here already don't count.
        return newest <= local || std::distance(increments.upper_bound(local), increments.end()) ==
                                      static_cast<std::int64_t>(newest) - local;
    });
}

void CUpdateTool::SaveServerPbzMaxVersionToLocal() {
    // Gaps have to be ruled out before this. One would leave a recorded version that
    // GetLocalPbzFileNameList can't reach.
    for (const auto& [type, increments] : Data::dServerPbzTmpData)
        SetLocalPbzVersion(type, increments.rbegin()->first);
}

std::vector<Json> CUpdateTool::GetAddServerPbzDataList() { return Data::dServerPbzTmpData.Increments(); }
std::vector<Json> CUpdateTool::GetSaveServerPbzDataList() { return Data::dServerPbzTmpData.Messages(); }
std::vector<Json> CUpdateTool::GetAddLocalPbzDataList() { return Data::dLocalPbzTmpData.Increments(); }
std::vector<Json> CUpdateTool::GetAddPbzDataList(const Json& data) { return PbzData(data).Increments(); }

Json CUpdateTool::NewBuildDict(const LevelWords& words, bool allCompounds) {
    Json::Object shelves{{"Wd", Json::Object{}}, {"Sc", Json::Object{}}};
    for (const CShieldLevel& entry : ReadEntries(words)) {
        // False picks "Wd" and true "Sc", so the order of the two above matters. "a&b" goes to
        // "Sc" under "a", and "ab" to "Wd" unless allCompounds is set.
        Json& shelf = shelves[allCompounds || entry.strShield.contains(u'&')].second;
        std::string first = Engine::ToUtf8(entry.strShield.substr(0, 1));
        Json bucket = shelf[first];
        bucket.Add(Json::Object{{"strShield", Engine::ToUtf8(entry.strShield)}, {"iLevel", entry.iLevel}});
        shelf.Set(first, std::move(bucket));
    }
    return shelves;
}

}  // namespace BKPublic::WordsCheck
