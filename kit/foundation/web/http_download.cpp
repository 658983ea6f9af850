#include "kit/foundation/web/http_download.h"

#include <deque>

#include "engine/base/error.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/net/web_request.h"
#include "engine/scene/world.h"

namespace BKPublic::WebUtil {
namespace {

using Engine::Log;

struct DownloadItem {
    Engine::WebRequest request;
    DownloadFinished finishCallback;
    DownloadFailed failedCallback;
    DownloadsDone allFinishCallback;
    std::string sFilename, sDesPath;
};

// One caller's error must not keep the others waiting.
void Tell(const auto& callback, const auto&... facts) {
    try {
        if (callback) callback(facts...);
    } catch (...) {
        Log::Exception(std::current_exception());
    }
}

class Downloader : public Engine::Component {
public:
    std::deque<DownloadItem> qDownLoadList;

    void OnStart() override { StartRoutine(Serve()); }

private:
    Engine::Routine Serve() {
        for (;;) {
            while (qDownLoadList.empty()) co_await Engine::NextFrame();
            DownloadItem item = std::move(qDownLoadList.front());
            qDownLoadList.pop_front();
            co_await Download(item);
            if (qDownLoadList.empty()) Tell(item.allFinishCallback);
        }
    }

    static Engine::Routine Download(DownloadItem& item) {
        Log::Info("开始文件下载");
        Log::Info("生成文件路径");
        Engine::Path target = Engine::Path(item.sDesPath) / item.sFilename, arriving = target;
        arriving += ".part";
        Log::Info(target.string());
        std::error_code problem;
        bool replaces = std::filesystem::exists(target, problem);
        if (replaces) Log::Info("检测到重名文件");
        std::filesystem::create_directories(target.parent_path(), problem);

        item.request.SaveTo(arriving);
        co_await item.request.Send();
        std::string error = item.request.Error();
        if (error.empty()) try {
                Engine::PutInPlace(arriving, target);
            } catch (const Engine::Error& failure) {
                error = failure.what();
            }

        if (error.empty()) {
            if (replaces) Log::Info("下载成功，删除重名文件");
            Log::Info("下载成功");
            Tell(item.finishCallback, item.sFilename);
        } else {
            Log::Info("下载失败");
            std::filesystem::remove(arriving, problem);
            if (replaces) Log::Info("下载失败，文件还原");
            Tell(item.failedCallback, item.sFilename, error);
        }
    }
};

Engine::Ref<Downloader> HttpDLRoot;

}  // namespace

void PubHttpDownload::Establish() {
    if (HttpDLRoot) return;
    auto& object = Engine::SceneObject::Create("HttpDownloadGO");
    HttpDLRoot = object.Add<Downloader>();
    object.KeepAcrossScenes();
}

void PubHttpDownload::DownLoadByQueue(const std::vector<std::string>& downloadUrlList,
                                      DownloadFinished finishCallback, DownloadsDone allFinishCallback,
                                      DownloadFailed failedCallback, const std::string& sDesPath,
                                      const std::string& sFiletype,
                                      const std::vector<std::string>& fileNameList,
                                      const std::vector<std::string>& headerList) {
    if (!fileNameList.empty() && fileNameList.size() != downloadUrlList.size())
        Log::Error(
            "Not all DownloadItem are set fileName, plz check fileNameList and DownloadUrlList's Count");
    if (!headerList.empty() && headerList.size() != downloadUrlList.size())
        Log::Error(
            "Not all DownloadItem are set httpHeader, plz check headerList and DownloadUrlList's Count");
    Establish();
    for (std::size_t i = 0; i < downloadUrlList.size(); ++i) {
        const std::string& url = downloadUrlList[i];
        std::string name = i < fileNameList.size() ? fileNameList[i] : "";
        if (name.empty()) name = url.substr(url.rfind('/') + 1);
        if (!sFiletype.empty()) name += '.' + sFiletype;
        auto request = Engine::WebRequest::Get(url);
        if (i < headerList.size())
            if (auto colon = headerList[i].find(": "); colon != std::string::npos)
                request.SetHeader(headerList[i].substr(0, colon), headerList[i].substr(colon + 2));
        HttpDLRoot->qDownLoadList.push_back(
            {std::move(request), finishCallback, failedCallback, allFinishCallback, name, sDesPath});
    }
}

}  // namespace BKPublic::WebUtil
