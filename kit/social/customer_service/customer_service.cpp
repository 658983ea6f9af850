#include "kit/social/customer_service/customer_service.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/foundation/ciphers/platform_util.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/pub_interface.h"
#include "kit/foundation/texts/dic_js.h"
#include "kit/net/send_public.h"
#include "kit/social/bk_game_board.h"
#include "kit/social/customer_service/customer_messages.h"
#include "kit/social/customer_service/customer_service_define.h"
#include "kit/social/customer_service/net_customer_service.h"

namespace BKPublic {

const Engine::SettingsGroup<CustomerSites> customerSites("customerService");

namespace {

using Customer::NetCustomerService;
using Define = CustomerServiceDefine;
using GamePlatform::PlatformUtil;
namespace C2GS = Customer::C2GS;

const PubLog serviceLog("CustomerService");

IPubInterface& AskGame() { return *PubInterfaceMgr::Instance()->GetPubInterface(); }

void Ask(const std::string& path, const TextMap& form, CustomerService::CallBack callback) {
    WebUtil::Form parts;
    for (const auto& [name, value] : form) parts.push_back({.name = name, .value = value});
    WebUtil::HttpClient::Post(CustomerService::GetCustomerServiceUrl() + path, parts, std::move(callback), 0);
}

std::string ToJson(const std::optional<TextMap>& map) {
    DicJs json;
    if (map) json.Update(*map);
    return json.GetJson();
}

}  // namespace

void CustomerService::Init() { NetCustomerService::Instance()->Init(); }

CustomerService::Url CustomerService::GetCustomerServiceUrl() {
    IPubInterface& game = AskGame();
    if (game.IsOverseas()) {
        if (Define::bUseNewPath)
            return game.IsOutTest() ? customerSites->newOverseasTest : customerSites->newOverseas;
        return game.IsOutTest() ? customerSites->overseasTest : customerSites->overseas;
    }
    if (game.IsInnerNet()) return customerSites->innerTest;
    return game.IsOutTest() ? customerSites->test : customerSites->mainland;
}

void CustomerService::OpenCustomerService(bool isLogin) {
    IPubInterface& game = AskGame();
    auto core = PubCore::Instance();
    bool oldPage = game.IsOverseas() && !Define::bUseNewPath;
    BKGameBoard::OpenBKGameBoard(
        BuildUrl(GetCustomerServiceUrl() + (oldPage ? "/views/kf.aspx" : "/api/client/login"),
                 {{"gate", game.GetGameGate()},
                  {"nick", PlatformUtil::String2Hex(game.GetRoleName())},
                  {"userid", std::to_string(game.GetRoleID())},
                  {"serverid", std::to_string(game.GetGSID())},
                  {"aid", std::to_string(game.GetAccountID())},
                  {"lang", game.GetLanguage()},
                  {"nologin", isLogin ? "0" : "1"},
                  {"device", core->GetSystemInfo([] { return Engine::DeviceFacts::Read().model; })},
                  {"sysver", core->GetNativeSysVersion()},
                  {"appver", game.GetAppVersion()},
                  {"scriptver", game.GetScriptVersion()}}),
        false, nullptr);
}

std::string CustomerService::BuildUrl(Url url, const TextMap& pairs) {
    std::vector<std::string> texts;
    for (const auto& [name, value] : pairs) texts.push_back(name + '=' + value);
    std::string hidden = GamePlatform::DesTool::Encrypt(Engine::Join(texts, "&"), customerSites->key);
    return url + "?gameinfo=" + Engine::ToUpper(hidden);
}

TextMap CustomerService::GetGateLanguageWWW() {
    return {{"gate", AskGame().GetGameGate()}, {"lang", AskGame().GetLanguage()}};
}

void CustomerService::GetFAQQuestionList(CallBack callback) {
    serviceLog.Info("GetFAQQuestionList");
    Ask(Define::CONTINENT_GET_FAQ_LIST_STATE(), GetGateLanguageWWW(), std::move(callback));
}
void CustomerService::GetHotPointList(CallBack callback) {
    serviceLog.Info("GetHotPointList");
    Ask(Define::CONTINENT_HOT_QS_STATE(), GetGateLanguageWWW(), std::move(callback));
}
void CustomerService::GetFaqClassesList(CallBack callback) {
    serviceLog.Info("GetFaqClassesList");
    Ask(Define::CONTINENT_GET_FAQ_TYPES_STATE(), GetGateLanguageWWW(), std::move(callback));
}
void CustomerService::GetClassesFaq(CallBack callback, const std::string& typeguid) {
    serviceLog.Info("GetClassesFaq");
    Ask(Define::CONTINENT_GET_FAQ_BY_TYPES_STATE(), {{"typeguid", typeguid}}, std::move(callback));
}

void CustomerService::DeleteQuestion(CallBack callback, const std::string& guid, const std::string& email) {
    serviceLog.Info("DeleteQuestion");
    TextMap form{{"gate", AskGame().GetGameGate()}, {"guid", guid}};
    if (email.empty())
        form.Add("number", std::to_string(AskGame().GetAccountID()));
    else
        form.Add("email", email);
    Ask(Define::CONTINENT_DELETE_QUESTION(), form, std::move(callback));
}

void CustomerService::UploadFile(CallBack callback, const TextMap& files) {
    serviceLog.Info("UploadFile");
    if (!CustomerDomain) return serviceLog.Warning("it doesn't set domain yet");
    WebUtil::Form form;
    for (const auto& [name, bytes] : files)
        form.push_back(
            {.name = "file", .value = bytes, .fileName = "test" + Engine::Path(name).extension().string()});
    form.push_back({.name = "gate", .value = AskGame().GetGameGate()});
    form.push_back({.name = "pass", .value = customerSites->pass});
    WebUtil::HttpClient::Post(CustomerDomain->Urls().at(0) + Define::CONTINENT_UPLOAD_FILE_STATE(), form,
                              std::move(callback), 0);
}

void CustomerService::SubmitQuestion(const std::string& firstType, const std::string& secondType,
                                     const std::string& content, const std::string& extraFile,
                                     const std::optional<TextMap>& extraData,
                                     const std::optional<TextMap>& extraParam) {
    XB::SendPublic(C2GS::SubmitQuestion{firstType + '-' + secondType, content, extraFile, ToJson(extraData),
                                        ToJson(extraParam)});
}
void CustomerService::GetQuestionAndReply() {
    NetCustomerService::Instance()->ForgetReplies();
    XB::SendPublic(C2GS::QueryReply{});
}
void CustomerService::SetHaveReadState(const std::string& guid) { XB::SendPublic(C2GS::SetReplyRead{guid}); }
void CustomerService::SetQuestionReadState(const std::string& guid) {
    XB::SendPublic(C2GS::SetQuestionRead{guid});
}
void CustomerService::EvaluateReply(int level, const std::string& guid) {
    XB::SendPublic(C2GS::EvaluateReply{level, guid});
}
void CustomerService::SubmitAdvise(int type, const std::string& content, const std::string& extraParam) {
    XB::SendPublic(C2GS::SubmitAdvise{type, content, extraParam});
}
void CustomerService::GetAdviseList() { XB::SendPublic(C2GS::GetAdvise{}); }
void CustomerService::GetSubmitToken() { XB::SendPublic(C2GS::GetSubmitToken{}); }

}  // namespace BKPublic
