#include "kit/foundation/log/ql_upload.h"

#include <filesystem>
#include <limits>

#include "engine/base/crypto.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "kit/foundation/log/log_controller.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/pub_interface.h"
#include "kit/foundation/ql_logic.h"
#include "kit/foundation/web/http_client.h"

namespace BKPublic::QLPush {
namespace {

namespace fs = std::filesystem;

const PubLog uploadLog("qlpush");
constexpr std::int64_t megabyte = 1 << 20;
constexpr std::int64_t narrowLine = 16 << 10;  // In bytes a second.

// The files of the folders inside come before its own.
void AddFiles(const fs::path& path, std::vector<std::string>& files) {
    if (fs::is_regular_file(path)) files.push_back(path);
    if (!fs::is_directory(path)) return;
    for (const auto& entry : fs::directory_iterator(path))
        if (entry.is_directory() && !entry.is_symlink()) AddFiles(entry, files);
    for (const auto& entry : fs::directory_iterator(path))
        if (entry.is_regular_file()) files.push_back(entry.path());
}

struct Payload {
    WebUtil::Form parts;
    std::string names;
    std::int64_t size = 0;
    std::vector<std::string> whole;  // Paths of the files that are in it to their last byte.
};

Payload Read(const std::vector<std::string>& files, std::int64_t limit) {
    Payload payload;
    for (const auto& file : files) {
        auto bytes = Engine::ReadFile(file);
        if (!bytes) throw Engine::Error("can't read " + file);
        bool fits = std::ssize(*bytes) <= limit;
        if (!fits) bytes->resize(limit);
        limit -= std::ssize(*bytes);
        payload.size += std::ssize(*bytes);

        std::string name = fs::path(file).filename();
        std::string number = payload.parts.empty() ? "" : std::to_string(payload.parts.size());
        payload.parts.push_back({"files" + number, std::move(*bytes), name, "application/octet-stream"});
        payload.names += name;
        if (!fits) break;
        payload.whole.push_back(file);
    }
    return payload;
}

bool Accepted(const Engine::WebRequest& answer) {
    auto json = Engine::Json::Parse(answer.Bytes());
    if (answer.Status() != 200 || !json) return false;
    const auto& code = (*json)["code"];
    return code.IsText() ? code.ToText() == "1" : code.ToNumber() == 1;
}

}  // namespace

struct QLUpload::Upload {
    std::string passport;
    Payload payload;  // For all addresses: the caller may delete the files at once.
    std::string desc;
    int push, timeout;
    std::string guid;
    CustomInfo customInfo;
    int markID;
};

void QLUpload::Send2QLFiles(const std::string& passport, const std::vector<std::string>& paths,
                            const std::string& des, int push, int timeout, const std::string& guid,
                            const CustomInfo& customInfo, int markID) {
    std::vector<std::string> files;
    for (const auto& path : paths) AddFiles(path, files);
    Payload payload;
    try {
        const std::int64_t most = MostBytes();
        if (LogController::GetLogLength(files) > most)
            uploadLog.Info("超出最大上传阈值{0}MB,开启分段传输", most / megabyte);
        payload = Read(files, most);
    } catch (const std::exception& error) {
        uploadLog.Exception(error);
        return Tell(false, markID);
    }
    if (timeout > 0) timeout += static_cast<int>(payload.size / narrowLine);
    SendFiles(
        std::make_shared<Upload>(passport, std::move(payload), des, push, timeout, guid, customInfo, markID));
}

void QLUpload::SendFiles(std::shared_ptr<const Upload> upload, std::size_t attempt) {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (!game) return uploadLog.Info("上传错误日志 not IPubInterface");
    auto logic = Logic::Instance();
    auto url = logic->GetQLUploadUrl(attempt);
    if (!url) {
        uploadLog.Warning("轮询结束，获取失败");
        return Tell(false, upload->markID);
    }

    Payload payload = upload->payload;
    uploadLog.Info("url: " + *url);

    auto own = [&](const char* name, const std::string& value) { payload.parts.push_back({name, value}); };
    auto open = [&](const char* name, const std::string& value) {
        auto custom = upload->customInfo.find(name);
        own(name, custom == upload->customInfo.end() ? value : custom->second);
    };
    open("code", game->GetGameGate());
    own("passport", upload->passport);
    open("uid", std::to_string(game->GetRoleID()));
    open("script_version", game->GetScriptVersion());
    open("engine_version", game->GetAppVersion());
    own("key", Engine::Md5::HexOf(Engine::ReplaceAll(payload.names, " ", "_") + logic->GetQLToken()));
    open("platform", std::to_string(game->GetPlatForm()));
    open("server", game->GetServerName());
    open("net_segment", logic->GetNetName());
    open("user_name", game->GetRoleName());
    open("role_name", game->GetRoleName());
    open("device_id", game->GetDeviceUniqueID());
    own("descrip", upload->desc);
    own("push", std::to_string(upload->push));
    own("url", *url);
    own("guid", upload->guid);

    auto onAnswer = [=, self = Instance(),
                     whole = payload.whole](const std::shared_ptr<Engine::WebRequest>& answer) {
        uploadLog.Info("Send回传，responseCode:{0}", answer->Status());
        if (Accepted(*answer)) {
            self->Tell(true, upload->markID);
            if (self->OpenLogControl)
                for (const auto& file : whole) fs::remove(file);
            return;
        }
        if (answer->Status() == 200) uploadLog.Warning("OnQLPushCB 失败：{0}", answer->Bytes());
        uploadLog.Warning("尝试轮询下一个");
        self->SendFiles(upload, attempt + 1);
    };
    uploadLog.Info("upload guid: {0} to logdc", upload->guid);
    WebUtil::HttpClient::Post(*url, payload.parts, onAnswer, upload->timeout);
}

std::int64_t QLUpload::MostBytes() const {
    auto core = PubCore::Instance();
    if (core->GetPlatform() != "PC") return LogControlMaxSizeBymobile * megabyte;
    if (core->GetNetType() == "wifi") return LogControlMaxSizeByWifi * megabyte;
    return std::numeric_limits<std::int64_t>::max();
}

void QLUpload::Tell(bool success, int markID) const {
    if (OnSendResult) OnSendResult(success, markID);
}

}  // namespace BKPublic::QLPush
