/*
 * Fetches one file over HTTP on a background thread, or goes on with the part that an earlier run
 * left. Start() checks the package and hands the thread a shared Transfer; meanwhile the owner
 * polls its atomic counts and flags and may drop the downloader at any time. On the thread, Run()
 * first lets FindWhole() compare the file on disk with the server's copy, then Download() appends
 * what is lacking and Check() compares the digest. Success and failure alike go through End(),
 * which stores the error and then sets `complete`.
 */
#include "frame/update/http_downloader.h"

#include <atomic>
#include <ctime>
#include <fstream>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/files.h"
#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "frame/update/disk_room.h"
#include "frame/update/file_md5.h"

namespace DAvevorizi {
namespace {

// As the device shows a time.
std::string TimeText(std::optional<std::time_t> time) {
    // No time gives an empty text, which FindWhole() never takes for a match, so without one a
    // file isn't continued.
    if (!time) return "";
    std::tm local;
    char text[64];
    return {text, std::strftime(text, sizeof text, "%x %X", localtime_r(&*time, &local))};
}

}  // namespace

struct HttpDownloader::Transfer {
    std::shared_ptr<PackageInfo> info;
    std::string replacedHost;

    std::atomic<std::int64_t> curByteNum = 0, totalSize = 0;
    std::atomic<bool> complete = false, noRoom = false, worthAnother = false;

    mutable std::mutex lock;  // For the rest.
    std::string error;
    std::unique_ptr<Engine::HttpClient> probe, client;

    void End(const std::string& reason) {
        {
            std::lock_guard guard(lock);
            error = reason;
        }
        // Comes last, so that an owner who sees it finds the error and the flags settled.
        complete = true;
    }

    void Run() {
        std::string reason;
        try {
            if (!FindWhole()) {
                const std::int64_t kept = curByteNum;
                worthAnother = true;
                Download(kept);
                // A file that came in one go and is wrong would likely come wrong again; one
                // joined to an older part may be right when fetched whole. If Download() throws,
                // this line is skipped and the flag stays true.
                worthAnother = kept > 0;
                reason = Check();
            }
        } catch (const std::exception& failure) {
            noRoom = dynamic_cast<const Engine::NoRoomError*>(&failure);
            reason = failure.what();
        }
        End(reason);
    }

    // Whether an earlier run has left the whole file; a part of it counts as come.
    bool FindWhole() {
        if (info->lastModified.empty() || !std::filesystem::exists(info->path)) return false;
        Engine::HttpAnswer answer;
        try {
            answer = probe->Open();
        } catch (const Engine::Error&) {
            return false;
        }
        {
            // Dispose() may be reading this pointer on the owner's thread.
            std::lock_guard guard(lock);
            probe = nullptr;
        }
        if (answer.status >= 400 || TimeText(answer.lastModified) != info->lastModified) return false;
        std::int64_t size = FileMD5::GetFileSize(info->path);
        // Without an MD5 the length has to do. Of 900 bytes on the server, 400 on disk are
        // continued from byte 400, while 900 with a wrong digest leave `curByteNum` at 0 and are
        // fetched anew.
        bool whole = info->md5.empty() ? size == answer.length : Check().empty();
        if (whole) totalSize = size;
        // As many bytes as the server has, but wrong ones, are of no use.
        if (whole || answer.length < 0 || size < answer.length) curByteNum = size;
        return whole;
    }

    void Download(std::int64_t kept) {
        Engine::HttpAnswer answer = client->Open(kept);
        if (answer.status == 416 && kept > 0) {  // Nothing is left to fetch.
            totalSize = kept;
            return;
        }
        if (answer.status >= 400) throw Engine::Error("the server answered " + std::to_string(answer.status));
        // Only 206 means that the server sends just the rest; otherwise the file comes from its
        // first byte, and the old part is removed below.
        if (answer.status != 206) kept = 0;
        curByteNum = kept;
        // The length covers this answer only: 500 bytes kept and 400 announced make 900.
        totalSize = answer.length < 0 ? -1 : kept + answer.length;
        if (kept == 0) {
            std::filesystem::remove(info->path);
            info->lastModified = TimeText(answer.lastModified);
            // Saved before the first byte is written, so that a run broken off midway can be
            // continued.
            PackageInfo::Save(info, Engine::Path(info->path).replace_filename(PackageInfo::fileName));
        }
        if (!HasRoomFor(std::max<std::int64_t>(answer.length, 0), Folder()))
            throw Engine::NoRoomError("there is no room for " + info->path);
        std::ofstream file(info->path, std::ios::binary | std::ios::app);
        for (auto block = client->Read(); !block.empty() && file; block = client->Read()) {
            file.write(block.data(), std::ssize(block));
            curByteNum += std::ssize(block);
        }
        // Closing writes out what is still buffered, so a full disk may show only now.
        file.close();
        if (!file) GiveUpFile();
    }

    // A part that fills the disk would stay in the way of everything else.
    [[noreturn]] void GiveUpFile() {
        const std::string text = "can't write " + info->path;
        if (HasRoomFor(0, Folder())) throw Engine::Error(text);
        std::filesystem::remove(info->path);
        throw Engine::NoRoomError(text);
    }
    Engine::Path Folder() const { return Engine::Path(info->path).parent_path(); }

    // What is wrong with the file, if anything.
    std::string Check() const try {
        if (info->md5.empty() || FileMD5::GetFileMD5(info->path) == info->md5) return "";
        return "Downloaded file not match source file in server.";
    } catch (const Engine::Error& failure) {
        return "Check File Exception: " + std::string(failure.what());
    }
};

HttpDownloader::HttpDownloader(std::shared_ptr<PackageInfo> packageInfo, const std::string& replacedHost)
    : transfer_(std::make_shared<Transfer>()) {
    transfer_->info = std::move(packageInfo);
    transfer_->replacedHost = replacedHost;
}
HttpDownloader::~HttpDownloader() { Dispose(); }

void HttpDownloader::Start() {
    Transfer& transfer = *transfer_;
    if (transfer.info->name.empty())
        return transfer.End("PackageInfo Error: package name reference null or empty.");
    if (transfer.info->address.empty())
        return transfer.End("PackageInfo Error: address reference null or empty.");
    Engine::HttpRequest request{.url = transfer.info->address, .certificateHost = transfer.replacedHost};
    transfer.probe = std::make_unique<Engine::HttpClient>(request);
    transfer.client = std::make_unique<Engine::HttpClient>(request);
    static std::vector<std::jthread> threads;  // The program ends after them.
    // The copied pointer keeps the Transfer alive when the downloader is destroyed before Run()
    // ends.
    threads.emplace_back([kept = transfer_] { kept->Run(); });
}

void HttpDownloader::Dispose() {
    std::lock_guard guard(transfer_->lock);
    for (const auto& client : {transfer_->probe.get(), transfer_->client.get()})
        if (client) client->Abort();
    transfer_->error.clear();
}

std::int64_t HttpDownloader::CurByteNum() const { return transfer_->curByteNum; }
std::int64_t HttpDownloader::TotalSize() const { return transfer_->totalSize; }
bool HttpDownloader::Complete() const { return transfer_->complete; }
bool HttpDownloader::NoRoom() const { return transfer_->noRoom; }
bool HttpDownloader::WorthAnother() const { return transfer_->worthAnother; }
std::string HttpDownloader::Error() const {
    std::lock_guard guard(transfer_->lock);
    return transfer_->error;
}
float HttpDownloader::Progress() const {
    std::int64_t total = TotalSize();
    // Both an unknown size, -1, and one not yet told, 0, give no progress.
    return total > 0 ? static_cast<float>(CurByteNum()) / static_cast<float>(total) : 0;
}

}  // namespace DAvevorizi
