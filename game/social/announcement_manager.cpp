#include "game/social/announcement_manager.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/last_question.h"
#include "engine/base/log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/social/announcements/notice_gateways.h"
#include "presentation/language/language_mgr.h"
#include "script/lua/any_value.h"
#include "script/lua_client.h"

using namespace BKPublic::Notices;
using Engine::Json;

namespace {

// Notices are written in three languages. Whoever reads another one gets the English ones.
std::string LanguageOf(const std::string& code) {
    return code == "zh_CN" ? "ch" : code == "zh_TW" ? "big5" : "en";
}

void ChooseAddresses() {
    auto game = BKPublic::PubInterfaceMgr::Instance()->GetPubInterface();
    bool inner = game->IsInnerNet(), overseas = game->IsOverseas();
    const std::string& gateway = inner               ? noticeGateways->inner
                                 : game->IsOutTest() ? noticeGateways->test
                                 : overseas          ? noticeGateways->overseas
                                                     : noticeGateways->mainland;
    std::string edition = inner || overseas ? "k3r41tw" : "k2r41";
    std::map<std::string, std::string> urls;
    for (const char* language : {"ch", "big5", "en"})
        urls[language] = gateway + "/api/game/notice/" + edition + '_' + language;
    NoticeMgr::Instance()->SetUrlConfig(std::move(urls));
}

// The player may choose one language after the other, and reads the last.
void Fetch(const std::string& language) {
    static Engine::LastQuestion normal, update;
    auto notices = NoticeMgr::Instance();
    notices->GetNoticeInfo(NoticeType::Normal, language,
                           normal.Only(&AnnouncementManager::OnReceiveNormalNotice), true);
    notices->GetNoticeInfo(NoticeType::UpdateNotice, language,
                           update.Only(&AnnouncementManager::OnReceiveUpdateNotice), true);
}

std::vector<Notice> Shown(const std::vector<Notice>& notices) {
    std::vector<Notice> shown;
    std::ranges::copy_if(notices, std::back_inserter(shown), [](const Notice& notice) {
        return notice.IsShowNotice(Engine::Clock::UnixSeconds());
    });
    return shown;
}

Json::Array DictToDataList(const Notice& notice) {
    return {notice.level,    Json::Array(notice.serverIds.begin(), notice.serverIds.end()),
            notice.platform, notice.imgurl,
            notice.summary,  notice.content,
            notice.title,    *notice.startTime,
            *notice.endTime};
}

// The important ones first; the least important have the levels 1 and 0. Then by their start.
void SortForReading(std::vector<Notice>& notices) {
    auto place = [](const Notice& notice) { return notice.level == 0 ? 2 : notice.level == 1 ? 1 : 0; };
    std::ranges::stable_sort(
        notices, {}, [=](const Notice& notice) { return std::pair(place(notice), notice.startTime); });
}

void TellScripts(const char* hook, const Json& list) {
    if (LuaClient::GetMainState()) LuaClient::CallHook(hook, list);
}

}  // namespace

void AnnouncementManager::GetNoticeFromWeb() {
    ChooseAddresses();
    Fetch(LanguageOf(BKPublic::PubInterfaceMgr::Instance()->GetPubInterface()->GetLanguage()));
}

void AnnouncementManager::GetLangugeNotice(const std::string& lan) {
    ChooseAddresses();
    Fetch(LanguageOf(DAvevorizi::LanguageMgr::GetPubLanguage(lan)));
}

void AnnouncementManager::OnReceiveNormalNotice(bool isSuccess, const Notices& notices) {
    auto shown = Shown(notices);
    if (!isSuccess || shown.empty()) return Engine::Log::Info("请求维护公告失败或没有维护公告");
    auto list = DictToDataList(shown[0]);
    const std::int64_t end = *shown[0].endTime;
    list.back() = end > 0 ? Engine::Clock::Text(end, "%Y-%m-%d %H:%M") : "";
    TellScripts("Host2UITool.OpenAnnouncementMaintainForm", std::move(list));
}

void AnnouncementManager::OnReceiveQueueNotice(bool isSuccess, const Notices& notices) {
    auto shown = Shown(notices);
    if (isSuccess && !shown.empty())
        TellScripts("Host2UITool.OpenAnnouncementQueueForm", DictToDataList(shown[0]));
}

void AnnouncementManager::OnReceiveUpdateNotice(bool isSuccess, const Notices& notices) {
    if (!isSuccess) return Engine::Log::Info("请求更新公告失败或没有更新公告");
    auto shown = Shown(notices);
    SortForReading(shown);
    Json::Array list;
    for (const Notice& notice : shown) list.push_back(DictToDataList(notice));
    TellScripts("Host2UITool.SetUpdateAnnounceData", std::move(list));  // Also when all were withdrawn.
}

void AnnouncementManager::OnGetUpdateNotice() { LuaClient::CallHook("Host2UITool.OpenAnnouncementForm"); }
