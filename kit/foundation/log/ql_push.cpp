#include "kit/foundation/log/ql_push.h"

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/pub_interface.h"
#include "kit/foundation/ql_logic.h"
#include "kit/foundation/web/http_client.h"

namespace BKPublic::QLPush {
namespace {

using Engine::DeviceFacts;
using Engine::Json;
using WebUtil::HttpClient;

const PubLog pushLog("qlpush");

// The maker's tools on the same machine learn of a push before the service does.
constexpr const char* localListener = "http://127.0.0.1:38700/GetOnLineList";

std::string Device() {
    auto core = PubCore::Instance();
    return core->GetSystemInfo([] { return DeviceFacts::Read().model; }) + ';' +
           core->GetSystemInfo([] { return DeviceFacts::Read().name; });
}

std::string WithoutQuotes(std::string text) {
    std::erase_if(text, [](char c) { return c == '"' || c == '\''; });
    return text;
}

}  // namespace

void QLPush::Send2QL(const std::string& passport, const std::string& error, const std::string& desc, int type,
                     int /*statisticType*/, int level, int pushID, PushCallback pushCallback,
                     const CustomInfo& customInfo) {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (!game) return;
    auto custom = [&](const char* name, std::string value) {
        auto found = customInfo.find(name);
        return found == customInfo.end() ? value : found->second;
    };

    Json::Object record;
    auto own = [&](const char* name, const std::string& value) { record.emplace_back(name, value); };
    auto open = [&](const char* name, std::string value) { own(name, custom(name, std::move(value))); };
    open("error_level", std::to_string(level == -1 ? LOG_TYPE_NORMAL : level));
    open("upload_platform", std::to_string(game->GetPlatForm()));
    open("upload_system", PubCore::Instance()->GetSysVersion());
    open("device", Device());
    open("operators", "未知运营商");
    open("net_type", "未知网络");
    open("upload_name", game->GetUploadName());
    own("error_desc", desc);
    own("error_type", std::to_string(type));
    own("error_detail", WithoutQuotes(error));
    open("uid", std::to_string(game->GetRoleID()));
    open("uname", game->GetRoleName());
    open("server_id", std::to_string(game->GetGSID()));
    open("server_name", game->GetServerName());
    open("app_version", game->GetAppVersion());
    open("schema_version", game->GetScriptVersion());

    WebUtil::Form form{{"json", Json(Json::Array{std::move(record)}).Write()}};
    if (pushID != -1) form.push_back({"push_id", std::to_string(pushID)});
    form.push_back({"passport", passport});
    form.push_back({"code", custom("code", game->GetGameGate())});

    auto onAnswer = [=](const std::shared_ptr<Engine::WebRequest>& answer) {
        pushLog.Info("Push回传，responseCode:{0}", answer->Status());
        bool success = answer->Status() == 200;
        if (pushCallback) pushCallback(success, success ? answer->Bytes() : answer->Error());
    };
    HttpClient::Post(
        localListener, WebUtil::Form(),
        [=](const auto&) { HttpClient::Post(Logic::Instance()->GetQLPushUrl(), form, onAnswer, 0); }, 1);
}

}  // namespace BKPublic::QLPush
