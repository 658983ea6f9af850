/*
 * Owns the word lists and spreads their changes in two ways. Changes to whole lists or temporary
 * words end in Refresh, which lets the registered checks read everything anew. Increments from the
 * server are recorded and passed on as they are, to the name or the chat callback, without a
 * refresh.
 */
#include "kit/wordscheck/shield_info.h"

#include <algorithm>
#include <ranges>

#include "kit/foundation/pub_interface.h"

namespace BKPublic::WordsCheck {
namespace {

struct ListFiles {
    ShieldType type;
    const char *common, *overseas, *mainland;
};
// A row's position is also its index in allWordsList, so that array needs as many places as there
// are rows here.
constexpr ListFiles listFiles[] = {
    {ShieldType::PUBLIC, "pub_common_textcheckdata/common_chat.txt", "pub_tw_textcheckdata/tw_chat.txt",
     "pub_cn_textcheckdata/cn_chat.txt"},
    {ShieldType::SENTENCE, "pub_common_textcheckdata/common_blackchat.txt",
     "pub_tw_textcheckdata/tw_blackchat.txt", "pub_cn_textcheckdata/cn_blackchat.txt"},
    {ShieldType::NAME, "pub_common_textcheckdata/common_name.txt", "pub_tw_textcheckdata/tw_name.txt",
     "pub_cn_textcheckdata/cn_name.txt"},
    {ShieldType::NAME_AUDIT, "pub_shenhe_textcheckdata/shenhe_name.txt", "", ""},
    {ShieldType::PUBLIC_AUDIT, "pub_shenhe_textcheckdata/shenhe_chat.txt", "", ""},
};

}  // namespace

WordsList* ShieldInfo::GetByType(int type) {
    auto files = std::ranges::find(listFiles, static_cast<ShieldType>(type), &ListFiles::type);
    if (files == std::end(listFiles)) return nullptr;
    auto& list = allWordsList[static_cast<std::size_t>(files - listFiles)];
    if (!list) {
        // The region is asked once, when the list is made. A later change of it does not reach a
        // list that exists.
        bool overseas = PubInterfaceMgr::Instance()->GetPubInterface()->IsOverseas();
        list.emplace(files->common, overseas ? files->overseas : files->mainland);
    }
    // The list lies within this object's array, so the pointer stays good as long as the object
    // does.
    return &*list;
}

void ShieldInfo::Change(int type, auto change) {
    // ALL has no row of its own and matches each row instead. An unknown number changes nothing,
    // though Refresh still runs.
    for (const ListFiles& files : listFiles) {
        int number = static_cast<int>(files.type);
        if (type == number || type == static_cast<int>(ShieldType::ALL)) change(*GetByType(number));
    }
    Refresh();
}

void ShieldInfo::UpdateFileInfo(int type, const std::vector<std::string>& lines, const std::string& version) {
    // Unlike Change, this takes a single type: ALL finds no list, and then nothing is refreshed.
    if (WordsList* list = GetByType(type)) {
        list->UpdateFileInfo(lines, version);
        Refresh();
    }
}

void ShieldInfo::AddTmp(int type, const std::vector<std::string>& lines) {
    // All lines go in before the one Refresh, so that the checks do not read their lists again for
    // each line.
    Change(type, [&](WordsList& list) {
        for (const std::string& line : lines) list.AddTmp(line);
    });
}
void ShieldInfo::RemoveTmp(int type, const std::vector<std::string>& lines) {
    Change(type, [&](WordsList& list) {
        for (const std::string& line : lines) list.RemoveTmp(line);
    });
}
void ShieldInfo::ClearTmp(int type) {
    Change(type, [](WordsList& list) { list.ClearTmp(); });
}

void ShieldInfo::AddRefresh(const RefreshHook& hook) {
    // A hook that is added twice is kept and called once.
    if (std::ranges::find(listRefresh, hook) == listRefresh.end()) listRefresh.push_back(hook);
}
void ShieldInfo::RemoveRefresh(const RefreshHook& hook) { std::erase(listRefresh, hook); }

void ShieldInfo::Refresh() {
    std::erase_if(listRefresh, [](const RefreshHook& hook) { return !hook; });
    // Goes through a copy, since a hook may add or remove hooks while it runs. The one registered
    // last is called first.
    for (const RefreshHook& hook : std::vector(listRefresh) | std::views::reverse) hook();
}

void ShieldInfo::OnNewAddTmpShieldChanged(int type, const LevelWords& words) {
    // Recorded even when no callback is set, and in order of arrival. A check that replays a word
    // added and later removed must see both in that order.
    increments_.push_back({type, true, words});
    // NAME alone goes to the name callback; other types, NAME_AUDIT among them, go to the chat
    // callback.
    const auto& changed =
        type == static_cast<int>(ShieldType::NAME) ? NewAddNameFunction : NewAddChatFunction;
    if (changed) changed(type, words);
}

void ShieldInfo::OnNewDelTmpShieldChanged(int type, const LevelWords& words) {
    increments_.push_back({type, false, words});
    const auto& changed =
        type == static_cast<int>(ShieldType::NAME) ? NewDelNameFunction : NewDelChatFunction;
    if (changed) changed(type, words);
}

}  // namespace BKPublic::WordsCheck
